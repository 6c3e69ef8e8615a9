import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import type { FastifyReply, FastifyRequest } from 'fastify';

/**
 * `quality` is 1 to 9, for quick or for small. Both work in threads of their own, so nobody else waits for them.
 */
export const compressors = {
  br: (bytes: Buffer | string, quality: number) =>
    promisify(brotliCompress)(bytes, { params: { [constants.BROTLI_PARAM_QUALITY]: quality } }),
  gzip: (bytes: Buffer | string, quality: number) => promisify(gzip)(bytes, { level: quality }),
};

export const encodingFor = ({ headers }: FastifyRequest) =>
  (['br', 'gzip'] as const).find(each => headers['accept-encoding']?.includes(each));

/** Most saves are answered with less. For them the detour through another thread takes longer than it spares. */
const smallest = 4096;

/**
 * A secret's key in JSON; webhooks and outside apps get theirs within an address. In a value the quotation marks are
 * escaped, so no text that somebody has written is mistaken for one.
 */
const secretKey = /(?:token|secret|ticket|api_key|"hash|"url|"redirectUri)":"/i;

/**
 * Compresses the texts that the server makes: answers in JSON and the start page, but no files. The size of a compressed
 * answer tells whether two parts of it are alike. So whoever can put a text of their own beside a secret could guess that
 * bit by bit, most easily where the cookie opens the address, since any site can make a browser send it.
 */
export async function compressAnswer(request: FastifyRequest, reply: FastifyReply, answer: unknown): Promise<unknown> {
  const { acceptsCookie } = request.routeOptions.config as { acceptsCookie?: boolean };
  if (typeof answer !== 'string' || answer.length < smallest || acceptsCookie || secretKey.test(answer)) return answer;
  reply.header('vary', 'accept-encoding');
  const encoding = encodingFor(request);
  if (!encoding) return answer;
  // Quality 6 takes four times as long and saves a fifth.
  const bytes = await compressors[encoding](answer, 1);
  reply.header('content-encoding', encoding);
  return bytes;
}
