import { listAddons } from '@/shared/constants/addons';
import { voxnikIsInsideAnIframe } from '@/shell/device/device';
import { loader } from '@/shell/loader';
import { VoxnikAddonService } from '@/shell/services';
import { registerMenuRow } from '@/ui/menus/menuRows';
import { VoxnikListAddonsDialog, VoxnikUserAddonsDialog } from './addonDialogs';
import { getListAddon, getListAddons } from './getListAddon';
import { getSettingsDialogForListAddon, hasSettingsDialog } from './getSettingsDialogForListAddon';

/** For a list's own dialogs, which cannot import add-ons. */
const registry = { getListAddons, getSettingsDialogForListAddon };
export type ListAddonRegistry = typeof registry;

/** The rows and buttons elsewhere that lead to one add-on's settings. */
const shortcuts = [
  ['publishList', listAddons.PUBLISH],
  ['listCalendarSync', listAddons.CALENDAR_SYNC],
  ['listTaskSettings', listAddons.TASKS],
] as const;

const loadFrameAnswers = loader(() => import('./publish/answerFramingPage'));

export function provideAddons(): void {
  VoxnikAddonService.provide(() => registry);
  registerMenuRow('listAddons', VoxnikListAddonsDialog);
  registerMenuRow('userAddons', VoxnikUserAddonsDialog);
  for (const [name, { id }] of shortcuts)
    if (hasSettingsDialog({ id }))
      registerMenuRow(name, ({ list }) => getSettingsDialogForListAddon(list, getListAddon(list, id)) ?? undefined);
  if (voxnikIsInsideAnIframe) loadFrameAnswers.quietly().then(module => module.answerFramingPage(), console.error);
}
