/*
 * Builds the parts of the engine once and returns them as one object whose methods are mostly thin
 * calls into those parts. Server answers pass through `write` or the merges into `state`, whose
 * changes go out through `emit`; dispatched actions go to the dispatcher, and the flusher gets the
 * queue. Nearly everything waits for `initialLoad`, and a reset of the state raises `session`, so
 * that work begun before it can tell that it is outdated. Several closures name constants that are
 * declared further down, so they must not run while the engine is still being put together.
 */
import { errorWithText } from '@/shared/constants/errorCodes';
import { momentHeader } from '@/shared/requests/savedAnswer';
import type { ConnectionChecker } from '../HostContext';
import type { HostEnvironment } from '../HostEnvironment';
import type { HostEvent } from '../protocol/events';
import type { Publication } from '../resources/eventsOf';
import { publishChanges } from '../resources/publishChanges';
import { State } from '../resources/State';
import { listTableNames } from '../resources/tables';
import { bearer, createRestClient, type RestClient, type Send } from '../server/createRestClient';
import { OpenRequests } from '../server/OpenRequests';
import type { ActionHandlers } from './ActionHandler';
import { ActionQueue } from './ActionQueue';
import { createCatalogues } from './createCatalogues';
import { createEntryIntake } from './createEntryIntake';
import { createListSets } from './createListSets';
import { createMerges } from './createMerges';
import { Dispatcher } from './Dispatcher';
import type { Engine } from './Engine';
import { FirstPages } from './FirstPages';
import { Flusher } from './Flusher';
import { followServer } from './followServer';
import { readMoments, withMoments } from './hasGoneBack';
import { isSamePerson } from './isSamePerson';
import { Persistence } from './Persistence';
import { Questions } from './Questions';
import { Saver } from './Saver';
import { withoutSecrets } from './withoutSecrets';

/** A queued save that hangs holds back all later ones. */
const QUEUED_SAVE_TIME_LIMIT = 30_000;
/**
 * Holds for `send` and `rest`. The flusher gets its own sending function with the shorter limit,
 * over the same client and the same `openRequests`.
 */
const REQUEST_TIME_LIMIT = 120_000;

export interface EngineParts {
  handlers: ActionHandlers;
  connection: ConnectionChecker;
  getSparkId(): string | undefined;
  /** Begins to hear the server's news anew, and asks for what was missed, at the latest from the given time on. */
  hearAnew(since?: number): void;
  emit(event: HostEvent): void;
}

const clearedError = () => new Error('The data was cleared while the request was on its way.');

