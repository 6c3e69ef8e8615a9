import { lookup } from 'node:dns/promises';
import { once } from 'node:events';
import http, { type IncomingHttpHeaders, type IncomingMessage } from 'node:http';
import https from 'node:https';
import type { LookupFunction } from 'node:net';
import ipaddr from 'ipaddr.js';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';

export interface FetchOptions {
  method?: 'GET' | 'POST';
  headers?: Record<string, string>;
  body?: string | Buffer;
  /** Milliseconds for all of it, from looking the name up to the last byte. */
  timeLimit?: number;
  /** Bytes of the answer's body. */
  sizeLimit?: number;
}

export interface Fetched {
  status: number;
  headers: IncomingHttpHeaders;
  body: Buffer;
}

const globalIpv6 = ipaddr.parseCIDR('2000::/3');

function isPublic(address: string): boolean {
  const parsed = ipaddr.process(address);
  return parsed.range() === 'unicast' && (parsed.kind() === 'ipv4' || parsed.match(globalIpv6));
}

/** The same words whatever went wrong, so that nobody learns which names and ports the private network has. */
const unreachable = () => new Refusal('BAD_REQUEST', 'REFUSALS.ADDRESS_OUT_OF_REACH');

/** The URL and its host's addresses, if the server may call it. Also for refusing an address before it is stored. */
export async function resolveGivenAddress({ settings }: Pick<Context, 'settings'>, given: string) {
  const url = URL.canParse(given) ? new URL(given) : undefined;
  if (!url || !/^https?:$/.test(url.protocol)) throw new Refusal('BAD_REQUEST', 'REFUSALS.NO_WEB_ADDRESS');
  const host = url.hostname.replace(/^\[(.*)]$/, '$1');
  const addresses = await lookup(host, { all: true }).catch(() => []);
  const isNamed = (name: string) => settings.allowedPrivateHosts.includes(name);
  const isAllowed = isNamed(host) || addresses.every(({ address }) => isPublic(address) || isNamed(address));
  if (!addresses.length || !isAllowed) throw unreachable();
  return { url, addresses };
}

/**
 * The one way to call a web address that a person has given. The name is resolved once and the connection goes to the
 * very addresses that were checked. A redirect is not followed: like any status, it is the caller's to judge.
 */
export async function fetchGivenAddress(
  c: Pick<Context, 'settings'>,
  given: string,
  { method = 'GET', headers, body, timeLimit = 10_000, sizeLimit = 1024 ** 2 }: FetchOptions = {},
): Promise<Fetched> {
  const signal = AbortSignal.timeout(timeLimit);
  const timedOut = once(signal, 'abort').then(() => Promise.reject(unreachable()));
  const { url, addresses } = await Promise.race([resolveGivenAddress(c, given), timedOut]);

  const checked: LookupFunction = (_host, { all }, done) =>
    all ? done(null, addresses) : done(null, addresses[0]!.address, addresses[0]!.family);
  const client = url.protocol === 'https:' ? https : http;
  try {
    const request = client.request(url, { method, headers, signal, lookup: checked, agent: false });
    const answered = new Promise<IncomingMessage>((resolve, reject) =>
      request.on('response', resolve).on('error', reject).end(body),
    );
    const response = await Promise.race([answered, timedOut]);
    const chunks: Buffer[] = [];
    let size = 0;
    for await (const chunk of response as AsyncIterable<Buffer>) {
      size += chunk.length;
      if (size > sizeLimit) throw new Refusal('BAD_REQUEST', 'REFUSALS.ANSWER_IS_TOO_LARGE');
      chunks.push(chunk);
    }
    // A body without a stated length just ends when the time is up.
    signal.throwIfAborted();
    return { status: response.statusCode!, headers: response.headers, body: Buffer.concat(chunks) };
  } catch (error) {
    throw error instanceof Refusal ? error : unreachable();
  }
}
