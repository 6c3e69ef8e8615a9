import { appConfigProvider } from '@/shell/appConfig';
import { loader } from '@/shell/loader';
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

export function provideWelcomeAndHelp(): void {
  appConfigProvider.setInContext('WelcomeDialog', TodosWelcomeDialog);
  if (helpLinks().length > 0) registerMenuRow('help', () => TodosHelpDialog());
}
