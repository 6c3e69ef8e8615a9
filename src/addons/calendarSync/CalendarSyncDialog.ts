import type { DialogOpener } from '@/ui/dialogs/createDialog';
import type { ListAddonInput } from '../getSettingsDialogForListAddon';
import { CalendarSyncAddonSettingsDialog } from './CalendarSyncAddonSettingsDialog';
import { CalendarSyncSelectProviderDialog } from './CalendarSyncSelectProviderDialog';

/** The connection of a list, or the way to one. */
export const CalendarSyncDialog = (input: ListAddonInput): DialogOpener<unknown> =>
  input.addon.enabled ? CalendarSyncAddonSettingsDialog(input) : CalendarSyncSelectProviderDialog({ list: input.list });
