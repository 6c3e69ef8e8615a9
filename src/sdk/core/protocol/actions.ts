import type { IsoTime } from '@/shared/records/base';
import type { AccessActions } from './actions/AccessActions';
import type { AccountActions } from './actions/AccountActions';
import type { EntryActions } from './actions/EntryActions';
import type { ListActions } from './actions/ListActions';
import type { PersonalActions } from './actions/PersonalActions';
import type { None, Resource } from './resources';

/** An instant in a payload. The dispatch turns it into text. */
export type Time = Date | IsoTime;

export interface Action<Identifiers, Payload, Answer> {
  identifiers: Identifiers;
  payload: Payload;
  answer: Answer;
}

export type BareAction<Identifiers, Answer> = Action<Identifiers, None, Answer>;

/** Every write. */
export interface Actions extends AccountActions, EntryActions, ListActions, AccessActions, PersonalActions {}

export type ActionName = keyof Actions;
export type ActionIdentifiers<A extends ActionName> = Actions[A]['identifiers'];
export type ActionPayload<A extends ActionName> = Actions[A]['payload'];
export type ActionAnswer<A extends ActionName> = Actions[A]['answer'];

export type WithIsoTimes<T> = T extends Date ? IsoTime : T extends object ? { [K in keyof T]: WithIsoTimes<T[K]> } : T;

export interface ActionObjectOf<A extends ActionName> {
  action: A;
  identifiers: ActionIdentifiers<A>;
  payload: ActionPayload<A>;
  /** What the person sees the record called, for when somebody else has deleted it meanwhile. */
  recordName?: string;
}

/** What a builder makes and `dispatch` sends. */
export type ActionObject<A extends ActionName = ActionName> = { [Name in A]: ActionObjectOf<Name> }[A];

export interface DispatchRequest<A extends ActionName = ActionName> extends ActionObjectOf<A> {
  /** New for every dispatch. */
  uuid: string;
  /** A refused save is dropped without asking the user. */
  failSilently?: boolean;
}

/** A change that is shown but not yet saved on the server. */
export interface QueuedAction<A extends ActionName = ActionName> extends Omit<DispatchRequest<A>, 'payload'> {
  payload: WithIsoTimes<ActionPayload<A>>;
  timestamp: IsoTime;
  resource: Resource;
}
