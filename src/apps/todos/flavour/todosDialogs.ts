import type { ContextFactories } from '@/shell/appConfig';
import { loader } from '@/shell/loader';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { hasAnyHelp } from '../welcome/helpLinks';

const TodosWelcomeDialog = lazyDialog(
  loader(() => import('../welcome/TodosWelcomeDialog')),
  module => module.TodosWelcomeDialog,
);
const TodosHelpDialog = lazyDialog(
  loader(() => import('../welcome/TodosHelpDialog')),
  module => module.TodosHelpDialog,
);
const TodosAppSettingsDialog = lazyDialog(
  loader(() => import('../settings/TodosAppSettingsDialog')),
  module => module.TodosAppSettingsDialog,
);
const TodosMatchListDialog = lazyDialog(
  loader(() => import('../connect/TodosMatchListDialog')),
  module => module.TodosMatchListDialog,
);
const TodosMatchResourcesDialog = lazyDialog(
  loader(() => import('../connect/TodosMatchResourcesDialog')),
  module => module.TodosMatchResourcesDialog,
);

/** The dialogs that the general client leaves to its flavour. */
export const todosDialogs = {
  WelcomeDialog: TodosWelcomeDialog,
  HelpDialog: () => (hasAnyHelp() ? TodosHelpDialog : undefined),
  AppSettingsDialog: () => TodosAppSettingsDialog,
  IntegrateListIntoAppDialog: TodosMatchListDialog,
  galleryDialogs: () => ({ 'Integrate Resources': TodosMatchResourcesDialog }),
} satisfies Partial<ContextFactories>;
