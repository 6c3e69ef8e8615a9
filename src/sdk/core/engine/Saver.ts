/*
 * Carries waiting actions through their handlers: it shows them in a draft, sends them, writes
 * their answers into a draft and words their failures. The class keeps no data of its own; each
 * call reads the host's state as it stands at that moment. What `save` resolves to is what
 * `applyAnswer` takes in. `beforeRestore` notes the uuids of an action's lists, and `show`, `save`
 * and `wordsFor` later go by them, since after a restore a list's number may stand for another
 * list.
 */
import { mapValues } from 'es-toolkit';
import { isError, VoxnikErrorCodes, type ErrorRecord } from '@/shared/constants/errorCodes';
import { serializeError } from '../ports/serializeError';
import type { SavedEntry } from '@/shared/records/entry';
import { entriesOnceHeader } from '@/shared/requests/savedAnswer';
import type { ActionName } from '../protocol/actions';
import type { BuildConstants } from '../protocol/BuildConstants';
import type { ActionFailedError, ActionFailedEvent } from '../protocol/events';
import type { Data, Draft } from '../resources/Data';
import type { Publication } from '../resources/eventsOf';
import { resourceHandlers, type ResourceHandler } from '../resources/resourceHandlers';
import type { State } from '../resources/State';
import type { Send } from '../server/createRestClient';
import type { ActionHandlers, AnyAction, AnyHandler } from './ActionHandler';
import { listIdsOf, type WaitingAction } from './ActionQueue';
import type { EntryIntake } from './createEntryIntake';
import { savingOnce, type Ledger, type SaveProgress } from './savingOnce';
import { withoutSecrets } from './withoutSecrets';

/**
 * Passed from `save` to `applyAnswer`, which takes in the entries before it looks at `answer`.
 */
export interface Saved {
  answer: unknown;
  changedEntries: SavedEntry[];
}

interface Surroundings {
  handlers: ActionHandlers;
  build: BuildConstants;
  state: State;
  takeInEntries: EntryIntake;
  getSparkId(): string | undefined;
  publish(publication: Publication): void;
}

/**
 * The cast adds `undefined`, so that callers must reckon with a resource that has no handler.
 */
export const resourceHandlerOf = (handler: AnyHandler) =>
  resourceHandlers[handler.resource] as ResourceHandler<object> | undefined;

/**
 * `listName` is missing if the list is not shown or its number has become another's, `text` if the
 * handler offers none or fails while wording it.
 */
export interface FailureWords {
  listName?: string;
  text?: Pick<ActionFailedError, 'translateId' | 'translateValues'>;
}

/** Also for what exists, the server answers "not found" to whoever may not see it. */
export const isWantOfRight = (error: unknown) =>
  isError(error, 'FORBIDDEN', 'MISSING_PERMISSIONS', 'NOT_FOUND', 'LIST_IS_DEPRECATED');

/** Sends uuids in the place of those numbers. The server refuses them if the lists are gone. */
const namingLists =
  (send: Send, uuids: Record<number, string>): Send =>
  (name, input) => {
    // With `uuids` of `{ 7: 'u' }`, a parameter `listAllId: 7` is sent as 'u', while 8 stays 8.
    // The pattern looks at the end of the key and ignores case; what the input holds beside
    // `params` goes out unchanged.
    const params = mapValues(input?.params ?? {}, (value, key) =>
      /ListAllId$/i.test(key) ? (uuids[value as number] ?? value) : value,
    );
    return send(name, { ...input, params });
  };

/** Whether a list's number, as a waiting action knows it, has become another's. */
const namesOtherList = (data: Data, { listUuids = {} }: WaitingAction) =>
  Object.entries(listUuids).some(([id, uuid]) => (data.lists.get(Number(id))?.uuid ?? uuid) !== uuid);

/** Calls the actions' handlers, and stands in for the members that they leave out. */
export class Saver {
  constructor(private readonly host: Surroundings) {}

  findHandler(name: ActionName): AnyHandler | undefined {
    // Without `hasOwn`, a name such as 'constructor' would find a member inherited from
    // `Object.prototype` instead of no handler.
    return Object.hasOwn(this.host.handlers, name) ? this.host.handlers[name] : undefined;
  }

  handlerOf(name: ActionName): AnyHandler {
    const handler = this.findHandler(name);
    if (!handler) throw new Error(`Unkown action: ${name}`);
    return handler;
  }

  /**
   * False for an unknown action too. A handler with `optimistic` but without
   * `isOptimisticUpdatePossible` counts as possible; the check looks at the shown state, not at a
   * draft.
   */
  canShow(action: AnyAction): boolean {
    const handler = this.findHandler(action.action);
    if (!handler?.optimistic) return false;
    return handler.isOptimisticUpdatePossible?.(this.host.state.shown, action) ?? true;
  }

  /**
   * Does nothing if a list's number has passed to another list, as the change would otherwise
   * appear in the wrong one.
   */
  show(draft: Draft, action: WaitingAction): void {
    if (!namesOtherList(draft, action) && this.canShow(action))
      this.handlerOf(action.action).optimistic?.(draft, action, this.host.build);
  }