/** Puts state, queue, storage and the roads to the server together, and starts the initial load. */
export function createEngine(
  environment: HostEnvironment,
  { handlers, connection, getSparkId, hearAnew, emit }: EngineParts,
): Engine {
  const { build, clock } = environment;
  // `name` comes after the spread, so a publication cannot replace it.
  const publish = (publication: Publication) => emit({ ...publication, name: 'resourceChanged' });

  const queue = new ActionQueue();
  // The queue is read anew each time the state asks, and each waiting action becomes a function
  // that shows it on a draft. `saver` is declared below and needs `state` itself, so the
  // constructor of `State` must not call this function.
  const state: State = new State(() => queue.all().map(action => draft => saver.show(draft, action)));
  const { shown: data, server: serverData } = state;
  const takeInEntries = createEntryIntake({ data, publish });
  const saver = new Saver({ handlers, build, state, takeInEntries, getSparkId, publish });
  const questions = new Questions(emit);
  const getQueue = () => queue.all().map(withoutSecrets);
  const getQueueEvent: Engine['getQueueEvent'] = () => ({
    name: 'queueChanged',
    queue: getQueue(),
    ...(persistence.holdsChangesInMemoryOnly() && { isInMemoryOnly: true }),
  });
  // Open questions are withdrawn before the new queue is told.
  const announceQueue = () => {
    flusher.withdrawQuestions();
    emit(getQueueEvent());
  };
  // The callbacks that announce the queue reach `flusher` and `initialLoad`, which do not exist
  // until later. So neither the constructor nor the synchronous part of `start` may call them.
  const persistence: Persistence = new Persistence(environment, state, queue, {
    onQueueAdopted() {
      announceQueue();
      void initialLoad.then(flush);
    },
    onMemoryOnlyChanged: announceQueue,
    onRestored: () => emit({ name: 'legacyEvent', args: ['voxnik-server-restored'] }),
    onTrouble: () => emit({ name: 'workerError', error: { type: 'QUOTA_EXCEEDED' } }),
  });

  let isStarted = false;
  // If `start` fails, `isStarted` stays false and everything that awaits `initialLoad` fails with
  // the same error.
  const initialLoad = persistence.start().then(() => void (isStarted = true));
  const isLoaded = (listId: number) => persistence.isLoaded(listId);
  const isListAvailableOffline = (listId: number) =>
    serverData.listSynchronizations.get(listId)?.wasSynchronizedAtLeastOnce === true;
  // Called without ids, this only waits for the initial load. If a single list is missing, `load`
  // is given all the ids, including those of lists that are loaded already.
  const ensureListStateIsLoaded = async (...listIds: number[]) => {
    await initialLoad;
    if (!listIds.every(isLoaded)) await persistence.load(listIds);
  };

  let session = 0;
  // Call this before a wait and the function it returns after it. If a reset raises `session` from
  // 0 to 1 in between, the kept 0 no longer matches and the check throws, so nothing is written
  // into the cleared state.
  const guardSession = () => {
    const own = session;
    return () => {
      if (own !== session) throw clearedError();
    };
  };

  const noteMoment: Engine['noteMoment'] = text => {
    persistence.moments = withMoments(persistence.moments, readMoments(text));
  };

  let language: string | undefined;
  const openRequests = new OpenRequests(clock);
  const client = createRestClient({
    ...build,
    // The moment is noted before the client gets the response, whatever its status, so it is known
    // by the time the answer is merged.
    async fetch(url, init) {
      const response = await environment.fetch(url, init);
      noteMoment(response.headers.get(momentHeader));
      return response;
    },
    // The token is only there once storage has been read. The initial load must therefore never
    // await a request through this client, as the two would wait for each other.
    async getHeaders() {
      await initialLoad;
      return { authorization: bearer(serverData.accessToken.get()), 'accept-language': language };
    },
  }) as Send;
  const send = openRequests.limit(client, REQUEST_TIME_LIMIT);
  const rest = send as RestClient;

  // Once the engine has started and the lists are loaded, nothing is awaited before `state.write`,
  // so the change is in the state as soon as the call returns. The promise settles later, after
  // storing. Only the slow way needs the session check, because only there can a reset come in
  // between.
  const write: Engine['write'] = async (change, { listIds = [], publish, user } = {}) => {
    if (!isStarted || !listIds.every(isLoaded)) {
      const assertSession = guardSession();
      await ensureListStateIsLoaded(...listIds);
      assertSession();
    }
    state.write(change, { publish, user });
    await persistence.stored();
  };

  // Asks again as long as one of the collections changes while the answer is on its way. With
  // revisions 3 and 5 the sum is 8; a push that makes it 9 discards the answer. This relies on
  // revisions that only rise, since otherwise two changes could cancel out.
  const refresh: Engine['refresh'] = async (collections, ask, merge) => {
    const revision = () => collections.reduce((sum, collection) => sum + collection.revision, 0);
    await initialLoad;
    for (;;) {
      const before = revision();
      const answer = await ask();
      // Nothing may be awaited between this check and the call of `merge`, or a change could slip
      // in unnoticed.
      if (revision() !== before) continue;
      await merge(answer);
      return answer;
    }
  };

  const { askForChangeTimes, makeSure } = followServer({
    state,
    queue,
    persistence,
    saver,
    connection,
    rest,
    getSparkId,
    emit,
  });
  const shared = {
    environment,
    connection,
    state,
    queue,
    persistence,
    questions,
    saver,
    announceQueue,
    hearAnew,
    makeSure,
  };
  const flusher: Flusher = new Flusher({
    ...shared,
    send: openRequests.limit(client, QUEUED_SAVE_TIME_LIMIT),
  });
  const flush = () => flusher.flush();
  const dispatcher = new Dispatcher({
    ...shared,
    flusher,
    send,
    initialLoad,
    ensureListStateIsLoaded,
    write,
    guardSession,
  });
  const catalogues = createCatalogues({ rest, write, serverData });
  // Ids stay here until a reset. A list that comes back needs no removal, because the check given
  // to the merges also demands that neither the list nor its synchronization is held.
  const lostLists = new Set<number>();

  state.onChange(({ cause, changes }) => {
    // Stands before the check for a reset, because a new token, as after a sign-in, must also set
    // off the waiting saves.
    if (changes.some(change => change.table === 'accessToken')) void initialLoad.then(flush);
    if (cause !== 'reset' || !isStarted) return;
    // Raised before the requests are aborted, so that whoever is woken by an abort already finds
    // its session outdated.
    session++;
    lostLists.clear();
    openRequests.abortAll(clearedError());
    announceQueue();
    // A reset may keep the queue, so only questions whose action is gone are withdrawn.
    questions.withdraw(action => !queue.get(action.uuid));
    catalogues.refreshLater();
  });
  connection.onConnectionChanged(({ onLine }) => {
    if (!onLine) return openRequests.abortUnanswered(new Error('The server cannot be reached.'));
    questions.repeat();
    void initialLoad.then(flush).then(catalogues.refreshOnce);
  });

  const firstPages = new FirstPages(state, clock, {
    ensureListStateIsLoaded,
    isListAvailableOffline,
    isLoaded,
    publish,
  });

  return {
    initialLoad,
    data,
    serverData,
    onChange: publishChanges(state, publish),
    ensureListStateIsLoaded,
    isListAvailableOffline,
    firstPages,

    write,
    merges: createMerges(
      { write, publish, serverData },
      takeInEntries,
      listId => lostLists.has(listId) && !serverData.lists.get(listId) && !serverData.listSynchronizations.get(listId),
    ),
    refresh,
    listSet: createListSets({ rest, refresh, write, data, serverData, isListAvailableOffline }),
    ensureCatalogue: catalogues.ensure,
    renewBackgrounds: catalogues.renewBackgrounds,
    // Without `isLost` the list's elements stay and its other tables are forgotten. With it, the
    // elements, the list itself and its last used view go too.
    async dropOfflineCopy(listId, { isLost = false } = {}) {
      const assertSession = guardSession();
      await ensureListStateIsLoaded(listId);
      assertSession();
      if (isLost) {
        lostLists.add(listId);
        // Written on its own with the default options, so that the screens hear of the removal;
        // the clearing below is published to nobody.
        state.write(draft => draft.lists.delete(listId));
      }
      await write(
        draft => {
          draft.listSynchronizations.delete(listId);
          for (const table of listTableNames) {
            if (isLost || table !== 'elements') draft[table](listId).forget();
          }
          if (isLost) draft.lastUsedViews.delete(listId);
        },
        { publish: 'nothing' },
      );
    },

    publish,
    emit,
    askForChangeTimes,
    makeSure,
    noteMoment,
    rest,
    setLanguage: next => void (language = next),

    dispatch: request => dispatcher.dispatch(request) as never,
    getQueue,
    getQueueEvent,
    // Unlike the inner `flush`, this runs `flushAll`.
    flush: () => initialLoad.then(() => flusher.flushAll()),
    getOpenQuestion: () => questions.open,
    answerQuestion: answer => questions.answer(answer),

    async signIn({ user, token }) {
      await initialLoad;
      const former = serverData.currentUser.get();
      // Must come before the new token and user are written, since clearing afterwards would
      // remove them as well. The same person signing in again keeps the data.
      if (former && !isSamePerson(former, user)) persistence.clear({ stayLoggedIn: false });
      state.write(
        draft => {
          draft.accessToken.set(token);
          draft.currentUser.set(user);
        },
        { publish: 'nothing' },
      );
      await persistence.stored();
      // Also for a user who was stored already: the screens take these two for the sign-in.
      publish({ resource: 'ACCESS_TOKEN', identifiers: {}, token: data.accessToken.get() });
      publish({ resource: 'CURRENT_USER', identifiers: {}, user: data.currentUser.get() });
    },
    // `keepsQueue` follows `stayLoggedIn` unless it is given: `clear()` drops the queue, `clear({
    // stayLoggedIn: true })` keeps it.
    async clear({ stayLoggedIn = false, keepsQueue = stayLoggedIn } = {}) {
      await initialLoad;
      persistence.clear({ stayLoggedIn, keepsQueue });
      const isStored = await persistence.stored();
      // Where no store is supported, a failure to store is no error.
      if (!isStored && persistence.isSupported) {
        throw errorWithText('UNKNOWN_ERROR', 'ERRORS.DEVICE_NOT_CLEARED.DESCRIPTION');
      }
    },
    guardSession,
    isStoreSupported: () => persistence.isSupported,
    isStoreErased: () => persistence.isErased(),
    closeStore: () => persistence.close(),
  };
}
