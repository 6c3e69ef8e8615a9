import type { SavedEntry } from '@/shared/records/entry';
import { isSavedAnswer, saveHeader, withWholeEntries } from '@/shared/requests/savedAnswer';
import type { RequestInput, RestClient, Send } from '../server/createRestClient';

/** The server carries out a request only if its number is above the last one of that name. */
export interface SaveNumber {
  name: string;
  number: number;
}

type Outcome = { request: string } & ({ answer: unknown; changedEntries: SavedEntry[] } | { refusal: unknown });

/** How far the writing requests of one action have come. */
export interface SaveProgress {
  /** The outcomes of the requests that are over, in their order. */
  outcomes: Outcome[];
  /** The one that may or may not have been carried out. Stored ones may lack the time of their first try. */
  pending?: SaveNumber & { request: string; sentAt?: number };
}

export interface Ledger {
  read(): SaveProgress | undefined;
  write(progress: SaveProgress): void;
  /** Makes the request pending under a new number, and ends when that would survive the host. */
  reserve(request: string): Promise<SaveNumber>;
}

/**
 * The server gives these answers before it looks at the save's number, so they do not tell whether an earlier try of
 * the same save was carried out.
 */
const UNCOUNTED_STATUSES = [401, 408, 429];

/** The server has looked at the request and said no. */
export function isRefusal(error: unknown): boolean {
  const { code, statusCode = 500 } = (error ?? {}) as { code?: unknown; statusCode?: number };
  return typeof code === 'string' && statusCode < 500 && !UNCOUNTED_STATUSES.includes(statusCode);
}

/**
 * Runs one try of an action's save. Writing requests that an earlier try has finished are answered from the ledger,
 * and one whose outcome is unknown goes out under the same number again. Answers with the save's result and all the
 * entries that the server changed on the way.
 */
export async function savingOnce<Answer>(
  send: Send,
  ledger: Ledger,
  save: (numbered: (headers: () => RequestInput['headers']) => RestClient) => Promise<Answer>,
): Promise<{ answer: Answer; changedEntries: SavedEntry[] }> {
  const outcomes = () => ledger.read()?.outcomes ?? [];
  let begun = 0;
  /** Stays failed after a failure without an outcome, since nothing may follow that request. */
  let turn: Promise<unknown> = Promise.resolve();

  async function carryOut(request: string, input: RequestInput): Promise<Outcome> {
    const index = begun++;
    const known = outcomes()[index];
    if (known?.request === request) return known;
    const pending = ledger.read()?.pending;
    const { name, number } = pending?.request === request ? pending : await ledger.reserve(request);
    const headers = { ...input.headers, [saveHeader]: `${name} ${number}` };
    const outcome = await send(request, { ...input, headers }).then(
      (body): Outcome => ({
        request,
        ...(isSavedAnswer(body) ? withWholeEntries(body) : { answer: body, changedEntries: [] }),
      }),
      (refusal: unknown) => (isRefusal(refusal) ? { request, refusal } : Promise.reject(refusal)),
    );
    ledger.write({ outcomes: [...outcomes().slice(0, index), outcome] });
    return outcome;
  }

  const numbered = (headers: () => RequestInput['headers']) =>
    (async (request: string, input: RequestInput = {}) => {
      if (request.startsWith('GET ')) return send(request, input);
      const own = turn.then(() => carryOut(request, { ...input, headers: { ...headers(), ...input.headers } }));
      turn = own;
      const outcome = await own;
      if ('refusal' in outcome) throw outcome.refusal;
      return outcome.answer;
    }) as RestClient;

  try {
    const answer = await save(numbered);
    return {
      answer,
      changedEntries: outcomes().flatMap(outcome => ('refusal' in outcome ? [] : outcome.changedEntries)),
    };
  } catch (error) {
    // Refusals at the end are forgotten, so that the next try sends those requests again.
    const progress = ledger.read();
    if (progress && !progress.pending) {
      ledger.write({ outcomes: progress.outcomes.slice(0, progress.outcomes.findLastIndex(o => 'answer' in o) + 1) });
    }
    throw error;
  }
}
