import { listen } from '@/shell/dom/listen';
import { loader } from '@/shell/loader';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { BackgroundsService } from '@/shell/services';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { registerMenuRow } from '@/ui/menus/menuRows';
import { createBackgrounds } from './createBackgrounds';

const loadUserDialog = loader(() => import('./pickers/VoxnikUserThemeDialog'));

function followSystemBrightness(scope: Scope) {
  const query = matchMedia('(prefers-color-scheme: dark)');
  const isDarkMode$ = new ObservableValue(query.matches);
  scope.add(listen(query, 'change', () => isDarkMode$.setValue(query.matches)));
  return isDarkMode$.readOnly();
}

export function provideBackgrounds(scope: Scope): void {
  BackgroundsService.provide(() => createBackgrounds(scope, followSystemBrightness(scope)));
  registerMenuRow(
    'theme',
    lazyDialog(loadUserDialog, module => module.VoxnikUserThemeDialog),
  );
}
