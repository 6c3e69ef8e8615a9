import { isEqual } from 'es-toolkit';
import { h } from 'preact';
import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import { eventBus } from '@/shared/eventBus';
import type { User } from '@/shared/records/user';
import { listen } from '@/shell/dom/listen';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { Stayed } from '@/shell/Stayed';
import { closeDialogsForRouteChange } from '@/ui/dialogs/openDialogContainers';
import { runBlocks } from '../runBlocks';
import { addressPrefix, createAddressBar } from './createAddressBar';
import { lineOf, routeAddresses } from './routeAddresses';
import type { StateName } from './routeTable';
import type {
  Arrival,
  Destination,
  GoOptions,
  HrefOptions,
  Redirect,
  Route,
  RouteParams,
  Screen,
  State,
} from './State';
import { ViewSlot, type ShownView } from './ViewSlot';

/** Runs before every route: says who is there, or leads elsewhere. */
export type SharedResolves = (route: Route) => Promise<{ user: User | null } | Redirect>;

export interface RouteChange extends GoOptions {
  from: Route;
  to: Destination;
  /** By a link or the browser's history, so that the address changes before the screen. */
  cameByAddress?: boolean;
  /** The address of that link. */
  link?: string;
  /** The states that have sent it on, in their order. */
  redirectedFrom: StateName[];
}

/** It may ask the person first. Should it fail, the screen stays as well. */
export type Guard = (change: RouteChange) => 'stay' | undefined | Promise<'stay' | undefined>;

interface Entered extends Screen {
  key: string;
  scope: Scope;
  route$: ObservableValue<Route>;
  childView$: ObservableValue<ShownView>;
}

const MOST_REDIRECTS = 20;

const overtaken = () => new Error('Another change of route has taken its place.');
const noRouteTo = (name: string) => new Error(`No route leads to "${name}" with these parameters.`);

function fill(slot$: ObservableValue<ShownView>, shown: ShownView) {
  if (shown?.key !== slot$.getValue()?.key) slot$.setValue(shown);
}

