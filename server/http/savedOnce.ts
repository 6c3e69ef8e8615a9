import type { ErrorKey } from '@/shared/constants/errorCodes';
import type { SavedEntry } from '@/shared/records/entry';
import { abridged, type SavedAnswer } from '@/shared/requests/savedAnswer';
import type { UserRow } from '../accounts/users';
import { type Caller, change, type UserChange } from '../core/change';
import { type Context, type Part, perServer } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { seal, unseal } from '../core/secrets';
import { isRecord } from '../core/shapes';
import { runningAnswer } from '../live/pushes';

/**
 * A record of an earlier answer as it now stands; null when it is gone for good, undefined when it is of another kind.
 */
type Refresher = (c: UserChange, record: { uuid: string }) => object | null | undefined;

const refreshers = perServer((): Refresher[] => []);

/** Lets the answer to a repeated save hold the present records. What no refresher knows is repeated as it was. */
export const onRepeatedAnswer =
  (refresher: Refresher): Part =>
  server =>
    void refreshers(server).push(refresher);

/** Keeps only the last of several versions of an entry. */
export const newestOf = (entries: SavedEntry[]): SavedEntry[] => [
  ...new Map(entries.map(entry => [entry.uuid, entry])).values(),
];

type Outcome = (Pick<Refusal, 'words' | 'values'> & { refusal: ErrorKey }) | SavedAnswer;

/** Runs `work` as one change, and gathers what it answers and all entries that it touches. */
export function gatherChanges(
  server: Context,
  caller: Caller & { user: UserRow },
  work: () => unknown,
  note: (c: UserChange, saved: SavedAnswer) => void,
): SavedAnswer {
  const touched: (() => SavedEntry[])[] = [];
  runningAnswer(server).current = { userId: caller.user.id, entries: touched };
  try {
    return change(server, caller, c => {
      const answer = work() ?? null;
      c.settle();
      const saved = { answer, changedEntries: newestOf(touched.flatMap(entries => entries())) };
      note(c, saved);
      return saved;
    });
  } finally {
    runningAnswer(server).current = null;
  }
}

/**
 * One numbered save of a device's store. It takes effect once, however often and however late it arrives, because its
 * number and outcome are noted in the same transaction as its changes.
 */
export class NumberedSave {
  readonly #store: string;
  readonly #number: number;

  constructor(
    private readonly server: Context,
    private readonly caller: Caller & { user: UserRow },
    readonly header: string,
  ) {
    const [, store, number] = /^(.{1,200}) (\d{1,15})$/.exec(header) ?? [];
    if (!store) throw new Refusal('BAD_REQUEST', 'The number of the save is malformed.');
    // A program must not be handed an answer that went to the person's own session: it may hold a secret.
    this.#store = caller.callerKind === 'session' ? store : `${caller.callerKind} ${store}`;
    this.#number = Number(number);
  }

  /** Tells it from every other save of the same person. */
  get key(): string {
    return `${this.#store} ${this.#number}`;
  }

  /** The answer that this save has had, its entries abridged, or undefined when it is new. A refusal comes again. */
  outcome(): SavedAnswer | undefined {
    const last = this.#last();
    if (!last || last.number < this.#number) return undefined;
    const text = last.number === this.#number ? unseal(this.server, last.outcome) : null;
    if (text === null) throw new Refusal('RESOURCE_ALREADY_EXISTS', 'This change was handled before.');
    const outcome = JSON.parse(text) as Outcome;
    if ('refusal' in outcome) throw new Refusal(outcome.refusal, outcome.words, outcome.values);
    return outcome;
  }

  /** The same with the records as they now stand. */
  repeated(): SavedAnswer | undefined {
    const outcome = this.outcome();
    return outcome && change(this.server, this.caller, c => refreshed(c, outcome) as SavedAnswer);
  }

  run(work: () => unknown): SavedAnswer {
    return this.repeated() ?? gatherChanges(this.server, this.caller, work, (c, saved) => this.note(c, saved));
  }

  /** A late copy of a refused save must not succeed after its sender has given it up. */
  noteRefusal({ key: refusal, words, values }: Refusal): void {
    if ((this.#last()?.number ?? -1) < this.#number)
      change(this.server, this.caller, c => this.note(c, { refusal, words, values }));
  }

  #last() {
    const sql = 'SELECT number, outcome FROM saves WHERE userId = ? AND store = ?';
    return this.server.db.get<{ number: number; outcome: string }>(sql, [this.caller.user.id, this.#store]);
  }

  note(c: Context, outcome: Outcome): void {
    this.prepareNote(outcome)(c);
  }

  /**
   * What takes long about a note of many records, before the transaction that makes it. Sealed, because some answers hold
   * a token. Entries are read anew for a repeated answer. Nothing is noted for a person whom the save has deleted.
   */
  prepareNote(outcome: Outcome): (c: Context) => void {
    const sealed = seal(this.server, JSON.stringify(outcome, abridged));
    const values = [this.#store, this.#number, sealed, this.caller.user.id];
    return c =>
      void c.db.run(
        `INSERT INTO saves SELECT id, ?, ?, ? FROM users WHERE id = ?
         ON CONFLICT DO UPDATE SET number = excluded.number, outcome = excluded.outcome WHERE number < excluded.number`,
        values,
      );
  }
}

function present(c: UserChange, record: { uuid: string }) {
  for (const refresher of refreshers(c)) {
    const found = refresher(c, record);
    if (found !== undefined) return found;
  }
  return undefined;
}

/** `value` with all records in it as they now stand. */
export function refreshed(c: UserChange, value: unknown): unknown {
  if (Array.isArray(value)) return value.map(item => refreshed(c, item)).filter(item => item !== null);
  if (!isRecord(value)) return value;
  if (typeof value.uuid !== 'string')
    return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, refreshed(c, inner)]));
  const found = present(c, { ...value, uuid: value.uuid });
  return found === undefined && !value.isAbridged ? value : (found ?? null);
}
