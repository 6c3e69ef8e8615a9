import type { ErrorRecord } from '@/shared/constants/errorCodes';
import type { ParameterSchema } from '@/shared/validateParameters';
import type { ActionAnswer, ActionName, QueuedAction } from '../protocol/actions';
import type { BuildConstants } from '../protocol/BuildConstants';
import type { ActionFailedError } from '../protocol/events';
import type { Resource } from '../protocol/resources';
import type { Data, Draft } from '../resources/Data';
import type { Publication } from '../resources/eventsOf';
import type { RestClient } from '../server/createRestClient';

/** A validated action, with texts for dates. Its `timestamp` is the only "now" that a handler knows. */
export type PreparedAction<A extends ActionName, Prepared = undefined> = QueuedAction<A> & { prepared: Prepared };

/** A prepared action of any name. */
export type AnyAction = { [A in ActionName]: PreparedAction<A, unknown> }[ActionName];

export interface SaveContext {
  /** Every request but a GET is carried out exactly once, however often `save` runs. */
  rest: RestClient;
  /** The same, and the server does not push the change back to this host. */
  restPreventSockets: RestClient;
  /** What is shown, this action and later ones included. */
  data: Data;
  serverData: Data;
  build: BuildConstants;
}

/**
 * All that the host knows of one kind of write. No handler publishes its changes or reverts them: the screens are
 * told whatever looks different after each step.
 */
export interface ActionHandler<A extends ActionName, Answer = unknown, Prepared = undefined> {
  /** Gives the defaults of `identifierValidation`, `optimisticServerResponse` and `applyAnswer`. */
  resource: Resource;
  identifierValidation?: ParameterSchema;
  payloadValidation?: ParameterSchema;

  /** Runs once, at dispatch, on either road. Its result, plain data, is kept with the action as `prepared`. */
  prepare?(data: Data, action: QueuedAction<A>, build: BuildConstants): Prepared;

  /** False takes the direct road, or leaves a waiting action out of a replay. The default is true. */
  isOptimisticUpdatePossible?(data: Data, action: QueuedAction<A>): boolean;
  /**
   * Shows the change before it is saved; without it the action is always saved directly. It runs again after every
   * change from the server, which may be this very action's push: then it must not create or count a second time.
   * If it throws, none of its writes count, and the action is saved all the same.
   */
  optimistic?(draft: Draft, action: PreparedAction<A, Prepared>, build: BuildConstants): void;
  /** The answer of a queued dispatch. The default is the resource as it is shown. */
  optimisticServerResponse?(data: Data, action: PreparedAction<A, Prepared>): ActionAnswer<A> | undefined;

  /**
   * It may take the server long. Whoever loses the connection meanwhile is told that the outcome is unknown, and not that
   * it has failed.
   */
  changesManyEntries?: true;
  /** May run again from its start; it must then make the same writing requests in the same order. */
  save(context: SaveContext, action: PreparedAction<A, Prepared>): Promise<Answer>;
  /**
   * Writes the answer into the server's data, in the step in which the action leaves the queue. The default sets the
   * answered records in the resource's collection, and does nothing for an empty answer. `publish` is for what the
   * state does not hold.
   */
  applyAnswer?(
    draft: Draft,
    answer: Answer,
    action: PreparedAction<A, Prepared>,
    publish: (publication: Publication) => void,
  ): void;
  /** The answer of a direct dispatch. The default is that of `save`. */
  directResponse?(data: Data, answer: Answer, action: PreparedAction<A, Prepared>): ActionAnswer<A>;

  getErrorMessage?(
    data: Data,
    action: PreparedAction<A, Prepared>,
    error: ErrorRecord,
  ): Pick<ActionFailedError, 'translateId' | 'translateValues'> | undefined;

  /**
   * Of two waiting actions of this name with equal identifiers only the later one is sent, with its payload laid over
   * the earlier one's: key by key, or as the function says. If that gives nothing, both are sent.
   */
  onlySaveLastQueuedAction?:
    | true
    | ((
        earlier: QueuedAction<A>['payload'],
        later: QueuedAction<A>['payload'],
      ) => QueuedAction<A>['payload'] | undefined);
  /** The uuids of the records that it makes. If it is given up, the waiting actions on those go with it. */
  creates?(action: PreparedAction<A, Prepared>): string[];
  /** If it is given up, every action behind it passes through here first; `data` still shows the change. */
  redirectFollower?(follower: AnyAction, action: PreparedAction<A, Prepared>, data: Data): AnyAction;
}

/** Names the action, so that the types of its answer and of what it prepares are inferred. */
export const actionHandler = <A extends ActionName, Answer, Prepared = undefined>(
  action: A,
  handler: ActionHandler<A, Answer, Prepared>,
) => ({ [action]: handler }) as unknown as Record<A, AnyHandler>;

/** A handler as the engine sees it, which knows no action by its name. */
export type AnyHandler = ActionHandler<ActionName, unknown, unknown>;

export type ActionHandlers = { [A in ActionName]?: AnyHandler };
