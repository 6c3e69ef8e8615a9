import { attempt, isEqual } from 'es-toolkit';
import type { Clock } from '../HostEnvironment';
import type { State, StateChange } from '../resources/State';
import type { Engine } from './Engine';

const KEPT_PAGES = 12;
/** After the last stored answer: lets the other requests of a starting page pass before the long read begins. */
const READ_DELAY = 100;
/** After the last change: less than a hand needs to reload the page. */
const REWRITE_DELAY = 300;

interface Question<Answer = unknown> {
  /** Equal for equal questions. */
  question: string;
  listIds: number[];
  /** Answers from `data`, with plain data. */
  compute(): Answer;
}

type Surroundings = Pick<Engine, 'ensureListStateIsLoaded' | 'isListAvailableOffline' | 'publish'> & {
  isLoaded(listId: number): boolean;
};

/**
 * Keeps the last answers to the questions that a page begins with, so that the next start can give them before it
 * has read the entries. A change of an entry removes the answers on its list in the same transaction.
 */
export class FirstPages {
  /** The questions of this run, the latest last. */
  readonly #asked = new Map<string, Question>();
  #unverified: { asked: Question; given: unknown }[] = [];
  #cancelRead: (() => void) | undefined;
  #cancelRewrite: (() => void) | undefined;

  constructor(
    private readonly state: State,
    private readonly clock: Clock,
    private readonly host: Surroundings,
  ) {
    state.onChange(change => this.#outdate(change));
  }

  /** Waits for the lists' entries unless there is a stored answer. If that turns out wrong, the screens load again. */
  async answer<Answer>(asked: Question<Answer>): Promise<Answer> {
    const { question, listIds, compute } = asked;
    const stored = this.state.server.firstPages.get(question);
    this.note(asked);

    if (stored && !listIds.every(this.host.isLoaded)) {
      this.#verifySoon(asked, stored.answer);
      return stored.answer as Answer;
    }
    await this.host.ensureListStateIsLoaded(...listIds);
    if (!stored) this.#rewriteSoon();
    return compute();
  }

  /** Also for a question that the server has to answer this time: it is stored once its lists have their copies. */
  note(asked: Question): void {
    this.#asked.delete(asked.question);
    this.#asked.set(asked.question, asked);
    if (this.#asked.size > KEPT_PAGES) this.#asked.delete(this.#asked.keys().next().value!);
  }

  #verifySoon(asked: Question, given: unknown): void {
    this.#unverified.push({ asked, given });
    this.#cancelRead?.();
    this.#cancelRead = this.clock.after(READ_DELAY, () => {
      for (const each of this.#unverified.splice(0)) this.#verify(each.asked, each.given).catch(console.error);
    });
  }

  async #verify({ question, listIds, compute }: Question, given: unknown): Promise<void> {
    const changedMeanwhile = () => !this.state.server.firstPages.get(question);
    await this.host.ensureListStateIsLoaded(...listIds);
    if (!this.#asked.has(question) || (!changedMeanwhile() && isEqual(compute(), given))) return;
    this.#rewriteSoon();
    for (const listId of listIds) {
      this.host.publish({ resource: 'LIST_ENTRIES', identifiers: { listId }, changes: { reloadNeeded: true } });
    }
  }

  #outdate({ changes, cause }: StateChange): void {
    if (cause === 'reset') this.#asked.clear();
    if (cause === 'reset' || cause === 'store') return;
    const isNewCopy = (change: StateChange['changes'][number]) =>
      change.table === 'listSynchronizations' &&
      change.new?.wasSynchronizedAtLeastOnce &&
      !change.old?.wasSynchronizedAtLeastOnce;
    if (this.#asked.size && changes.some(isNewCopy)) this.#rewriteSoon();

    const listIds = new Set(
      changes.flatMap(change => {
        if (change.table === 'userTagAssignments') return (change.new ?? change.old)!.listId;
        return change.table === 'entries' || change.table === 'elements' ? change.scope : [];
      }),
    );
    if (!listIds.size) return;
    const outdated = this.state.server.firstPages.all().filter(page => page.listIds.some(id => listIds.has(id)));
    if (outdated.length) this.state.write(draft => outdated.forEach(page => draft.firstPages.delete(page.question)));
    if (this.#asked.size) this.#rewriteSoon();
  }

  #rewriteSoon(): void {
    this.#cancelRewrite?.();
    this.#cancelRewrite = this.clock.after(REWRITE_DELAY, () => {
      const isReady = (listId: number) => this.host.isLoaded(listId) && this.host.isListAvailableOffline(listId);
      const fresh = [...this.#asked.values()]
        .filter(({ listIds }) => listIds.every(isReady))
        .flatMap(({ question, listIds, compute }) => {
          // A question may no longer have an answer, say because its field is gone.
          const [error, answer] = attempt(compute);
          return error ? [] : { question, listIds, answer };
        });
      const others = this.state.server.firstPages.all().filter(page => !fresh.some(f => f.question === page.question));
      this.state.write(draft => draft.firstPages.replace([...others, ...fresh].slice(-KEPT_PAGES)));
    });
  }
}
