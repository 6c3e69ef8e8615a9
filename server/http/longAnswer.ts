import { Readable } from 'node:stream';
import { isPlainObject } from 'es-toolkit';
import type { Context } from '../core/Context';
import { atOnce } from '../core/atOnce';
import { lengthInJson } from '../core/lengthInJson';
import { nextTurn } from '../core/turns';
import { tooLarge } from '../core/withinSize';
import { compressPieces, holdsSecret } from './compression';
import type { Exchange } from './identifyCaller';

/** The JSON text of a value of which parts may be long. */
function* printed(value: unknown): Generator<string> {
  if (lengthInJson(value) <= atOnce.letters) yield JSON.stringify(value) ?? 'null';
  else if (typeof value === 'string') {
    for (let start = 0; start < value.length; start += atOnce.letters)
      yield (start ? '' : '"') + JSON.stringify(value.slice(start, start + atOnce.letters)).slice(1, -1);
    yield '"';
  } else if (Array.isArray(value)) {
    for (const [index, item] of value.entries()) {
      yield index ? ',' : '[';
      yield* printed(item);
    }
    yield ']';
  } else {
    let mark = '{';
    for (const [key, inner] of Object.entries(value as object)) {
      if (inner === undefined) continue;
      yield `${mark}${JSON.stringify(key)}:`;
      yield* printed(inner);
      mark = ',';
    }
    yield '}';
  }
}

/**
 * The text of a long answer. It is made in pieces that at once leave the memory for objects, which has no room for it
 * beside the lists.
 */
export class LongAnswer {
  readonly #pieces: Buffer[] = [];
  #hasSecret = false;

  /** To be gone through before it is sent. Each step takes a moment. */
  *print(answer: unknown): Generator<void> {
    let text = '';
    for (const piece of printed(answer)) {
      text += piece;
      // A key stays together with its value.
      if (text.length < atOnce.letters || piece.endsWith(':')) continue;
      this.#add(text);
      text = '';
      yield;
    }
    this.#add(text);
  }

  send(http: Exchange): Readable {
    if (!http.reply.hasHeader('content-type')) http.reply.type('application/json; charset=utf-8');
    const pieces = Readable.from(this.#pieces);
    return this.#hasSecret ? pieces : compressPieces(http, pieces);
  }

  #add(text: string) {
    this.#hasSecret ||= holdsSecret(text);
    this.#pieces.push(Buffer.from(text));
  }
}

async function printInTurns(server: Context, answer: unknown): Promise<LongAnswer> {
  const long = new LongAnswer();
  for (const _ of long.print(answer)) await nextTurn(server);
  return long;
}

/**
 * An answer as it is to be sent. One that Node could not hold beside the lists is refused. `count` hears the length of what
 * stays in memory until then: not of a stream, which is read as it is sent. With `inTurns`, others are served while it is
 * printed.
 */
export function sparingMemory(
  server: Context,
  answer: unknown,
  { count, inTurns }: { count?: (length: number) => void; inTurns?: boolean } = {},
): unknown {
  if (Buffer.isBuffer(answer)) count?.(answer.length);
  if (!Array.isArray(answer) && !isPlainObject(answer)) return answer;
  const length = lengthInJson(answer);
  if (length > server.settings.memory) throw tooLarge();
  count?.(length);
  if (length <= atOnce.letters * 4) return answer;
  if (inTurns) return printInTurns(server, answer);
  const long = new LongAnswer();
  Array.from(long.print(answer));
  return long;
}
