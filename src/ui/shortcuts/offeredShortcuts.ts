import { mapValues, pick } from 'es-toolkit';
import { appConfig } from '@/shell/appConfig';
import { shortcutsByView, type Shortcut, type ShortcutScope } from '@/shell/input/shortcutsByView';
import { GlobalAddEntryService, GlobalSearchService } from '@/shell/services';
import { viewShortcutScopes } from './viewShortcutScopes';

/** Those that some screen of this build takes. */
const takenScopes = () =>
  [
    'globalScope',
    'globalListScope',
    ...viewShortcutScopes,
    'detailsViewPopupOrModalScope',
    'controlsInDetailsViewScope',
    'modalScope',
    'dropdownMenuScope',
  ] as const;

function doesWhatItSays({ action, variants }: Shortcut): boolean {
  if (action === 'OPEN_QUICK_ADD') return GlobalAddEntryService.isProvided();
  if (action === 'OPEN_GLOBAL_SEARCH') return GlobalSearchService.isProvided();
  // Keys reorder a purely manual order alone, and tasks are first sorted by whether they are done.
  if (action === 'REORDER') return !appConfig.get('allEntriesAreTasks');
  // In a column of cards these move the selection like the plain keys.
  return !variants.some(({ extend }) => extend);
}

/** The part of the table that the help may promise. */
export const offeredShortcuts = (): Record<string, ShortcutScope> =>
  mapValues(pick(shortcutsByView(), takenScopes()), (scope: ShortcutScope) => ({
    ...scope,
    shortcuts: scope.shortcuts.filter(doesWhatItSays),
  }));
