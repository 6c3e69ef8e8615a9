import { attempt, memoize } from 'es-toolkit';
import type { Destination, ParamRule, Route, RouteParams, State } from './State';

/** A state's name and those of its parents, the outermost first. */
export const lineOf = (name: string): string[] =>
  name ? name.split('.').map((_, depth, parts) => parts.slice(0, depth + 1).join('.')) : [];

const keyOf = (segment: string) => (segment.startsWith(':') ? segment.slice(1) : undefined);
const isGiven = (value: unknown) => value != null && value !== '';

interface Pattern {
  segments: string[];
  query: string[];
}

function patternOf(url: string): Pattern {
  const [path, query] = url.split('?');
  return { segments: path!.split('/').slice(1), query: query?.split('&') ?? [] };
}

/** Turns addresses into routes and back. It knows nothing of the page. */
export function routeAddresses(states: Record<string, State>) {
  const pattern: (name: string) => Pattern = memoize((name: string) => {
    const { url } = states[name]!;
    const own = patternOf(url);
    if (url.startsWith('^') || !name.includes('.')) return own;
    const parent = pattern(lineOf(name).at(-2)!);
    return { segments: [...parent.segments, ...own.segments], query: [...parent.query, ...own.query] };
  });

  /** The parameters that a state itself declares. */
  const ownRules = memoize((name: string) => {
    const { url, params } = states[name]!;
    const { segments, query } = patternOf(url);
    const rules = new Map<string, ParamRule & { place?: 'path' | 'query' }>(Object.entries(params ?? {}));
    for (const key of segments.flatMap(segment => keyOf(segment) ?? []))
      rules.set(key, { ...rules.get(key), place: 'path' });
    for (const key of query) rules.set(key, { ...rules.get(key), place: 'query' });
    return rules;
  });

  const rules = memoize((name: string) => new Map(lineOf(name).flatMap(state => [...ownRules(state)])));

  /** Gives every parameter its value: the given one, else that of a state shared with `from`, else its default. */
  function complete(name: string, given: RouteParams, from?: Route): Destination {
    const shared = from && lineOf(name).findLast(state => `${from.name}.`.startsWith(`${state}.`));
    const params: RouteParams = given['#'] ? { '#': given['#'] } : {};
    for (const [key, { value, inherit = true, place }] of rules(name)) {
      const chosen = key in given ? given[key] : shared && inherit && rules(shared).has(key) ? from.params[key] : null;
      // A link that was cut short still reaches its state, which says what is wrong with it.
      const counts = place === 'path' ? chosen != null : isGiven(chosen);
      params[key] = counts ? (place ? String(chosen) : chosen) : value;
    }
    return { name, params } as Destination;
  }

  /** Nothing for a state that is unknown, or lacks a parameter of its path. */
  function routeTo(name: string, given: RouteParams = {}, from?: Route): Destination | undefined {
    if (!Object.hasOwn(states, name)) return;
    const route = complete(name, given, from);
    const isLacking = (segment: string) => keyOf(segment) && route.params[keyOf(segment)!] === undefined;
    return pattern(name).segments.some(isLacking) ? undefined : route;
  }

  function addressOf({ name, params }: Route): string {
    const { segments, query } = pattern(name);
    const path = segments.map(segment => (keyOf(segment) ? encodeURIComponent(params[keyOf(segment)!]) : segment));
    const pairs = query.filter(key => isGiven(params[key])).map(key => `${key}=${encodeURIComponent(params[key])}`);
    return `/${path.join('/')}${pairs.length ? `?${pairs.join('&')}` : ''}${params['#'] ? `#${params['#']}` : ''}`;
  }

  /** Where several states fit, the one whose fixed words come first. */
  function routeAt(address: string, from?: Route): Destination | undefined {
    const [, path, search, hash] = /^\/?([^?#]*)\??([^#]*)#?(.*)$/s.exec(address)!;
    const [, words] = attempt(() => path!.split('/').map(decodeURIComponent));
    if (!words) return;
    const fits = ({ segments }: Pattern) =>
      segments.length === words.length &&
      segments.every((segment, at) => keyOf(segment) || segment.split('|').includes(words[at]!));
    const rank = (name: string) => pattern(name).segments.reduce((sum, each) => 2 * sum + (keyOf(each) ? 1 : 0), 0);
    const [name] = Object.keys(states)
      .filter(name => !states[name]!.abstract && fits(pattern(name)))
      .sort((a, b) => rank(a) - rank(b));
    if (!name) return path!.endsWith('/') ? routeAt(address.replace(/\/(?=[?#]|$)/, ''), from) : undefined;

    const { segments, query } = pattern(name);
    const values = new URLSearchParams(search);
    const given: RouteParams = { '#': hash, ...Object.fromEntries(query.map(key => [key, values.get(key)])) };
    segments.forEach((segment, at) => keyOf(segment) && (given[keyOf(segment)!] = words[at]));
    return routeTo(name, given, from);
  }

  /** How many states, from the outermost, stay entered on the way from one route to the other. */
  function countRetained(from: Route, to: Route): number {
    const left = lineOf(from.name);
    const stays = (state: string, depth: number) =>
      left[depth] === state &&
      [...ownRules(state)].every(([key, { dynamic }]) => dynamic || from.params[key] === to.params[key]);
    return [...lineOf(to.name).map(stays), false].indexOf(false);
  }

  return { routeTo, routeAt, addressOf, countRetained };
}
