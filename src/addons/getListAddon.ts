import { currentApp } from '@/lists/actions/currentApp';
import { serverSetup$ } from '@/platform/serverSetup';
import { listAddons } from '@/shared/constants/addons';
import type { PermissionName } from '@/shared/constants/roles';
import { isTaskList } from '@/shared/entries/getTaskData';
import type { List } from '@/shared/records/list';
import { appConfig } from '@/shell/appConfig';
import { mayInList } from '@/ui/permissions/mayInList';
import { hasSettingsDialog } from './getSettingsDialogForListAddon';

type ListAddonType = (typeof listAddons)[keyof typeof listAddons];

export type ListAddon = ListAddonType & { available: boolean; enabled: boolean };

const { THEMES, TASKS, CALENDAR_SYNC, ICAL_LINK, COLORFUL_ENTRIES, EMAILS, PUBLISH } = listAddons;

/** Those that keep their state elsewhere than in the list's settings. */
const stateOf: Partial<Record<ListAddonType['id'], (list: List) => boolean>> = {
  [TASKS.id]: list => isTaskList({ list, appType: currentApp().type }),
  [THEMES.id]: list => list.backgroundId != null,
  [PUBLISH.id]: list => list.isPublic === true,
};

/** An add-on as it stands for the list right now. */
export function getListAddon(list: List, id: ListAddonType['id']): ListAddon {
  if (!list) throw new Error('VoxnikAddonService.getListAddon: list is required');
  const type = Object.values(listAddons).find(each => each.id === id);
  if (!type) throw new Error('List add-on not supported');
  return { ...type, available: true, enabled: stateOf[id]?.(list) ?? list.settings[type.key] != null };
}

/** In the order of the screen. What the server is not set up for is not offered, but can be switched off. */
const offers = [
  [THEMES, () => appConfig.get('supportsListAddon.themes')],
  [TASKS, () => appConfig.get('supportsListAddon.tasks')],
  [CALENDAR_SYNC, () => appConfig.get('supportsListAddon.calendarSync'), 'calendarProviders'],
  [ICAL_LINK, () => appConfig.get('supportsListAddon.iCalLink')],
  [COLORFUL_ENTRIES, () => appConfig.get('supportsListAddon.colorfulEntries')],
  [EMAILS, () => appConfig.get('supportsListAddon.emailToList'), 'inboundMailDomain'],
  [PUBLISH, () => appConfig.get('supportsListAddon.publish')],
] as const;

/** Called in markup, it follows what the server is set up for. */
const allListAddons = (list: List): ListAddon[] =>
  offers.flatMap(([{ id }, isSupported, needed]) => {
    const addon = getListAddon(list, id);
    const isSetUp = !needed || !!serverSetup$.getValue()[needed]?.length;
    return isSupported() && hasSettingsDialog(addon) && (isSetUp || addon.enabled) ? [addon] : [];
  });

export const mayChangeAddons = (list: List): boolean => mayInList(list, 'updateList');

/** Those whose pages hold more than settings, and the right that this is of use with. */
const uses: Partial<Record<ListAddonType['id'], PermissionName>> = {
  [EMAILS.id]: 'createListEntries',
  [ICAL_LINK.id]: 'getListEntries',
  [CALENDAR_SYNC.id]: 'getListEntries',
  [PUBLISH.id]: 'getListEntries',
};

/** All for those who may switch them on and off, and for others what they can use of those that are on. */
export function getListAddons(list: List): ListAddon[] {
  if (mayChangeAddons(list)) return allListAddons(list);
  const isOfUse = ({ id, enabled }: ListAddon) => enabled && !!uses[id] && mayInList(list, uses[id]);
  return allListAddons(list).filter(isOfUse);
}

export function getEnabledSynchronizationAddonForList(list: List | null | undefined): ListAddon | undefined {
  const addon = list ? getListAddon(list, CALENDAR_SYNC.id) : undefined;
  return addon?.enabled ? addon : undefined;
}
