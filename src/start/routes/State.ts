import type { RawParams, StateDeclaration } from '@uirouter/core';
import type { ComponentChildren } from 'preact';
import type { User } from '@/shared/records/user';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';

export interface Route {
  name: string;
  params: RawParams;
}

/** The route that is about to be entered. */
export interface Arrival extends Route {
  /** Null for a guest. */
  user: User | null;
  /** Follows the address for as long as the state stays entered. */
  route$: ReadOnlyObservableValue<Route>;
}

export interface Screen {
  /** Fills the page's main slot. Without one, the parent state's view stays. */
  view?: ComponentChildren;
  /** The scope ends when the state is left. */
  onEnter?(scope: Scope): void;
}

export interface Redirect {
  redirectTo: string;
  params?: RawParams;
}

/** Fetches what a state needs. The former screen stays, untouched, until every resolve of a route has succeeded. */
export type Resolve = (arrival: Arrival) => Screen | Redirect | Promise<Screen | Redirect>;

export interface State extends Pick<StateDeclaration, 'params' | 'abstract'> {
  url: string;
  /** A state without one has no screen in this build. */
  resolve?: Resolve;
}

/** Thrown by the resolve of a state whose screen this build does not have. */
export class MissingScreen extends Error {}
