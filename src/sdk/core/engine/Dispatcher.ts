import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { checkChecklists } from '@/shared/entries/checkChecklists';
import { checkTextLengths } from '@/shared/text/textLimits';
import { validateParameters } from '@/shared/validateParameters';
import type { ConnectionChecker } from '../HostContext';
import type { HostEnvironment } from '../HostEnvironment';
import type { DispatchRequest } from '../protocol/actions';
import type { State } from '../resources/State';
import type { Send } from '../server/createRestClient';
import type { AnyAction } from './ActionHandler';
import { listIdsOf, type ActionQueue } from './ActionQueue';
import type { Engine } from './Engine';
import type { Flusher } from './Flusher';
import { oneAtATime } from './oneAtATime';
import type { Persistence } from './Persistence';
import type { Decision, Questions } from './Questions';
import { listOfAll } from './queueRules';
import { resourceHandlerOf, type Saved, type Saver } from './Saver';
import type { Ledger, SaveNumber, SaveProgress } from './savingOnce';
import { sendWhenBack } from './sendWhenBack';

/** A change of "all" may take the server long, but it settles at the beginning which entries these are. */
const TIME_TO_SETTLE = 2000;

interface Surroundings extends Pick<Engine, 'initialLoad' | 'ensureListStateIsLoaded' | 'write'> {
  environment: HostEnvironment;
  connection: ConnectionChecker;
  state: State;
  queue: ActionQueue;
  persistence: Persistence;
  questions: Questions;
  saver: Saver;
  flusher: Flusher;
  send: Send;
  announceQueue(): void;
  hearAnew(since?: number): void;
  makeSure(): Promise<void>;
  /** The function that it returns throws once the data has been cleared. */
  guardSession(): () => void;
}

/** Checks a write, and takes it into the queue or, if it cannot be shown in advance, straight to the server. */
export class Dispatcher {
  /** Actions take their road in the order of their arrival, even if an earlier one has to wait for its list. */
  #admitted: Promise<unknown>;
  /** Direct saves may run side by side, and the server needs a count for each. These are free for reuse. */
  readonly #idleCounts: SaveNumber[] = [];
  /**
   * The commit that stores the last queued action. `hasMore` tells that further actions go with it, which are announced
   * when it ends.
   */
  #batch: { commit: Promise<unknown>; hasMore?: boolean } | undefined;

  constructor(private readonly host: Surroundings) {
    this.#admitted = host.initialLoad;
  }

