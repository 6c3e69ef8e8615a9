import { appConfigProvider } from '@/shell/appConfig';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { loader } from '@/shell/loader';
import type { Scope } from '@/shell/Scope';
import { TodosNavigationService, VoxnikStore } from '@/shell/services';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { registerMenuRow } from '@/ui/menus/menuRows';
import { provideTodosDetails } from '../details/provideTodosDetails';
import { openArchiveOfDefaultFolder } from '../navigation/openArchiveOfDefaultFolder';
import { VoxnikTodosMobileFooter } from '../navigation/VoxnikTodosMobileFooter';
import { VoxnikTodosNavigation } from '../navigation/VoxnikTodosNavigation';
import { VoxnikTodosNavigationBar } from '../navigation/VoxnikTodosNavigationBar';
import { createNavigationStatistics } from '../smartLists/createNavigationStatistics';
import { withTranslatedFields } from './fieldNames';
import { todosAnswers } from './todosAnswers';
import { todosDialogs } from './todosDialogs';
import { todosFlags } from './todosFlags';

const TodosSmartListSettings = lazyDialog(
  loader(() => import('../smartLists/TodosSmartListSettings')),
  module => module.TodosSmartListSettings,
);

/** Makes the general client the to-do app. Runs before any service of a user is made. */
export function configureTodos(scope: Scope): void {
  appConfigProvider.assign(todosFlags);
  appConfigProvider.assignInContext({ ...todosAnswers, ...todosDialogs });
  const voxnik = VoxnikStore();
  VoxnikStore.provide(() => withTranslatedFields(voxnik));
  provideTodosDetails();
  appConfigProvider.transformComponent('voxnik-navigation', () => VoxnikTodosNavigation);
  appConfigProvider.transformComponent('voxnik-navigation-bar', () => VoxnikTodosNavigationBar);
  appConfigProvider.transformComponent('voxnik-mobile-footer', () =>
    voxnikIsOnMobile ? VoxnikTodosMobileFooter : null,
  );
  TodosNavigationService.provide(() => createNavigationStatistics(scope));
  registerMenuRow('help', () => todosDialogs.HelpDialog()?.());
  registerMenuRow('archivedLists', openArchiveOfDefaultFolder);
  registerMenuRow('smartListSettings', () => TodosSmartListSettings());
}
