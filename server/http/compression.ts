import { pipeline, type Readable } from 'node:stream';
import { promisify } from 'node:util';
import { brotliCompress, constants, createBrotliCompress, createGzip, gzip } from 'node:zlib';
import type { FastifyReply, FastifyRequest } from 'fastify';
import type { Exchange } from './identifyCaller';

/**
 * `quality` is 1 to 9, for quick or for small. Both work in threads of their own, so nobody else waits for them.
 */
export const compressors = {
  br: (bytes: Buffer | string, quality: number) =>
    promisify(brotliCompress)(bytes, { params: { [constants.BROTLI_PARAM_QUALITY]: quality } }),
  gzip: (bytes: Buffer | string, quality: number) => promisify(gzip)(bytes, { level: quality }),
};

/** A quality of 0 in the header means that the caller cannot read it. */
export function encodingFor({ headers }: FastifyRequest) {
  const accepted = `${headers['accept-encoding'] ?? ''}`.split(',').filter(each => !/;\s*q=0(\.0*)?\s*$/.test(each));
  return (['br', 'gzip'] as const).find(name => accepted.some(each => each.split(';')[0]!.trim() === name));
}

/** Most saves are answered with less. For them the detour through another thread takes longer than it spares. */
const smallest = 4096;

/**
 * A secret's key in JSON; webhooks and outside apps get theirs within an address. In a value the quotation marks are
 * escaped, so no text that somebody has written is mistaken for one.
 */
const secretKey = /(?:token|secret|ticket|api_key|"hash|"url|"redirectUri)":"/i;

export const holdsSecret = (json: string) => secretKey.test(json);

/**
 * Compresses the texts that the server makes: answers in JSON and the start page, but no files. The size of a compressed
 * answer tells whether two parts of it are alike. So whoever can put a text of their own beside a secret could guess that
 * bit by bit, most easily where the cookie opens the address, since any site can make a browser send it.
 */
export async function compressAnswer(request: FastifyRequest, reply: FastifyReply, answer: unknown): Promise<unknown> {
  const { acceptsCookie } = request.routeOptions.config as { acceptsCookie?: boolean };
  if (typeof answer !== 'string' || answer.length < smallest || acceptsCookie || holdsSecret(answer)) return answer;
  reply.header('vary', 'accept-encoding');
  const encoding = encodingFor(request);
  if (!encoding) return answer;
  // Quality 6 takes four times as long and saves a fifth.
  const bytes = await compressors[encoding](answer, 1);
  reply.header('content-encoding', encoding);
  return bytes;
}

/** The same for an answer without secrets that is made piece by piece. */
export function compressPieces({ request, reply }: Exchange, pieces: Readable): Readable {
  reply.header('vary', 'accept-encoding');
  const encoding = encodingFor(request);
  if (!encoding) return pieces;
  reply.header('content-encoding', encoding);
  const compressor =
    encoding === 'br'
      ? createBrotliCompress({ params: { [constants.BROTLI_PARAM_QUALITY]: 1 } })
      : createGzip({ level: 1 });
  // Whoever reads the result hears of a failure from it.
  return pipeline(pieces, compressor, () => {});
}
