import { mapValues, pickBy } from 'es-toolkit';
import { appConfig } from '@/shell/appConfig';
import { isOfferedToUser } from '@/shell/input/listenForGlobalShortcuts';
import { shortcutsByView, type Shortcut, type ShortcutScope } from '@/shell/input/shortcutsByView';
import { GlobalAddEntryService, GlobalSearchService } from '@/shell/services';
import { viewShortcutScopes } from './viewShortcutScopes';

/** Those that some screen of this build takes. */
const takenScopes = () =>
  new Set<string>([
    'globalScope',
    'globalListScope',
    ...viewShortcutScopes,
    'detailsViewPopupOrModalScope',
    'controlsInDetailsViewScope',
    'modalScope',
    'dropdownMenuScope',
  ]);

function doesWhatItSays({ action, variants }: Shortcut, scopeName: string): boolean {
  if (action === 'OPEN_QUICK_ADD') return isOfferedToUser(GlobalAddEntryService);
  if (action === 'OPEN_GLOBAL_SEARCH') return isOfferedToUser(GlobalSearchService);
  // Keys reorder a purely manual order alone, and tasks are first sorted by whether they are done.
  if (action === 'REORDER') return !appConfig.get('allEntriesAreTasks');
  // In the list view these move the selection like the plain keys.
  return scopeName !== 'listViewShortcutScope' || !variants.some(({ extend }) => extend);
}

/** The part of the table that the help may promise, in the table's order. */
export function offeredShortcuts(): Record<string, ShortcutScope> {
  const taken = takenScopes();
  const scopes: Record<string, ShortcutScope> = pickBy(shortcutsByView(), (_, name) => taken.has(name));
  return mapValues(scopes, (scope, name) => ({
    ...scope,
    shortcuts: scope.shortcuts.filter(shortcut => doesWhatItSays(shortcut, name)),
  }));
}
