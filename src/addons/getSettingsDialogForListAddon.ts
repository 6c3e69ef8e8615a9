import { listAddons } from '@/shared/constants/addons';
import type { List } from '@/shared/records/list';
import { loader } from '@/shell/loader';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import type { ListAddon } from './getListAddon';

export interface ListAddonInput {
  list: List;
  /** The add-on as it was when the dialog was made, which decides between "Enable" and "Save". */
  addon: ListAddon;
}

const ThemesSettingsDialog = lazyDialog(
  loader(() => import('./themes/ThemesSettingsDialog')),
  module => module.ThemesSettingsDialog,
);

const EmailsSettingsDialog = lazyDialog(
  loader(() => import('./emailToList/EmailsSettingsDialog')),
  module => module.EmailsSettingsDialog,
);

const CalendarSyncDialog = lazyDialog(
  loader(() => import('./calendarSync/CalendarSyncDialog')),
  module => module.CalendarSyncDialog,
);

const TasksSettingsDialog = lazyDialog(
  loader(() => import('./tasks/TasksSettingsDialog')),
  module => module.TasksSettingsDialog,
);

const ICalLinkSettingsDialog = lazyDialog(
  loader(() => import('./iCalLink/ICalLinkSettingsDialog')),
  module => module.ICalLinkSettingsDialog,
);

const ColorfulEntriesSettingsDialog = lazyDialog(
  loader(() => import('./colorfulEntries/ColorfulEntriesSettingsDialog')),
  module => module.ColorfulEntriesSettingsDialog,
);

const PublishListDialog = lazyDialog(
  loader(() => import('./publish/PublishListDialog')),
  module => module.PublishListDialog,
);

/** One row for each add-on, whose folder below this one holds its screens. */
const dialogs: Partial<Record<ListAddon['id'], (input: ListAddonInput) => DialogOpener<unknown>>> = {
  [listAddons.THEMES.id]: ThemesSettingsDialog,
  [listAddons.EMAILS.id]: EmailsSettingsDialog,
  [listAddons.CALENDAR_SYNC.id]: CalendarSyncDialog,
  [listAddons.TASKS.id]: TasksSettingsDialog,
  [listAddons.ICAL_LINK.id]: ICalLinkSettingsDialog,
  [listAddons.COLORFUL_ENTRIES.id]: ColorfulEntriesSettingsDialog,
  [listAddons.PUBLISH.id]: PublishListDialog,
};

export const hasSettingsDialog = ({ id }: Pick<ListAddon, 'id'>): boolean => id in dialogs;

/** Not yet open. Null for an add-on that is not available. */
export function getSettingsDialogForListAddon(list: List, addon: ListAddon): DialogOpener<unknown> | null {
  if (!addon.available) return null;
  const create = dialogs[addon.id];
  if (!create) console.error('This addon does not seem to have any settings.');
  return create?.({ list, addon }) ?? null;
}
