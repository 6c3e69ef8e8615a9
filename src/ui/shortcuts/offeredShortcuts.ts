import { mapValues, pickBy } from 'es-toolkit';
import { appConfig } from '@/shell/appConfig';
import { isOfferedToUser } from '@/shell/input/listenForGlobalShortcuts';
import { shortcutsByView, type Shortcut, type ShortcutScope } from '@/shell/input/shortcutsByView';
import { GlobalAddEntryService, GlobalSearchService } from '@/shell/services';
import { viewShortcutScopes } from './viewShortcutScopes';

/** The scopes whose shortcuts some screen of this build uses. */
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
  // Reordering by keys needs a purely manual order, but tasks are always sorted first by whether they are done.
  if (action === 'REORDER') return !appConfig.get('allEntriesAreTasks');
  // In the list view, the shortcuts that extend a selection only move it, as the plain keys do.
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
