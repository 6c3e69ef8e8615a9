import { once } from 'node:events';
import { Transform } from 'node:stream';
import type { AddressInfo } from 'node:net';
import type { SMTPServer, SMTPServerDataStream } from 'smtp-server';
import { defaultApp } from '@/shared/constants/apps';
import type { List } from '@/shared/records/list';
import { change } from '../core/change';
import { type Context, perServer } from '../core/Context';
import { onStart, onStop } from '../core/lifetime';
import { asRefusal, Refusal } from '../core/Refusal';
import { describeBytes } from '../files/describeBytes';
import { cleanFileName, type Received } from '../files/receiveUploads';
import { dropUnusedBytes, pathOf, storeBytes } from '../files/storage';
import { countMail, hasRoomForMail } from '../mail/hourlyMails';
import { type Mail, parseMail } from '../mail/parseMail';
import { textOfMail } from '../mail/textOfHtml';
import { entryFromMail } from './entryFromMail';
import { recipientOf } from './recipientOf';

/** Bytes as they travel, which are a third more than those of the attachments. */
const LARGEST_MAIL = 35 * 1024 * 1024;
const MOST_ATTACHMENTS = 100;
const MOST_RECIPIENTS = 20;
const MOST_PER_HOUR = 100;
const MOST_CONNECTIONS = 50;

const running = perServer(() => ({ smtp: undefined as SMTPServer | undefined }));

const wayTo = (list: List) => `to list ${list.id}`;

/** The sender's host tells them of a 5xx, and after a 4xx tries again later. */
function replyTo(error: unknown): Error {
  const refusal = asRefusal(error);
  if (!refusal) console.error(error);
  const isPassing = !refusal || refusal.key === 'EMAIL_LIMIT_EXCEEDED';
  const message = refusal?.message ?? 'The mail could not be stored. Please try again later.';
  return Object.assign(new Error(message), { responseCode: isPassing ? 451 : 550 });
}

/** The rest of a mail that is too large is read, since only then the sender hears the answer, but not kept. */
async function bytesOf(stream: SMTPServerDataStream): Promise<Buffer> {
  const chunks: Buffer[] = [];
  for await (const chunk of stream as AsyncIterable<Buffer>) if (!stream.sizeExceeded) chunks.push(chunk);
  if (stream.sizeExceeded) throw new Refusal('BAD_REQUEST', 'This mail is too large.');
  return Buffer.concat(chunks);
}

async function readMail(stream: SMTPServerDataStream): Promise<Mail> {
  const mail = await parseMail(await bytesOf(stream));
  if (mail.attachments.length > MOST_ATTACHMENTS) throw new Refusal('EMAIL_ATTACHMENTS_FAILED');
  if (mail.textConversionError)
    throw new Refusal('BAD_REQUEST', 'The text of this mail is too long or too complicated.');
  return { ...mail, text: await textOfMail(mail) };
}

/** All addresses get their entry, or none does and the sender is told. */
async function takeMail(server: Context, stream: SMTPServerDataStream, addresses: string[]): Promise<void> {
  const mail = await readMail(stream);
  const storageKeys: string[] = [];
  try {
    const attachments: Received[] = [];
    for (const { content, contentType, filename } of mail.attachments) {
      const storageKey = await storeBytes(server, Transform.from([content]));
      storageKeys.push(storageKey);
      const description = await describeBytes(pathOf(server, storageKey), contentType);
      attachments.push({ ...description, storageKey, fileName: cleanFileName(filename ?? '') });
    }
    change(server, { user: null, appType: defaultApp.type }, c => {
      for (const address of addresses) {
        const recipient = recipientOf(c, address);
        const { list, author } = recipient;
        const appType = list.resourceTags.find(tag => tag.isOwner)?.appType ?? defaultApp.type;
        if (!countMail(c, wayTo(list), MOST_PER_HOUR)) throw new Refusal('EMAIL_LIMIT_EXCEEDED');
        change(c, { user: author, appType }, inner => entryFromMail(inner, mail, attachments, recipient));
      }
    });
  } finally {
    for (const storageKey of storageKeys) dropUnusedBytes(server, storageKey);
  }
}

/** Takes mails for lists only: nothing is relayed, and no mail is ever sent in answer. */
async function startSmtp(server: Context): Promise<void> {
  const { inboundMail, host } = server.settings;
  if (!inboundMail) return;
  const { SMTPServer } = await import('smtp-server');
  const smtp = new SMTPServer({
    name: inboundMail.domain,
    // The library's own certificate is known to everybody, so it would protect nothing.
    disabledCommands: ['AUTH', 'STARTTLS'],
    disableReverseLookup: true,
    size: LARGEST_MAIL,
    maxClients: MOST_CONNECTIONS,
    closeTimeout: 1000,
    onRcptTo({ address }, { envelope }, answer) {
      try {
        if (envelope.rcptTo.length >= MOST_RECIPIENTS)
          throw new Refusal('BAD_REQUEST', 'These are too many recipients.');
        const { list } = recipientOf(server, address);
        if (!hasRoomForMail(server, wayTo(list), MOST_PER_HOUR)) throw new Refusal('EMAIL_LIMIT_EXCEEDED');
        answer();
      } catch (error) {
        answer(replyTo(error));
      }
    },
    onData(stream, { envelope }, answer) {
      const addresses = envelope.rcptTo.map(({ address }) => address);
      takeMail(server, stream, addresses).then(
        () => answer(null, 'The mail has become a task.'),
        error => {
          // The sender hears the answer only once all of the mail has been taken in.
          stream.unpipe();
          stream.resume();
          answer(replyTo(error));
        },
      );
    },
  });
  // A sender that breaks off is no fault of ours.
  smtp.on('error', error => console.warn(`Inbound mail: ${error.message}`));
  const listener = smtp.listen(inboundMail.port, host);
  await once(listener, 'listening');
  inboundMail.port = (listener.address() as AddressInfo).port;
  running(server).smtp = smtp;
}

export const inboundMail = [
  onStart(startSmtp),
  onStop(server => {
    const { smtp } = running(server);
    return smtp && new Promise<void>(resolve => void smtp.close(resolve));
  }),
];
