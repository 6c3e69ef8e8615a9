import type { RawParams } from '@uirouter/core';
import { RouterService } from '@/shell/services';
import { getEntryState, type EntryTarget } from './routeTargets';

const [ID, NAME] = ['__entryShortId__', '__entryName__'];
const PLAIN_ID = /^[\w-]+$/;

/** By the parameters of the current route, which every address inherits from. */
const patternsOfRoute = new WeakMap<RawParams, Map<string, string>>();

/**
 * What `getEntryHref` gives relative to the current state, for a whole screen of entries. The router is asked once for
 * each list and its answer filled in: asking it for every entry is a sixth of the script that draws a card.
 */
export function getCardHref(
  entry: Required<Pick<EntryTarget, 'listShortId' | 'entryShortId'>> & Pick<EntryTarget, 'entryName'>,
) {
  const router = RouterService();
  const { name, params } = getEntryState({ ...entry, relativeToCurrentState: true });
  if (!PLAIN_ID.test(entry.entryShortId)) return router.href(name, params);

  const patterns = patternsOfRoute.get(router.params()) ?? new Map<string, string>();
  patternsOfRoute.set(router.params(), patterns);
  const key = `${name} ${entry.listShortId} ${!!params.entryName}`;
  if (!patterns.has(key))
    patterns.set(key, router.href(name, { ...params, entryShortId: ID, ...(params.entryName && { entryName: NAME }) }));
  return patterns.get(key)!.replace(NAME, encodeURIComponent(params.entryName)).replace(ID, entry.entryShortId);
}
