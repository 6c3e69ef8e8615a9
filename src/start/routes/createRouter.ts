import { isEqual } from 'es-toolkit';
import type { ComponentChildren } from 'preact';
import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import { eventBus } from '@/shared/eventBus';
import type { User } from '@/shared/records/user';
import { globals } from '@/shell/globals';
import { listen } from '@/shell/dom/listen';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { closeDialogsForRouteChange } from '@/ui/dialogs/openDialogContainers';
import { runBlocks } from '../runBlocks';
import { screens as knownScreens } from '../screens';
import { lineOf, routeAddresses } from './routeAddresses';
import {
  MissingScreen,
  type Arrival,
  type GoOptions,
  type HrefOptions,
  type Redirect,
  type Route,
  type RouteParams,
  type Screen,
  type State,
} from './State';

/** Runs before every route: says who is there, or leads elsewhere. */
export type SharedResolves = (route: Route) => Promise<{ user: User | null } | Redirect>;

export interface RouteChange extends GoOptions {
  from: Route;
  to: Route;
  /** By a link or the browser's history, so that the address has changed already. */
  cameByAddress?: boolean;
  /** The states that have sent it on, in their order. */
  redirectedFrom: string[];
}

interface Entered extends Screen {
  key: string;
  scope: Scope;
  route$: ObservableValue<Route>;
}

const MOST_REDIRECTS = 20;

const noRouteTo = (name: string) => new Error(`No route leads to "${name}" with these parameters.`);

/** The phone shell opens the page as a file, and so keeps its addresses behind "#". */
const prefix = globals.isMobileApp ? '#' : '';
const shownAddress = () => (prefix ? location.hash.slice(1) : location.href.slice(location.origin.length));

function showAddress(address: string, replaces: boolean) {
  if (address !== shownAddress()) history[replaces ? 'replaceState' : 'pushState'](null, '', prefix + address);
}

async function resolveState({ resolve }: State, arrival: Arrival, change: RouteChange): Promise<Screen | Redirect> {
  try {
    if (!resolve) throw new MissingScreen(arrival.name);
    return await resolve(arrival);
  } catch (error) {
    if (!(error instanceof MissingScreen)) throw error;
    if (import.meta.env.DEV) return { view: `${error.message}: not here yet` };
    return [arrival.name, change.redirectedFrom.at(-1)].includes('index') ? {} : { redirectTo: 'index' };
  }
}

