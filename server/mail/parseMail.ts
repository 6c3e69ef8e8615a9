import { once } from 'node:events';
import { createRequire } from 'node:module';
import { Worker } from 'node:worker_threads';
import { Semaphore } from 'es-toolkit';
import type { Attachment, ParsedMail } from 'mailparser';
import { Refusal } from '../core/Refusal';

export type Mail = Pick<ParsedMail, 'subject' | 'text' | 'html' | 'from' | 'date' | 'textConversionError'> & {
  attachments: Pick<Attachment, 'content' | 'contentType' | 'filename'>[];
};

/** In bytes. Reading it takes less time than starting a thread. */
const SHORT = 30_000;
const LONGEST_TIME = 30_000;
const MOST_MEGABYTES = 512;

const options = { keepCidLinks: true, skipTextToHtml: true, maxHtmlLengthToParse: 2_000_000 };

/** Plain JavaScript, since a thread knows nothing of the build. It finds the library by its path. */
const THREAD = `
  const { parentPort, workerData } = require('node:worker_threads');
  const { simpleParser } = require(workerData.library);
  simpleParser(Buffer.from(workerData.source), workerData.options).then(
    ({ subject, text, html, from, date, textConversionError, attachments }) => {
      const files = attachments.map(({ content, contentType, filename }) => ({ content, contentType, filename }));
      parentPort.postMessage({ subject, text, html, from, date, textConversionError, attachments: files });
    },
  );
`;

/** Errors that would come again at each try, so the sender is told that the mail is refused. */
const refusals: Record<string, string> = {
  EMAXLEN: 'This mail has too many parts or headers.',
  ABORT_ERR: 'Reading this mail takes too long.',
  ERR_WORKER_OUT_OF_MEMORY: 'This mail is too large.',
};

const places = new Semaphore(2);

async function parseInThread(source: Buffer): Promise<Mail> {
  await places.acquire();
  let worker: Worker | undefined;
  try {
    const library = createRequire(import.meta.url).resolve('mailparser');
    worker = new Worker(THREAD, {
      eval: true,
      workerData: { source, library, options },
      resourceLimits: { maxOldGenerationSizeMb: MOST_MEGABYTES },
    });
    const [mail] = (await once(worker, 'message', { signal: AbortSignal.timeout(LONGEST_TIME) })) as [Mail];
    return { ...mail, attachments: mail.attachments.map(each => ({ ...each, content: Buffer.from(each.content) })) };
  } finally {
    await worker?.terminate();
    places.release();
  }
}

/** A large mail takes seconds to read, so that happens in a thread of its own while everybody else is served. */
export async function parseMail(source: Buffer): Promise<Mail> {
  const { simpleParser } = await import('mailparser');
  try {
    return await (source.length > SHORT ? parseInThread(source) : simpleParser(source, options));
  } catch (error) {
    const reason = refusals[(error as { code?: string }).code ?? ''];
    throw reason ? new Refusal('BAD_REQUEST', reason) : error;
  }
}
