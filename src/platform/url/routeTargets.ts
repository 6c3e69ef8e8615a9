// Names are always passed on, even empty ones. Otherwise the router would keep the name of the list or entry that is
// being left.
import { normalizeStringForLink } from '@/shared/text/normalizeStringForLink';
import { RouterService } from '@/shell/services';
import type { HrefOptions, RouteParams, GoOptions } from '@/start/routes/State';
import type { StateName } from '@/start/routes/routeTable';
import { getAbsolutePath } from './serverUrls';

export interface RouteTarget {
  name: StateName;
  params: RouteParams;
}

/** Whatever is left out is taken from the current address. */
export interface ListTarget {
  listShortId?: string;
  listName?: string;
  viewShortId?: string;
  /** False leaves the open view. */
  includeView?: boolean;
}

export interface EntryTarget extends Omit<ListTarget, 'listName'> {
  entryShortId?: string;
  entryName?: string;
  /** In a personal view, opens the entry inside that view. */
  relativeToCurrentState?: boolean;
}

const carriedParameters = ['hide', 'dockLeft', 'dockRight', 'iframesource'];

const linkName = (name: string | undefined) => normalizeStringForLink(name ?? '') || undefined;

/** Keeps the parameters that say how the page is presented. */
function target(name: StateName, own: RouteParams): RouteTarget {
  const current = RouterService().params();
  const carried = carriedParameters.filter(key => key in current).map(key => [key, current[key]]);
  return { name, params: { v: null, ...Object.fromEntries(carried), ...own } };
}

function getViewState({ listShortId, listName, viewShortId }: ListTarget = {}): RouteTarget {
  const current = RouterService().params();
  listShortId ??= current.listShortId;
  return target('list', {
    v: viewShortId ?? current.v,
    listShortId,
    listName: linkName(listName) ?? (listShortId === current.listShortId ? current.listName : undefined),
  });
}

export function getListState(list: ListTarget = {}): RouteTarget {
  const current = RouterService().params();
  const listShortId = list.listShortId ?? current.listShortId;
  if (list.includeView !== false && listShortId === current.listShortId) return getViewState(list);
  const listName = linkName(list.listName) ?? (listShortId === current.listShortId ? current.listName : undefined);
  return target('list', { listShortId, listName });
}

const getEntryStateName = () => 'list.entry' as const;

function getEntryState(entry: EntryTarget = {}): RouteTarget {
  const current = RouterService().params();
  const stateName = RouterService().stateName();
  const { listShortId = current.listShortId, entryShortId = current.entryShortId } = entry;
  if (entry.relativeToCurrentState && !/^list(\.|$)/.test(stateName))
    return { name: stateName.replace(/(\.entry)?$/, '.entry') as StateName, params: { listShortId, entryShortId } };

  const isCurrentList = listShortId === current.listShortId;
  const v = entry.viewShortId ?? (entry.includeView !== false && isCurrentList ? current.v : undefined);
  const entryName =
    linkName(entry.entryName) ??
    (isCurrentList && entryShortId === current.entryShortId ? current.entryName : undefined);
  return target(getEntryStateName(), { v, listShortId, entryShortId, entryName });
}

export function getAbsolutePathOfState(name: StateName, params?: RouteParams, options?: HrefOptions): string {
  // The phone app keeps its addresses behind "#".
  return getAbsolutePath(RouterService().href(name, params, options).replace(/^#+/, ''));
}

type Going = { options?: GoOptions };
type Linking = { options?: HrefOptions; absolute?: boolean };

const go = ({ name, params }: RouteTarget, { options }: Going) => RouterService().go(name, params, options);

const href = ({ name, params }: RouteTarget, { options, absolute }: Linking) =>
  absolute ? getAbsolutePathOfState(name, params, options) : RouterService().href(name, params, options);

export const goToListState = (list: ListTarget & Going = {}) => go(getListState(list), list);
export const goToViewState = (view: ListTarget & Going = {}) => go(getViewState(view), view);
export const goToEntryState = (entry: EntryTarget & Going = {}) => go(getEntryState(entry), entry);

export const getListHref = (list: ListTarget & Linking = {}) => href(getListState(list), list);
export const getViewHref = (view: ListTarget & Linking = {}) => href(getViewState(view), view);
export const getEntryHref = (entry: EntryTarget & Linking = {}) => href(getEntryState(entry), entry);
