import type { ComponentChildren } from 'preact';
import type { User } from '@/shared/records/user';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import type { StateName } from './routeTable';

/** Parameters from the address are texts, and "#" is its fragment. The others are whatever the caller passes. */
// oxlint-disable-next-line typescript/no-explicit-any -- each state knows its own
export type RouteParams = Record<string, any>;

export interface ParamRule {
  /** The default. A parameter in the path of the address can only be left out if it has one. */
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

/** Before the first route has been entered, the name is empty. */
export interface Route {
  name: StateName | '';
  params: RouteParams;
}

export interface Destination extends Route {
  name: StateName;
}

/** The route that is about to be entered. */
export interface Arrival<Inherited = unknown> extends Destination {
  /** Null for a guest. */
  user: User | null;
  /** Follows the address for as long as the state stays entered. */
  route$: ReadOnlyObservableValue<Route>;
  /** The `forChildren` of all its parents, in one record. */
  inherited: Inherited;
  /** Shows the view of whichever child is entered. A state with a view of its own places it there. */
  childView: ComponentChildren;
}

export interface Screen {
  /** Fills the `childView` of the nearest parent that has a view, or else the page's main slot. */
  view?: ComponentChildren;
  /** What this state has fetched for its children. */
  forChildren?: object;
  /** The scope ends when the state is left. */
  onEnter?(scope: Scope): void;
}

export interface Redirect {
  redirectTo: StateName;
  params?: RouteParams;
}

/** Fetches what a state needs. The former screen stays, untouched, until every resolve of a route has succeeded. */
export type Resolve<Inherited = unknown> = (
  arrival: Arrival<Inherited>,
) => Screen | Redirect | Promise<Screen | Redirect>;

export interface State {
  /** Such as "/fixed/this|that/:parameter?query&keys". */
  url: string;
  params?: Record<string, ParamRule>;
  /** Only its children can be reached. */
  abstract?: boolean;
  /** A state without it redirects to the start page. As a parent, it only contributes its address. */
  resolve?: Resolve<never>;
}