  async dispatch(request: DispatchRequest): Promise<unknown> {
    const { ensureListStateIsLoaded, environment, guardSession, saver, state } = this.host;
    const checked = this.#validate(request);
    const assertSession = guardSession();
    const admitted = this.#admitted.then(async () => {
      await ensureListStateIsLoaded(...listIdsOf(checked));
      assertSession();
      const prepared = saver.handlerOf(checked.action).prepare?.(state.shown, checked, environment.build);
      const action = { ...checked, prepared };
      return { answer: saver.canShow(action) ? this.#enqueue(action) : this.#saveDirectly(action, assertSession) };
    });
    this.#admitted = admitted.catch(() => {});
    return (await admitted).answer;
  }

  #validate(request: DispatchRequest): AnyAction {
    const { action, identifiers, payload, recordName, failSilently, uuid } = validateParameters(request, {
      action: { type: 'string' },
      identifiers: { type: 'object' },
      payload: { type: 'object', default: {} },
      recordName: { type: ['string', 'undefined'] },
      failSilently: { type: 'boolean', default: false },
      uuid: { type: 'string' },
    });
    const handler = this.host.saver.handlerOf(action);
    const identifierValidation = handler.identifierValidation ?? resourceHandlerOf(handler)?.identifierValidation;
    const checked = {
      action,
      identifiers: identifierValidation ? validateParameters(identifiers, identifierValidation) : identifiers,
      payload: handler.payloadValidation ? validateParameters(payload, handler.payloadValidation) : payload,
      recordName,
      failSilently,
      uuid,
      timestamp: new Date(this.host.environment.clock.now()),
      resource: handler.resource,
    };
    // Dates become texts, and the action is the same before and after a restart.
    return JSON.parse(JSON.stringify(checked)) as AnyAction;
  }

  async #enqueue(action: AnyAction): Promise<unknown> {
    const { flusher, persistence, queue, saver, state } = this.host;
    const handler = saver.handlerOf(action.action);
    const [listId] = listIdsOf(action);
    checkTextLengths(action.payload, uuid => (listId ? state.shown.elements(listId).get(uuid) : undefined));
    const { checklists, mergeBase } = action.payload as { checklists?: unknown; mergeBase?: { checklists?: unknown } };
    checkChecklists(checklists, mergeBase?.checklists);
    if (!queue.get(action.uuid)) {
      queue.add({ ...action, words: saver.wordsFor(action) });
      this.#announceQueue();
      state.apply(draft => saver.show(draft, action));
    }
    const stored = persistence.stored();
    void flusher.flush();
    const answer = handler.optimisticServerResponse
      ? handler.optimisticServerResponse(state.shown, action)
      : resourceHandlerOf(handler)?.get?.(state.shown, action.identifiers);
    await stored;
    return answer;
  }

  /**
   * Each announcement sends the whole queue. So of many actions in one commit, the first is announced at once and the
   * others together when the commit ends.
   */
  #announceQueue(): void {
    const { announceQueue, persistence } = this.host;
    const commit = persistence.stored();
    if (this.#batch?.commit !== commit) {
      this.#batch = { commit };
      announceQueue();
    } else if (!this.#batch.hasMore) {
      this.#batch.hasMore = true;
      void commit.then(announceQueue);
    }
  }

  async #saveDirectly(action: AnyAction, assertSession: () => void): Promise<unknown> {
    const { environment, saver, state, write } = this.host;
    const count = this.#idleCounts.pop() ?? { name: environment.newUuid(), number: 0 };
    const saved = await this.#saveOrAsk(action, count, assertSession).finally(() => this.#idleCounts.push(count));
    const listIds = [...new Set(saved.changedEntries.map(entry => entry.listId))];
    await write(draft => saver.applyAnswer(draft, action, saved), { listIds });
    const { directResponse } = saver.handlerOf(action.action);
    return directResponse ? directResponse(state.shown, saved.answer, action) : saved.answer;
  }

  async #saveOrAsk(action: AnyAction, count: SaveNumber, assertSession: () => void): Promise<Saved> {
    const { connection, environment, flusher, hearAnew, makeSure, questions, queue, saver, send } = this.host;
    const { clock } = environment;
    const { changesManyEntries } = saver.handlerOf(action.action);
    const listId = listOfAll(action);
    const ahead = queue.all();
    let progress: SaveProgress = { outcomes: [] };
    let isGivenUp = false;
    const assertWanted = () => {
      assertSession();
      if (isGivenUp) throw new Error('The change was given up.');
    };
    const ledger: Ledger = {
      read: () => progress,
      write: next => (progress = next),
      async reserve(request) {
        assertWanted();
        const pending = { name: count.name, number: ++count.number, request, sentAt: clock.now() };
        progress = { ...progress, pending };
        return pending;
      },
    };

    const { join: trySave } = oneAtATime(async () => {
      // "All" are those that were there at the dispatch, so what is queued later waits, also in a later try.
      const settle = listId === undefined ? undefined : flusher.holdBack(listId, ahead);
      try {
        // What the user did first must reach the server first.
        await flusher.drain(settle ? ahead : queue.all());
        // Otherwise nobody could tell a request that was never sent from one whose answer was lost.
        if (changesManyEntries && !connection.isOnline() && !(await connection.checkConnection()))
          throw VoxnikErrorCodes.NOT_AVAILABLE_OFFLINE;
        await makeSure();
        assertWanted();
        if (settle) clock.after(TIME_TO_SETTLE, settle);
        const saved = await saver.save(action, send, ledger);
        assertSession();
        return saved;
      } catch (error) {
        assertWanted();
        if (progress.pending) hearAnew(progress.pending.sentAt);
        throw error;
      } finally {
        settle?.();
      }
    });

    const isPending = () => progress.pending !== undefined;
    let isOutcomeUnknown = false;
    let wasRetried = false;
    let outcome = trySave();
    for (;;) {
      try {
        const saved = await outcome;
        if (wasRetried) questions.announce('actionRetrySucceeded');
        return saved;
      } catch (error) {
        assertSession();
        isOutcomeUnknown = isPending() && (isOutcomeUnknown || saver.hasLostAnswer(action, error, progress));
        const question = saver.question(action, error, { actionIsAvailableOffline: false, isOutcomeUnknown });
        const answer = action.failSilently ? Promise.resolve<Decision>('drop') : questions.ask(question);
        const resending = { send: trySave, isUnknown: isPending, decision: answer };
        const known = isOutcomeUnknown && (await sendWhenBack({ clock, connection }, resending));
        if (known) {
          questions.withdraw(({ uuid }) => uuid === action.uuid, 'actionRetrySucceeded');
          outcome = known.outcome;
          continue;
        }
        const decision = await answer;
        if (decision === 'drop') {
          isGivenUp = true;
          // Nobody reads the answer of a try that is still going on, so what it changes must be heard.
          if (isOutcomeUnknown) hearAnew(progress.pending?.sentAt);
          questions.announce('actionDropped');
        }
        if (decision !== 'retry') throw error;
        wasRetried = true;
        outcome = trySave();
      }
    }
  }
}
