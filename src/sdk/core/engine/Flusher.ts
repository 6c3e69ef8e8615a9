import { isError, VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import type { ConnectionChecker } from '../HostContext';
import type { HostEnvironment } from '../HostEnvironment';
import type { Draft } from '../resources/Data';
import type { State } from '../resources/State';
import type { Send } from '../server/createRestClient';
import { listIdsOf, type ActionQueue, type WaitingAction } from './ActionQueue';
import type { Persistence } from './Persistence';
import type { Questions } from './Questions';
import { queuedLedger } from './queuedLedger';
import { foldIntoLater, giveUp, nextToSave, shareFate } from './queueRules';
import { isWantOfRight, type Saved, type Saver } from './Saver';
import { isRefusal } from './savingOnce';

const TRIES_BEFORE_ASKING = 3;
const NO_RETRY = [
  'API_LIMIT_EXCEEDED',
  'LIST_ELEMENT_DESCRIPTION_TOO_LONG',
  'TEXT_TOO_LONG',
  'RESOURCE_ALREADY_EXISTS',
  'DEPENDENCIES_CYCLE',
] as const;

/** What has happened to an action that failed. */
interface Trouble {
  failures: number;
  /** The last of them. */
  error?: unknown;
  /** The user has no right to it. Such an action waits until the others are tried, so that one question tells of all. */
  isForbidden?: boolean;
  /** Ends with the user's answer; until then the action is not sent. */
  question?: Promise<void>;
  wasRetried?: boolean;
  isGivenUp?: boolean;
}

/** A change of "all" in a list, while the server has yet to settle which entries these are. */
interface Hold {
  listId: number;
  /** The uuids of the actions that waited when it was dispatched. */
  ahead: Set<string>;
  end: Promise<void>;
}

interface Surroundings {
  environment: HostEnvironment;
  connection: ConnectionChecker;
  state: State;
  queue: ActionQueue;
  persistence: Persistence;
  questions: Questions;
  saver: Saver;
  send: Send;
  announceQueue(): void;
  hearAnew(since?: number): void;
  /** Ends when the server is known to hold what the device has seen, or the device has let go of that. */
  makeSure(): Promise<void>;
}

/**
 * Sends the waiting actions, one request at a time. It promises:
 * - Of all hosts on one store only one does so at any moment, and only that one changes or removes waiting actions.
 * - An action leaves the queue when the server has saved it or when it is given up, never because of a failure alone.
 * - Without a connection or a session, actions wait and lose no try.
 * - The person is asked about one that keeps failing. Until they answer, the others go on if they do not need it.
 * - What is queued for a list after a change of "all" its entries waits for a moment, so that it is not taken for one.
 * - The shorter queue and what the server has answered are stored in one commit.
 */
export class Flusher {
  #running: Promise<void> | undefined;
  #isWanted = false;
  readonly #troubles = new Map<string, Trouble>();
  readonly #holds = new Set<Hold>();

  constructor(private readonly host: Surroundings) {}

  /** Ends when nothing more can be sent now. Never fails. */
  flush(): Promise<void> {
    if (!this.host.queue.all().length) return this.#running ?? Promise.resolve();
    this.#isWanted = true;
    return (this.#running ??= this.#runWhileWanted());
  }

  /** The same, but also sends what is held back for a moment by a change of "all". */
  async flushAll(): Promise<void> {
    await this.flush();
    const [hold] = this.#holdsOn(this.host.queue.all());
    if (!hold || this.host.questions.open) return;
    await hold.end;
    await this.flushAll();
  }

  /** Until the returned function is called, only those actions on the list are sent that are `ahead`. */
  holdBack(listId: number, ahead: WaitingAction[]): () => void {
    let release!: () => void;
    const end = new Promise<void>(resolve => (release = resolve));
    const hold = { listId, ahead: new Set(ahead.map(({ uuid }) => uuid)), end };
    this.#holds.add(hold);
    return () => {
      if (!this.#holds.delete(hold)) return;
      release();
      void this.flush();
    };
  }

  /** Ends when these actions are saved or given up, and fails if they cannot be sent. */
  async drain(ahead: WaitingAction[]): Promise<void> {
    const { queue } = this.host;
    while (ahead.length) {
      await this.flush();
      if (!ahead.some(({ uuid }) => queue.get(uuid))) return;
      const questions = [...this.#troubles.values()].flatMap(trouble => trouble.question ?? []);
      const holds = this.#holdsOn(ahead).map(({ end }) => end);
      if (!questions.length && !holds.length) throw VoxnikErrorCodes.NOT_AVAILABLE_OFFLINE;
      await Promise.race([...questions, ...holds]);
    }
  }

  /** Ends the questions about actions that have left the queue. */
  withdrawQuestions(): void {
    const gone = new Set([...this.#troubles.keys()].filter(uuid => !this.host.queue.get(uuid)));
    for (const uuid of gone) this.#troubles.delete(uuid);
    this.host.questions.withdraw(action => gone.has(action.uuid));
  }

  /**
   * What holds back at least one of these actions. Those of other hosts are never held: they may stand in the queue
   * before one that the change of "all" itself waits for.
   */
  #holdsOn(actions: WaitingAction[]): Hold[] {
    const isHeld = ({ listId, ahead }: Hold) =>
      actions.some(
        action => !ahead.has(action.uuid) && this.host.queue.isOwn(action.uuid) && listIdsOf(action).includes(listId),
      );
    return [...this.#holds].filter(isHeld);
  }

  async #runWhileWanted(): Promise<void> {
    const { environment } = this.host;
    do {
      this.#isWanted = false;
      const run = () => this.#run();
      await (environment.neighbours?.exclusively('voxnik-flush', run) ?? run()).catch(console.error);
    } while (this.#isWanted);
    this.#running = undefined;
  }

  async #run(): Promise<void> {
    const { environment, connection, persistence, queue, saver, state } = this.host;
    if (environment.neighbours) await persistence.catchUp();
    for (;;) {
      this.#removeGivenUp();
      const isParked = (action: WaitingAction) =>
        Boolean(this.#troubles.get(action.uuid)?.question) || this.#holdsOn([action]).length > 0;
      const action = nextToSave(queue, isParked, uuid => !!this.#troubles.get(uuid)?.isForbidden);
      // Without its token the user's work waits for the next sign-in.
      if (!action || (state.server.currentUser.get() && !state.server.accessToken.get())) break;
      if (this.#sharesFate(action)) continue;
      const unread = listIdsOf(action).filter(listId => !persistence.isLoaded(listId));
      if (unread.length) await persistence.load(unread);
      else if (!connection.isOnline()) {
        if (!(await connection.checkConnection())) break;
      } else if (foldIntoLater(queue, action, saver.findHandler(action.action))) this.#showQueue();
      else if (!(await this.#try(action))) break;
    }
    this.#removeGivenUp();
    this.#askAboutForbidden();
    // The next host that gets the lock reads the queue from the store, so the queue must be stored before that.
    await persistence.stored();
  }

  /** False if the connection is gone. */
  async #try(action: WaitingAction): Promise<boolean> {
    const { connection, makeSure, queue, saver, send, state } = this.host;
    const token = state.server.accessToken.get();
    let saved: Saved;
    try {
      await makeSure();
      saved = await saver.save(queue.get(action.uuid) ?? action, send, queuedLedger(action.uuid, this.host));
    } catch (error) {
      if (token && isError(error, 'NO_SESSION')) {
        // The session has ended, but the change itself is fine: it waits for the next sign-in, without a question.
        if (token === state.server.accessToken.get()) state.write(draft => draft.accessToken.set(null));
        return true;
      }
      if (queue.get(action.uuid) && !isRefusal(error) && !(await connection.checkConnection())) return false;
      if (queue.get(action.uuid)) this.#noteFailure(action, error);
      return true;
    }
    if (queue.get(action.uuid)) this.#finish(action, saved);
    return true;
  }

  #finish(action: WaitingAction, saved: Saved): void {
    const { queue, questions, saver } = this.host;
    const wasRetried = this.#troubles.get(action.uuid)?.wasRetried;
    queue.delete(action.uuid);
    try {
      this.#showQueue(draft => saver.applyAnswer(draft, action, saved));
    } catch (error) {
      // The server has saved the action. Its result comes with the next synchronization.
      console.error(error);
      this.#showQueue();
    }
    if (wasRetried) questions.announce('actionRetrySucceeded');
  }

  #noteFailure(action: WaitingAction, error: unknown): void {
    const { hearAnew, queue, saver } = this.host;
    const trouble = this.#troubles.get(action.uuid) ?? { failures: 0 };
    this.#troubles.set(action.uuid, trouble);
    if (!isError(error, ...NO_RETRY) && ++trouble.failures < TRIES_BEFORE_ASKING) return;
    // The server may have carried it out, and tells its sender of that in the answer alone.
    const pending = queue.get(action.uuid)?.progress?.pending;
    if (pending) hearAnew(pending.sentAt);
    trouble.error = error;
    // What follows a move that is given up goes to the old list, so it cannot be judged before.
    const isMove = saver.findHandler(action.action)?.redirectFollower !== undefined;
    if (action.failSilently) trouble.isGivenUp = true;
    else if (isWantOfRight(error) && !isMove) trouble.isForbidden = true;
    else this.#ask([action]);
  }

  #askAboutForbidden(): void {
    const unasked = this.host.queue.all().filter(({ uuid }) => {
      const trouble = this.#troubles.get(uuid);
      return trouble?.isForbidden && !trouble.question;
    });
    if (unasked.length) this.#ask(unasked);
  }

  #sharesFate(action: WaitingAction): boolean {
    const { queue, saver } = this.host;
    for (const [uuid, { error, isForbidden }] of this.#troubles) {
      const earlier = isForbidden && queue.get(uuid);
      if (!earlier || !shareFate(earlier, action, name => saver.findHandler(name))) continue;
      const isGivenUp = action.failSilently;
      this.#troubles.set(action.uuid, { failures: TRIES_BEFORE_ASKING, error, isForbidden, isGivenUp });
      return true;
    }
    return false;
  }

  #ask(actions: WaitingAction[]): void {
    const { queue, questions, saver } = this.host;
    const troubles = actions.map(({ uuid }) => this.#troubles.get(uuid)!);
    const [first, ...alike] = actions.map((action, index) => {
      const { error } = troubles[index]!;
      const isOutcomeUnknown = saver.hasLostAnswer(action, error, queue.get(action.uuid)?.progress);
      return saver.question(action, error, { actionIsAvailableOffline: true, isOutcomeUnknown });
    });
    const question = questions.ask({ ...first!, ...(alike.length && { alike }) }).then(decision => {
      const outcome = { question: undefined, wasRetried: decision === 'retry', isGivenUp: decision === 'drop' };
      for (const trouble of troubles) Object.assign(trouble, outcome, decision === 'retry' && { isForbidden: false });
      void this.flush();
    });
    for (const trouble of troubles) trouble.question = question;
  }

  #removeGivenUp(): void {
    const { queue, questions, saver, state } = this.host;
    const given = [...this.#troubles].filter(([uuid, { isGivenUp }]) => isGivenUp && queue.get(uuid));
    if (!given.length) return;
    for (const [uuid] of given) {
      const action = queue.get(uuid);
      if (action) giveUp(queue, action, name => saver.findHandler(name), state.shown);
    }
    this.#showQueue();
    questions.announce('actionDropped');
  }

  /** The shorter queue and what the server answered are one step, and so one commit. */
  #showQueue(change: (draft: Draft) => void = () => {}): void {
    this.host.state.write(change, { queueChanged: true });
    this.host.announceQueue();
    void this.host.persistence.stored();
  }
}