/** Named, nested states with addresses. A change of route either happens whole, or leaves everything as it was. */
export function createRouter(scope: Scope, states: Record<string, State>, sharedResolves: SharedResolves) {
  const { routeTo, routeAt, addressOf, countRetained } = routeAddresses(states);
  const route$ = new ObservableValue<Route>({ name: '', params: {} });
  const view$ = new ObservableValue<{ key: string; view: ComponentChildren } | undefined>(undefined);
  const failures = ChangeCallbackMixin<{ error: unknown; change: RouteChange }>();
  const guards = new Set<(change: RouteChange) => Promise<unknown> | undefined>();
  /** The same as `route$`, for reading in markup without following it. */
  let current = route$.getValue();
  /** Parents first. */
  let entered: Entered[] = [];
  let lastKey = 0;
  /** The newest change, until it has ended. */
  let running: { change: RouteChange; ended?: Promise<void> } | undefined;

  const retainedBy = ({ from, to, reload }: RouteChange) => (reload ? 0 : countRetained(from, to));

  /** False when only parameters change that leave every state as it is, such as a list's name. */
  const changesScreen = (change: RouteChange) =>
    change.from.name !== change.to.name || retainedBy(change) < lineOf(change.to.name).length;

  const reachableRoute = (name: string, params?: RouteParams) =>
    states[name]?.abstract ? undefined : routeTo(name, params, current);

  /** Ends early when another change has taken this one's place. */
  async function resolve(change: RouteChange, isNewest: () => boolean) {
    const screens: Omit<Entered, 'scope'>[] = [];
    await Promise.all([...guards].map(async guard => changesScreen(change) && guard(change)));
    if (!isNewest()) return screens;
    if (changesScreen(change)) closeDialogsForRouteChange();
    const shared = await sharedResolves(change.to);
    if ('redirectTo' in shared) return shared;

    for (const name of lineOf(change.to.name).slice(retainedBy(change))) {
      if (!isNewest()) break;
      const own$ = new ObservableValue(change.to);
      const outcome = await resolveState(states[name]!, { ...change.to, ...shared, route$: own$ }, change);
      if ('redirectTo' in outcome) return outcome;
      screens.push({ ...outcome, key: `${++lastKey} ${name}`, route$: own$ });
    }
    return screens;
  }

  function commit(change: RouteChange, screens: Omit<Entered, 'scope'>[]) {
    const retained = entered.slice(0, retainedBy(change));
    const left = entered.slice(retained.length).reverse();
    const fresh = screens.map(screen => ({ ...screen, scope: scope.child() }));
    entered = [...retained, ...fresh];

    route$.setValue((current = change.to));
    for (const state of left) state.scope.destroy();
    const { key, view } = entered.findLast(state => state.view !== undefined) ?? {};
    if (key !== view$.getValue()?.key) view$.setValue(key ? { key, view } : undefined);
    runBlocks(fresh.map(state => () => state.onEnter?.(state.scope)));
    for (const state of retained) state.route$.setValue(change.to);
    if (changesScreen(change)) eventBus.emit('voxnik-route-changed');
  }

  async function travel(trip: { change: RouteChange }): Promise<void> {
    const { change } = trip;
    const { to, redirectedFrom, cameByAddress } = change;
    const isNewest = () => running === trip && !scope.isDestroyed;
    const isThere = !change.reload && isEqual(to, current);
    const outcome = isThere ? [] : await resolve(change, isNewest);
    if (!isNewest()) throw new Error('Another change of route has taken its place.');

    if ('redirectTo' in outcome) {
      if (redirectedFrom.length === MOST_REDIRECTS) throw new Error(`"${to.name}" leads round in a circle.`);
      const next = reachableRoute(outcome.redirectTo, outcome.params);
      if (!next) throw noRouteTo(outcome.redirectTo);
      trip.change = { ...change, to: next, redirectedFrom: [...redirectedFrom, to.name] };
      return travel(trip);
    }
    if (!cameByAddress || redirectedFrom.length > 0)
      showAddress(addressOf(to), isThere || !!cameByAddress || change.location === 'replace');
    if (!isThere) commit(change, outcome);
  }

  function begin(to: Route, options: GoOptions & { cameByAddress?: boolean }): Promise<void> {
    if (running?.ended && !options.reload && running.change.from === current && isEqual(to, running.change.to))
      return running.ended;
    const trip: typeof running = (running = { change: { ...options, from: current, to, redirectedFrom: [] } });
    trip.ended = travel(trip)
      .catch((error: unknown) => {
        if (running === trip && !scope.isDestroyed) {
          running = undefined;
          failures.triggerChange({ error, change: trip.change });
        }
        throw error;
      })
      .finally(() => running === trip && (running = undefined));
    trip.ended.catch(() => {});
    return trip.ended;
  }

  function followAddress() {
    const route = routeAt(shownAddress(), current);
    if (!route) showAddress('/', true);
    void begin(route ?? routeAt('/')!, { cameByAddress: true });
  }

  return {
    /** Set after every change of route, also of a parameter alone. */
    route$: route$.readOnly(),
    view$: view$.readOnly(),
    /** A route that was redirected, or overtaken by another, has not failed. */
    onFailure: failures.onChange,

    /** A change of screen waits for what the guard returns. */
    beforeScreenChange(guard: (change: RouteChange) => Promise<unknown> | undefined): () => void {
      guards.add(guard);
      return () => void guards.delete(guard);
    },

    stateName: () => route$.getValue().name,
    params: () => route$.getValue().params,
    /** Whether the name alone, without parameters, leads to a screen. */
    has: (name: string) => !!reachableRoute(name) && !!states[name]!.resolve,
    /** False for a state that would only lead home, since this build has nothing to show there. */
    hasScreen: (name: keyof typeof knownScreens): boolean => name in knownScreens,

    /** Empty where `go` would fail for want of a parameter. */
    href(name: string, params?: RouteParams, { inherit = true }: HrefOptions = {}): string {
      const route = routeTo(name, params, inherit ? current : undefined);
      return route ? prefix + addressOf(route) : '';
    },

    /** Is rejected when the route fails or another takes its place. That has been dealt with: nobody need catch it. */
    go(name: string, params?: RouteParams, options: GoOptions = {}): Promise<unknown> {
      const route = reachableRoute(name, params);
      if (route) return begin(route, options);
      const refusal = Promise.reject(noRouteTo(name));
      refusal.catch(console.error);
      return refusal;
    },

    /** Resolves once no change of route is under way, which a screen's own `go` would call off. */
    async settled(): Promise<void> {
      while (running) await running.ended?.catch(() => {});
    },

    /** Resolves and enters the current states anew. */
    reload: (): Promise<unknown> => begin(current, { reload: true }),

    /** Goes to an address inside the app, such as `href` gives. */
    goToUrl(address: string): void {
      showAddress(address.replace(/^#/, ''), false);
      followAddress();
    },

    start(): void {
      scope.add(listen(window, 'popstate', followAddress));
      followAddress();
    },
  };
}

export type Router = ReturnType<typeof createRouter>;