  /** What must be known of a waiting action once the server goes on from a backup and all else is let go. */
  beforeRestore(action: WaitingAction): WaitingAction {
    // The uuids come from the server state, so this must run before that state is cleared. Lists
    // that are not known there are left out.
    const { lists } = this.host.state.server;
    const listUuids = Object.fromEntries(
      listIdsOf(action).flatMap(id => (lists.get(id) ? [[id, lists.get(id)!.uuid]] : [])),
    );
    // Uuids noted earlier win over those just read. If `{ 7: 'a' }` was noted before a first
    // restore and list 7 is now 'b', the action still means 'a'.
    return {
      ...action,
      listUuids: { ...listUuids, ...action.listUuids },
      // What its first requests have done may be lost, so it begins anew.
      progress: action.progress?.outcomes.length ? undefined : action.progress,
    };
  }

  /** One try. */
  save(action: WaitingAction, given: Send, ledger: Ledger): Promise<Saved> {
    const { state, build, getSparkId } = this.host;
    const send = action.listUuids ? namingLists(given, action.listUuids) : given;
    return savingOnce(send, ledger, async numbered => {
      const once = () => ({ [entriesOnceHeader]: getSparkId() ?? 'unconnected' });
      const rest = numbered(once);
      const restPreventSockets = numbered(() => ({ ...once(), 'voxnik-spark-id': getSparkId() }));
      const context = { rest, restPreventSockets, data: state.shown, serverData: state.server, build };
      // An unknown action makes `handlerOf` throw inside this async callback, so `savingOnce` gets
      // a rejected promise and not a synchronous error.
      return this.handlerOf(action.action).save(context, action);
    });
  }

  /**
   * The changed entries go into the draft first, so the handler's own `applyAnswer` already finds
   * them there.
   */
  applyAnswer(draft: Draft, action: AnyAction, { answer, changedEntries }: Saved): void {
    const handler = this.handlerOf(action.action);
    this.host.takeInEntries(draft, changedEntries);
    // A handler's own `applyAnswer` replaces the general `set`. Without one, an answer of null or
    // undefined leaves the resource as it is, whereas `false`, 0 or an empty string would still be
    // set.
    if (handler.applyAnswer) handler.applyAnswer(draft, answer, action, this.host.publish);
    else if (answer != null) resourceHandlerOf(handler)?.set?.(draft, action.identifiers, answer as never);
  }

  /** What a refusal names, as it is shown now. */
  wordsFor(action: WaitingAction, error: ErrorRecord = VoxnikErrorCodes.UNKNOWN_ERROR): FailureWords {
    const { shown } = this.host.state;
    // The action's first list gives the name. If its number now belongs to another list, no name
    // is better than the wrong one.
    const list = namesOtherList(shown, action) ? undefined : shown.lists.get(listIdsOf(action)[0] ?? 0);
    const words = { listName: list?.name };
    try {
      const text = this.findHandler(action.action)?.getErrorMessage?.(shown, action, error);
      const values = text?.translateValues;
      // Fills the name in only where the handler offers the key `name` but found no value for it.
      if (values && 'name' in values) values.name ??= action.recordName;
      return { ...words, text };
    } catch {
      // What the text wanted to name is gone; the general one will do.
      return words;
    }
  }

  /** Whether the request has left, and nothing tells what became of it. */
  hasLostAnswer({ action }: AnyAction, failure: unknown, progress: SaveProgress | undefined): boolean {
    // A `code` that is a string marks an answer from the server. A `DOMException` carries a number
    // there, so an aborted request counts as unanswered.
    const wasAnswered = typeof (failure as ErrorRecord | null)?.code === 'string';
    return Boolean(this.findHandler(action)?.changesManyEntries && progress?.pending) && !wasAnswered;
  }

  question(
    action: WaitingAction,
    failure: unknown,
    {
      actionIsAvailableOffline,
      isOutcomeUnknown,
    }: Pick<ActionFailedEvent, 'actionIsAvailableOffline' | 'isOutcomeUnknown'>,
  ): ActionFailedEvent {
    const { UNKNOWN_ERROR } = VoxnikErrorCodes;
    const hasCode = typeof (failure as ErrorRecord | null)?.code === 'string';
    // A failure without a string code is replaced as a whole: the event then carries
    // `UNKNOWN_ERROR`, not the failure's own message.
    const error = (hasCode ? failure : UNKNOWN_ERROR) as ErrorRecord & { message?: string };
    const getErrorMessage = this.findHandler(action.action)?.getErrorMessage;
    const now = this.wordsFor(action, error);
    // These two are told in words of their own.
    const isSpecial = isError(error, 'RESOURCE_ALREADY_EXISTS', 'LIST_ELEMENT_DESCRIPTION_TOO_LONG');
    // Words kept with the action go before those found now, because the state may no longer hold
    // what they name. For the list's name below it is the other way round: the present name wins,
    // and the kept one steps in if there is none.
    const { text } = (!isSpecial && action.words) || now;
    const listName = now.listName ?? action.words?.listName;
    // `isListLost` is true if the name had to come from the kept words: kept 'Trip' and nothing
    // now gives true, 'Trip' in both gives false, and so does no name at all.
    return {
      name: 'actionFailed',
      action: withoutSecrets(action),
      actionIsAvailableOffline,
      ...(isOutcomeUnknown && { isOutcomeUnknown }),
      ...(isWantOfRight(error) && { listName, isListLost: listName !== now.listName }),
      error: {
        ...text,
        ...(!getErrorMessage && { message: UNKNOWN_ERROR.description }),
        translateId: text?.translateId ?? 'TABLE_VIEW.ERRORS.UNKNOWN_ERROR',
        code: error.code,
        serverSideErrorMessage: error.message ?? error.description,
        serverSideError: serializeError(error),
        ...(action.listUuids && { isAfterRestore: true }),
      },
    };
  }
}
