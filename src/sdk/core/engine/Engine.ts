import type { User } from '@/shared/records/user';
import type { ActionAnswer, ActionName, DispatchRequest, QueuedAction } from '../protocol/actions';
import type { ActionFailedEvent, HostEvent } from '../protocol/events';
import type { Data, Draft } from '../resources/Data';
import type { Publication } from '../resources/eventsOf';
import type { PublishOptions, StateChange } from '../resources/State';
import type { RestClient } from '../server/createRestClient';
import type { AnswerOf } from '@/shared/requests/requests';
import type { ListSets } from './createListSets';
import type { Merges } from './createMerges';
import type { FirstPages } from './FirstPages';

export interface WriteOptions extends PublishOptions {
  /** The lists whose entries or comments are touched: they are read from the offline store first. */
  listIds?: number[];
}

/** The host's state, with its queue and its storage. */
export interface Engine {
  /**
   * Ends when everything but entries and comments has been read and the stored queue is replayed. Never fails, and
   * waits for no request. Loaders and commands are only called after it.
   */
  initialLoad: Promise<void>;
  /** What the person sees. Reads are answered from here, also after the server was asked. */
  data: Data;
  /** The same without the waiting actions. */
  serverData: Data;
  /** Every change of `data`, before the screens hear of it. On the cause `reset`, forget all that was derived. */
  onChange(listener: (change: StateChange) => void): () => void;
  /** Brings the lists' stored entries and comments into `data`. */
  ensureListStateIsLoaded(...listIds: number[]): Promise<void>;
  isListAvailableOffline(listId: number): boolean;
  firstPages: Pick<FirstPages, 'answer' | 'note'>;

  /**
   * Takes in what the server said: one step, at once if the lists are loaded, and one transaction. Publishes what
   * looks different afterwards. Ends when it is stored, or kept in memory because the store has failed.
   */
  write(change: (draft: Draft) => void, options?: WriteOptions): Promise<void>;
  merges: Merges;
  /**
   * Fetches whole collections of `serverData`. If one of them was written while the request was on its way, the
   * answer may lack that change, and is asked for again. `merge` must begin its write before it waits.
   */
  refresh<Answer>(
    collections: { readonly revision: number }[],
    ask: () => Promise<Answer>,
    merge: (answer: Answer) => Promise<unknown>,
  ): Promise<Answer>;
  /** Fetches one of a list's whole sets. Ends when it is in `data`, and `stored` when it is stored too. */
  listSet: ListSets;
  /** Makes sure that a catalogue of the server is in `data`; fails if it is neither stored nor to be had. */
  ensureCatalogue(name: 'elementcategories' | 'backgrounds'): Promise<void>;
  /** After it has changed on the server. */
  renewBackgrounds(): Promise<void>;
  /** Ends a list's offline copy. With `isLost` the list itself goes too, and late records of it are not taken in. */
  dropOfflineCopy(listId: number, options?: { isLost?: boolean }): Promise<void>;

  /** Tells the screens of something that is not held in the state, or does not change it. */
  publish(publication: Publication): void;
  emit(event: HostEvent): void;

  /**
   * The change times of the user's resources, asked for after this call. If they show that the server goes on from a
   * backup, everything but the unsaved work is let go first.
   */
  askForChangeTimes(): Promise<AnswerOf<'GET users/me/resources-updated-at'>>;
  /** The same, if the server may have restarted since. Comes before each save and each synchronization. */
  makeSure(): Promise<void>;
  /** Takes in how far the server's data had come when it sent something. */
  noteMoment(text: string | null | undefined): void;

  /** With token and language. A request fails after two minutes, and at once when the data is cleared. */
  rest: RestClient;
  setLanguage(language: string): void;

  dispatch<A extends ActionName>(request: DispatchRequest<A>): Promise<ActionAnswer<A>>;
  /** Without secrets. */
  getQueue(): QueuedAction[];
  /** What a window is told of the queue. */
  getQueueEvent(): Extract<HostEvent, { name: 'queueChanged' }>;
  /** Saves what can be saved now. Never fails: `getQueue` tells what is left. */
  flush(): Promise<void>;
  getOpenQuestion(): ActionFailedEvent | undefined;
  answerQuestion(answer: 'retry' | 'drop'): void;

  /** Stores and publishes both. Whatever is held of another user is cleared first. */
  signIn(session: { user: User; token: string }): Promise<void>;
  /**
   * Empties state, store and queue; `stayLoggedIn` keeps token and user, and the queue unless `keepsQueue` is false.
   */
  clear(options?: { stayLoggedIn?: boolean; keepsQueue?: boolean }): Promise<void>;
  /** Returns a check that throws once the data has been cleared, for work that writes after it has waited. */
  guardSession(): () => void;
  isStoreSupported(): boolean;
  isStoreErased(): Promise<boolean>;
  /** Writes what is left to write; from then on everything stays in memory. */
  closeStore(): Promise<void>;
}
