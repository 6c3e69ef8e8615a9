/*
 * Puts two shortcuts on the app's icon and runs the one that was tapped. Both platforms come down
 * to an id that `runShortcut` looks up: iOS hands it over as the shortcut's type, the other branch
 * carries it in an intent.
 */
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { phoneShell } from '@/platform/phone/PhoneShell';
import { GlobalShortcutsService } from '@/shell/input/listenForGlobalShortcuts';
import { VoxnikMobileIntentService } from '@/shell/services';
import { whenUserHasArrived } from './whenUserHasArrived';

const ID_KEY = 'VOXNIK_SHORTCUT_ID';

const shortcuts = [
  {
    id: 'GLOBAL_ADD_ENTRIES',
    // A function, so that the text is translated when the shortcuts are set and not when the
    // module loads.
    title: () => t('LIST_ENTRIES.ADD_ENTRY', { entryName: entryNameOf() }),
    icons: { Android: 'ic_shortcut_add', iOS: 'Add' },
    run: GlobalShortcutsService.openAddEntryDialog,
  },
  {
    id: 'GLOBAL_SEARCH',
    title: () => t('SHORTCUTS.GLOBAL_SEARCH.SEARCH_ENTRIES', { entryNamePlural: entryNameOf({ plural: true }) }),
    icons: { Android: 'ic_shortcut_search', iOS: 'Search' },
    run: GlobalShortcutsService.openSearchDialog,
  },
];

async function runShortcut(id: unknown) {
  // The id comes from outside and may be missing or unknown. Then nothing runs, and nothing waits
  // for a user.
  const shortcut = shortcuts.find(each => each.id === id);
  if (!shortcut) return;
  await whenUserHasArrived();
  shortcut.run();
}

/** Quick add and search, from the app's icon on the home screen. */
export async function provideShortcuts(): Promise<void> {
  const shell = phoneShell();
  // Also returns when the shell has no `shortcuts` at all, which the `!` further down relies on.
  if (!(await shell.shortcuts?.isSupported())) return;

  if (shell.platform === 'iOS') {
    shell.on?.('shortcut', ({ type }) => void runShortcut(type));
    await shell.shortcuts!.set(
      shortcuts.map(({ id, title, icons }) => ({ type: id, title: title(), icon: icons.iOS })),
    );
  } else {
    // The system may put the app's name before the key.
    if (VoxnikMobileIntentService().isSupported())
      VoxnikMobileIntentService().registerListener(({ extras = {} }) =>
        runShortcut(Object.entries(extras).find(([key]) => key.endsWith(ID_KEY))?.[1]),
      );
    // The id travels in the extras under `ID_KEY`. It is found again even if the key comes back as
    // `some.app.VOXNIK_SHORTCUT_ID`, because the listener compares only the ending.
    await shell.shortcuts!.set(
      shortcuts.map(({ id, title, icons }) => ({
        id,
        shortLabel: title(),
        icon: icons.Android,
        intent: { extras: { [ID_KEY]: id } },
      })),
    );
  }
}
