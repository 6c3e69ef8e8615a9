import type { PostMessageAndAwaitResponse } from '../ports/connectToHost';
import type { PublishedResource } from '../protocol/events';
import type { LoadAnswer, LoadedResource, LoadFunction, LoadIdentifiers, LoadParams } from '../protocol/loads';
import { identifiersKey } from './identifiersKey';

/** A short-time entry shares a request while it runs; a long-time entry keeps its answer until the resource changes. */
type CacheTime = 'short' | 'long';

const cacheTimes: { [R in LoadedResource]?: { [F in LoadFunction<R>]?: CacheTime } } = {
  ACCESSES: { load: 'long' },
  CURRENT_USER: { load: 'long' },
  ACCESS_TOKEN: { load: 'long' },
  ACCESSES_PER_ORGANIZATION: { load: 'long' },
  ACCESSES_PER_WORKSPACE: { load: 'long' },
  ACCESSES_PER_LIST: { load: 'long' },
  LIST: { load: 'long', loadStatistics: 'short' },
  ELEMENTCATEGORIES: { load: 'long' },
  LIST_ELEMENTS: { load: 'long' },
  VIEWS: { load: 'long' },
  LIST_FILTERS: { load: 'long', loadById: 'long' },
  USERS: { load: 'short', search: 'short' },
  GROUPS: { load: 'short' },
  GROUP: { load: 'short' },
  LIST_ELEMENT: { load: 'short' },
  LIST_ENTRY: { load: 'short' },
  LIST_FILTER: { load: 'short' },
  RECURRENCE_RULE: { load: 'short' },
};

/** Resources whose changes are published under another name. A list that moves is a change of its workspace. */
const publishedWithin: { [R in PublishedResource]?: LoadedResource } = {
  WORKSPACE: 'LIST',
  USER: 'USERS',
  GROUPS: 'GROUP',
  LIST_ELEMENTS: 'LIST_ELEMENT',
  LIST_ENTRIES: 'LIST_ENTRY',
  LIST_FILTERS: 'LIST_FILTER',
  RECURRENCE_RULES: 'RECURRENCE_RULE',
};

export type Loader<R extends LoadedResource, F extends LoadFunction<R>> = (
  params: LoadParams<R, F>,
) => Promise<LoadAnswer<R, F>>;

/** The reads of one page, with their caches. Callers of a cached load share its records and must not change them. */
export class Loading {
  readonly #request: PostMessageAndAwaitResponse;
  readonly #caches = new Map<string, Map<string, Promise<unknown>>>();

  constructor(request: PostMessageAndAwaitResponse) {
    this.#request = request;
  }

  /** The named functions of a resource, bound to these identifiers. */
  loaders<R extends LoadedResource, const F extends LoadFunction<R>>(
    resource: R,
    identifiers: LoadIdentifiers<R, F> & object,
    ...names: F[]
  ) {
    const bound = names.map(name => [name, (params: unknown) => this.#load(resource, name, identifiers, params)]);
    return Object.fromEntries(bound) as { [Name in F]: Loader<R, Name> };
  }

  /** Loads that are still running are forgotten too: they may have been answered before the change. */
  forget(changed: PublishedResource): void {
    this.#caches.delete(changed);
    this.#caches.delete(publishedWithin[changed] ?? changed);
  }

  forgetAll(): void {
    this.#caches.clear();
  }

  #load(resource: LoadedResource, name: string, identifiers: object, params: unknown): Promise<unknown> {
    const ask = () => this.#request({ type: 'loadRequest', resource, function: name, identifiers, params });
    const time = (cacheTimes[resource] as Record<string, CacheTime> | undefined)?.[name];
    if (!time) return ask();

    // Forgetting replaces a resource's whole table, so an old load that ends late can never remove a newer one.
    const cache = this.#caches.get(resource) ?? new Map<string, Promise<unknown>>();
    this.#caches.set(resource, cache);
    const key = name + identifiersKey(identifiers) + JSON.stringify(params);
    let answer = cache.get(key);
    if (!answer) {
      answer = ask();
      cache.set(key, answer);
      const remove = () => cache.delete(key);
      answer.then(time === 'short' ? remove : undefined, remove);
    }
    return answer;
  }
}
