import { setTimeout as delay } from 'node:timers/promises';
import { Refusal } from '../core/Refusal';

const timeLimit = 30_000;
const longestPause = 60;
const mostTries = 6;

/** One step of a path. Dots alone would lead somewhere else. */
export function pathStep(id: string): string {
  if (/^\.*$/.test(id)) throw new Refusal('BAD_REQUEST', 'REFUSALS.CANNOT_BE_IMPORTED');
  return encodeURIComponent(id);
}

type Query = Record<string, string | number | boolean | undefined>;

export function withQuery(address: string, query: Query): string {
  const url = new URL(address);
  for (const [key, value] of Object.entries(query)) if (value !== undefined) url.searchParams.set(key, String(value));
  return url.href;
}

/**
 * The JSON that another service gives for an address of its own. Who asks too often is told to wait, and a large import
 * does ask often. Says nothing of the answer, which belongs to one person.
 */
export async function readFromService<Answer>(name: string, address: string, authorization: string): Promise<Answer> {
  for (let tries = 1; ; tries++) {
    const response = await fetch(address, {
      headers: { accept: 'application/json', authorization },
      redirect: 'error',
      signal: AbortSignal.timeout(timeLimit),
    }).catch(() => undefined);
    const answer = response?.ok && (await response.json().catch(() => undefined));
    if (answer) return answer as Answer;
    const isForGood = response && response.status >= 400 && response.status < 500 && response.status !== 429;
    if (isForGood) throw new Refusal('FORBIDDEN', 'REFUSALS.SERVICE_REFUSED', { name });
    if (tries === mostTries) throw new Refusal('BAD_REQUEST', 'REFUSALS.SERVICE_OUT_OF_REACH', { name });
    const asked = Number(response?.headers.get('retry-after') ?? tries);
    await delay(Math.min(asked || 0, longestPause) * 1000, undefined, { ref: false });
  }
}
