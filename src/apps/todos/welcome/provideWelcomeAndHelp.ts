import { serverSetup$ } from '@/platform/serverSetup';
import { appConfigProvider } from '@/shell/appConfig';
import { loader } from '@/shell/loader';
import type { Scope } from '@/shell/Scope';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { registerMenuRow } from '@/ui/menus/menuRows';
import { helpLinks } from './helpLinks';

const TodosWelcomeDialog = lazyDialog(
  loader(() => import('./TodosWelcomeDialog')),
  module => module.TodosWelcomeDialog,
);
const TodosHelpDialog = lazyDialog(
  loader(() => import('./TodosHelpDialog')),
  module => module.TodosHelpDialog,
);

export function provideWelcomeAndHelp(scope: Scope): void {
  appConfigProvider.setInContext('WelcomeDialog', TodosWelcomeDialog);
  scope.add(serverSetup$.stream(() => helpLinks().length > 0 && registerMenuRow('help', () => TodosHelpDialog())));
}
