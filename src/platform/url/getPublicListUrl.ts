import { normalizeStringForLink } from '@/shared/text/normalizeStringForLink';
import { convertToPublicHref } from './hosts';
import { getAbsolutePath } from './serverUrls';

type DockSettings = Record<string, { dockMode?: string | null; sortOrder?: number; isOpen?: boolean } | undefined>;

export const getKeysForDockableDialogsInPublicUrl = () => [
  'filters',
  'listViews',
  'mindmapUnconnectedEntries',
  'calendarUndatedEntries',
  'hierarchyUnconnectedEntries',
  'workspaceLists',
  'wikiNavigation',
];

/** The open panels of the two inner docks that a published list can show, in their order. */
export function reduceToRelevantDockingForPublicListUrl(dockSettings: DockSettings = {}) {
  const keysIn = (dockMode: string) =>
    Object.entries(dockSettings)
      .filter(
        ([key, dock]) =>
          dock?.isOpen && dock.dockMode === dockMode && getKeysForDockableDialogsInPublicUrl().includes(key),
      )
      .sort(([, a], [, b]) => (a?.sortOrder ?? 0) - (b?.sortOrder ?? 0))
      .map(([key]) => key);
  return { dockLeft: keysIn('innerLeft'), dockRight: keysIn('innerRight') };
}

interface PublicList {
  listShortId: string;
  listName?: string;
  viewShortId?: string | null;
  /** The parts of the list page to hide. */
  hide?: readonly string[];
  dockSettings?: DockSettings;
}

export function getPublicListUrl({ listShortId, listName, viewShortId, hide, dockSettings }: PublicList): string {
  const path = ['c', listShortId, normalizeStringForLink(listName ?? '')].filter(Boolean).join('/');
  const query = Object.entries({ v: viewShortId, hide, ...reduceToRelevantDockingForPublicListUrl(dockSettings) })
    .filter(([, value]) => value?.length)
    .map(([key, value]) => `${key}=${value}`)
    .join('&');
  return convertToPublicHref(getAbsolutePath(path)) + (query && `?${query}`);
}
