import {
  hashLocationPlugin,
  pushStateLocationPlugin,
  servicesPlugin,
  UIRouter,
  type BrowserLocationConfig,
  type HrefOptions,
  type RawParams,
  type Transition,
  type TransitionOptions,
} from '@uirouter/core';
import type { ComponentChildren } from 'preact';
import { eventBus } from '@/shared/eventBus';
import type { User } from '@/shared/records/user';
import { globals } from '@/shell/globals';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { closeDialogsForRouteChange } from '@/ui/dialogs/openDialogContainers';
import { runBlocks } from '../runBlocks';
import { screens as knownScreens } from '../screens';
import { MissingScreen, type Arrival, type Redirect, type Route, type Screen, type State } from './State';

/** Runs before every route: says who is there, or leads elsewhere. */
export type SharedResolves = (route: Route) => Promise<{ user: User | null } | Redirect>;

interface Entered extends Screen {
  key: string;
  scope: Scope;
  route$: ObservableValue<Route>;
}

export const targetOf = (transition: Transition): Route => ({
  name: transition.to().name!,
  params: transition.params(),
});

/** False when only parameters change that leave every state as it is, such as a list's name. */
export const changesScreen = (transition: Transition) => transition.entering().length + transition.exiting().length > 0;

/** A reload also leaves and enters the core's nameless root. */
const isOurs = (state: { name?: string }) => !!state.name;

async function resolveState({ resolve }: State, arrival: Arrival, transition: Transition): Promise<Screen | Redirect> {
  try {
    if (!resolve) throw new MissingScreen(arrival.name);
    return await resolve(arrival);
  } catch (error) {
    if (!(error instanceof MissingScreen)) throw error;
    if (import.meta.env.DEV) return { view: `${error.message}: not here yet` };
    const isHome = arrival.name === 'index' || transition.redirectedFrom()?.to().name === 'index';
    return isHome ? {} : { redirectTo: 'index' };
  }
}

/** Named, nested states with addresses. A change of route either happens whole, or leaves everything as it was. */
export function createRouter(scope: Scope, states: Record<string, State>, sharedResolves: SharedResolves) {
  const core = new UIRouter();
  const { stateService, transitionService: transitions, urlService } = core;
  core.plugin(servicesPlugin);
  core.plugin(globals.isMobileApp ? hashLocationPlugin : pushStateLocationPlugin);
  if (!globals.isMobileApp) (core.locationConfig as BrowserLocationConfig).baseHref('/');
  scope.add(() => core.dispose());

  stateService.defaultErrorHandler(() => {});
  // A route that lacks a parameter never starts, so no other hook hears of it.
  transitions.onCreate({}, transition => transition.valid() || console.error(transition.error().toString()));
  for (const [name, { resolve: _, ...declaration }] of Object.entries(states)) {
    core.stateRegistry.register({ name, ...declaration });
  }
  urlService.rules.otherwise('/');

  const route$ = new ObservableValue<Route>({ name: '', params: {} });
  const view$ = new ObservableValue<{ key: string; view: ComponentChildren } | undefined>(undefined);
  const resolved = new WeakMap<Transition, Omit<Entered, 'scope'>[]>();
  /** Parents first. */
  let entered: Entered[] = [];

  transitions.onStart({}, async transition => {
    const follow = ({ redirectTo, params }: Redirect) => stateService.target(redirectTo, params);
    const route = targetOf(transition);
    if (changesScreen(transition)) closeDialogsForRouteChange();

    const shared = await sharedResolves(route);
    if ('redirectTo' in shared) return follow(shared);
    const screens = [];
    for (const { name } of transition.entering().filter(isOurs)) {
      if (!transition.isActive()) return;
      const own$ = new ObservableValue(route);
      const outcome = await resolveState(states[name!]!, { ...route, ...shared, route$: own$ }, transition);
      if ('redirectTo' in outcome) return transition.isActive() ? follow(outcome) : undefined;
      screens.push({ ...outcome, key: `${transition.$id} ${name}`, route$: own$ });
    }
    resolved.set(transition, screens);
  });

  function commit(transition: Transition) {
    const route = targetOf(transition);
    const retained = entered.slice(0, entered.length - transition.exiting().filter(isOurs).length);
    const left = entered.slice(retained.length).reverse();
    const fresh = resolved.get(transition)!.map(screen => ({ ...screen, scope: scope.child() }));
    entered = [...retained, ...fresh];

    route$.setValue(route);
    for (const state of left) state.scope.destroy();
    const { key, view } = entered.findLast(state => state.view !== undefined) ?? {};
    if (key !== view$.getValue()?.key) view$.setValue(key ? { key, view } : undefined);
    runBlocks(fresh.map(state => () => state.onEnter?.(state.scope)));
    for (const state of retained) state.route$.setValue(route);
    if (changesScreen(transition)) eventBus.emit('voxnik-route-changed');
  }
  // Last of all, so that a screen which leads on at once finds the address and the core's own state up to date.
  transitions.onSuccess({}, commit, { priority: -1000 });

  return {
    /** Set after every change of route, also of a parameter alone. */
    route$: route$.readOnly(),
    view$: view$.readOnly(),
    transitions,

    stateName: () => route$.getValue().name,
    params: () => route$.getValue().params,
    /** Whether the name alone, without parameters, leads to a screen. */
    has: (name: string) => !!states[name]?.resolve && !states[name].abstract && !!stateService.href(name),
    /** False for a state that would only lead home, since this build has nothing to show there. */
    hasScreen: (name: keyof typeof knownScreens): boolean => name in knownScreens,
    href: (name: string, params?: RawParams, options?: HrefOptions): string => stateService.href(name, params, options),

    /** Is rejected when the route fails or another takes its place. That has been dealt with: nobody need catch it. */
    go: (name: string, params?: RawParams, options?: TransitionOptions): Promise<unknown> =>
      stateService.go(name, params, options),

    /** Resolves once no change of route is under way, which a screen's own `go` would call off. */
    async settled(): Promise<void> {
      while (core.globals.transition) await core.globals.transition.promise.catch(() => {});
    },

    /** Resolves and enters the current states anew. */
    reload: (): Promise<unknown> => stateService.reload(),

    /** Goes to an address inside the app, such as `href` gives. */
    goToUrl(address: string): void {
      const url = address.replace(/^#/, '');
      if (url === urlService.url()) urlService.sync();
      else urlService.url(url, false);
    },

    start(): void {
      urlService.listen();
      urlService.sync();
    },
  };
}

export type Router = ReturnType<typeof createRouter>;
