import type { ComponentChildren } from 'preact';
import type { User } from '@/shared/records/user';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';

/** Those of the address are texts, and "#" is its fragment; the others are what the caller hands over. */
// oxlint-disable-next-line typescript/no-explicit-any -- each state knows its own
export type RouteParams = Record<string, any>;

export interface ParamRule {
  /** Where none is given. A parameter of the path needs one to be left out. */
  value?: unknown;
  /** Its change changes the address, and leaves the state as it is. */
  dynamic?: boolean;
  /** False: the next route does not take it over from a state that both share. */
  inherit?: boolean;
}

export interface GoOptions {
  /** In place of the current step of the history. */
  location?: 'replace';
  /** Also the states that would stay are resolved and entered anew. */
  reload?: boolean;
}

export interface HrefOptions {
  /** False: no parameter comes from the current route. */
  inherit?: boolean;
}

export interface Route {
  name: string;
  params: RouteParams;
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
  params?: RouteParams;
}

/** Fetches what a state needs. The former screen stays, untouched, until every resolve of a route has succeeded. */
export type Resolve = (arrival: Arrival) => Screen | Redirect | Promise<Screen | Redirect>;

export interface State {
  /** Such as "/fixed/this|that/:parameter?query&keys". */
  url: string;
  params?: Record<string, ParamRule>;
  /** Only its children can be reached. */
  abstract?: boolean;
  /** A state without one has no screen in this build. */
  resolve?: Resolve;
}

/** Thrown by the resolve of a state whose screen this build does not have. */
export class MissingScreen extends Error {}