/** Named, nested states with addresses. A change of route either happens whole, or leaves everything as it was. */
export function createRouter(scope: Scope, states: Record<string, State>, sharedResolves: SharedResolves) {
  const { routeTo, routeAt, addressOf, countRetained } = routeAddresses(states);
  const addressBar = createAddressBar();
  const route$ = new ObservableValue<Route>({ name: '', params: {} });
  const view$ = new ObservableValue<ShownView>(undefined);
  const failures = ChangeCallbackMixin<{ error: unknown; change: RouteChange }>();
  const guards = new Set<Guard>();
  const delays = new Set<(change: RouteChange) => Promise<unknown> | undefined>();
  /** The same as `route$`, for reading in markup without following it. */
  let current = route$.getValue();
  /** Parents first. */
  let entered: Entered[] = [];
  let lastKey = 0;
  let isReturn = false;
  /** The newest change, until it has ended. */
  let running: { change: RouteChange; ended?: Promise<void> } | undefined;

  const retainedBy = ({ from, to, reload }: RouteChange) => (reload ? 0 : countRetained(from, to));

  /** False when only parameters change that leave every state as it is, such as a list's name. */
  const changesScreen = (change: RouteChange) =>
    change.from.name !== change.to.name || retainedBy(change) < lineOf(change.to.name).length;

  const reachableRoute = (name: string, params?: RouteParams) =>
    states[name]?.abstract ? undefined : routeTo(name, params, current);

  async function isHeldBack(change: RouteChange) {
    try {
      for (const guard of guards) if ((await guard(change)) === 'stay') return true;
      return false;
    } catch (error) {
      console.error(error);
      return true;
    }
  }

  /** Ends early when another change has taken this one's place. */
  async function resolve(change: RouteChange, isNewest: () => boolean) {
    const screens: Omit<Entered, 'scope'>[] = [];
    await Promise.all([...delays].map(async delay => changesScreen(change) && delay(change)));
    if (!isNewest()) return screens;
    if (changesScreen(change)) closeDialogsForRouteChange();
    const shared = await sharedResolves(change.to);
    if ('redirectTo' in shared) return shared;
    if (!states[change.to.name]!.resolve) return { redirectTo: 'index' as const };

    const retained = entered.slice(0, retainedBy(change));
    for (const name of lineOf(change.to.name).slice(retained.length)) {
      if (!isNewest()) break;
      const own = {
        route$: new ObservableValue<Route>(change.to),
        childView$: new ObservableValue<ShownView>(undefined),
      };
      const inherited: object = Object.assign({}, ...[...retained, ...screens].map(parent => parent.forChildren));
      const childView = h(ViewSlot, { view$: own.childView$ });
      const arrival: Arrival = { ...change.to, ...shared, route$: own.route$, inherited, childView };
      const outcome = (await states[name]!.resolve?.(arrival as Arrival<never>)) ?? {};
      if ('redirectTo' in outcome) return outcome;
      screens.push({ ...outcome, ...own, key: `${++lastKey} ${name}` });
    }
    return screens;
  }

  function commit(change: RouteChange, screens: Omit<Entered, 'scope'>[]) {
    const retained = entered.slice(0, retainedBy(change));
    const left = entered.slice(retained.length).reverse();
    const fresh = screens.map(screen => ({ ...screen, scope: scope.child() }));
    entered = [...retained, ...fresh];
    if (changesScreen(change)) isReturn = !!change.reload || (!!change.cameByAddress && !change.link);

    route$.setValue((current = change.to));
    for (const state of left) state.scope.destroy();
    let inner: ShownView;
    for (const { key, view, childView$ } of entered.toReversed()) {
      fill(childView$, inner);
      if (view !== undefined) inner = { key, view };
    }
    fill(view$, inner);
    runBlocks(fresh.map(state => () => state.onEnter?.(state.scope)));
    for (const state of retained) state.route$.setValue(change.to);
    if (changesScreen(change)) eventBus.emit('voxnik-route-changed');
  }

  async function travel(trip: { change: RouteChange }): Promise<void> {
    const { change } = trip;
    const { to, redirectedFrom, cameByAddress } = change;
    const isNewest = () => running === trip && !scope.isDestroyed;
    const isThere = !change.reload && isEqual(to, current);
    if (redirectedFrom.length === 0) {
      if (guards.size > 0 && changesScreen(change) && (await isHeldBack(change))) {
        if (isNewest()) await addressBar.undo();
        throw isNewest() ? new Stayed() : overtaken();
      }
      if (isNewest()) addressBar.accept();
      if (isNewest() && change.link) addressBar.show(change.link, false);
    }
    const outcome = isThere ? [] : await resolve(change, isNewest);
    if (!isNewest()) throw overtaken();

    if ('redirectTo' in outcome) {
      if (redirectedFrom.length === MOST_REDIRECTS) throw new Error(`"${to.name}" leads round in a circle.`);
      const next = reachableRoute(outcome.redirectTo, outcome.params);
      if (!next) throw noRouteTo(outcome.redirectTo);
      trip.change = { ...change, to: next, redirectedFrom: [...redirectedFrom, to.name] };
      return travel(trip);
    }
    if (!cameByAddress || redirectedFrom.length > 0)
      addressBar.show(addressOf(to), isThere || !!cameByAddress || change.location === 'replace');
    if (!isThere) commit(change, outcome);
  }

  function begin(to: Destination, options: GoOptions & Pick<RouteChange, 'cameByAddress' | 'link'>): Promise<void> {
    if (running?.ended && !options.reload && running.change.from === current && isEqual(to, running.change.to))
      return running.ended;
    const trip: typeof running = (running = { change: { ...options, from: current, to, redirectedFrom: [] } });
    trip.ended = travel(trip)
      .catch((error: unknown) => {
        if (running === trip && !scope.isDestroyed && !(error instanceof Stayed)) {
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
    const route = routeAt(addressBar.read(), current);
    void (route ? begin(route, { cameByAddress: true }) : begin(routeAt('/')!, { location: 'replace' }));
  }

  return {
    /** Set after every change of route, also of a parameter alone. */
    route$: route$.readOnly(),
    view$: view$.readOnly(),
    /** A route that was redirected, or overtaken by another, has not failed. */
    onFailure: failures.onChange,

    /** Is asked before the screen changes. After "stay", screen, address and history are as they were. */
    guard(guard: Guard): () => void {
      guards.add(guard);
      return () => void guards.delete(guard);
    },

    /** From now on the screen stays, and no guard is asked. */
    lock(): void {
      guards.clear();
      guards.add(() => 'stay');
    },

    /** A change of screen that the guards have let pass waits for what `delay` returns. */
    beforeScreenChange(delay: (change: RouteChange) => Promise<unknown> | undefined): () => void {
      delays.add(delay);
      return () => void delays.delete(delay);
    },

    /** Whether the last change of screen came by Back, Forward or `reload`: the person expects it as they left it. */
    isReturn: () => isReturn,
    stateName: () => route$.getValue().name,
    params: () => route$.getValue().params,
    /** Whether the name alone, without parameters, leads to a screen. */
    has: (name: string): name is StateName => !!reachableRoute(name) && !!states[name]!.resolve,

    /** Empty when a parameter is missing that the address needs. */
    href(name: StateName, params?: RouteParams, { inherit = true }: HrefOptions = {}): string {
      const route = routeTo(name, params, inherit ? current : undefined);
      return route ? addressPrefix + addressOf(route) : '';
    },

    /** Is rejected when the route fails, is held back or is overtaken. That has been dealt with: nobody need catch it. */
    go(name: StateName, params?: RouteParams, options: GoOptions = {}): Promise<unknown> {
      const route = reachableRoute(name, params);
      if (route) return begin(route, options);
      const refusal = Promise.reject(noRouteTo(name));
      refusal.catch(console.error);
      return refusal;
    },

    isChanging: (): boolean => running !== undefined,

    /** Resolves once no change of route is under way, which a screen's own `go` would call off. */
    async settled(): Promise<void> {
      while (running) await running.ended?.catch(() => {});
    },

    /** Resolves and enters the current states anew. */
    reload: (): Promise<unknown> => begin(current as Destination, { reload: true }),

    /** Goes to an address inside the app, such as `href` gives. */
    goToUrl(address: string): void {
      const link = address.replace(/^#/, '');
      const route = routeAt(link, current);
      void (route ? begin(route, { cameByAddress: true, link }) : begin(routeAt('/')!, {}));
    },

    /** Adds a step for a route that could not be entered, so that a reload tries it again. */
    showAddressOf: (route: Destination) => addressBar.show(addressOf(route), false),

    /** Opens what the address names, unless that is on show. After a failure it names the screen that did not open. */
    followAddress,

    start(): void {
      scope.add(listen(window, 'popstate', () => addressBar.noteStep() && followAddress()));
      followAddress();
    },
  };
}

export type Router = ReturnType<typeof createRouter>;
