import { belongsToTodos } from '@/shared/todoTags';
import { appConfigProvider } from '@/shell/appConfig';
import { loader } from '@/shell/loader';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';

const TodosEntryDetailsDialog = lazyDialog(
  loader(() => import('./TodosEntryDetailsDialog')),
  module => module.TodosEntryDetailsDialog,
);

export function provideTodosDetails(): void {
  appConfigProvider.setInContext('EntryDetailsDialog', ({ list }) =>
    belongsToTodos(list) ? TodosEntryDetailsDialog : undefined,
  );
}
