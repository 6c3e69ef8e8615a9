import { groupKanbanBy } from '@/collection/groupKanbanBy';
import { ElementSettingsDialog, ListElementsDialog } from '@/controls/settings/fieldDialogs';
import { ObservableValue } from '@/shell/ObservableValue';
import { registerMenuRow } from '@/ui/menus/menuRows';

export function provideFieldDialogs(): void {
  registerMenuRow('fieldSettings', ({ list, listElement: element, listEntry: initialListEntry }) =>
    ElementSettingsDialog({ list, modus: element ? 'change' : 'add', element, initialListEntry }),
  );
  registerMenuRow('listElements', ({ list }) => ListElementsDialog({ list$: new ObservableValue(list) }));
  registerMenuRow('kanbanGrouping', ({ list, listElement }) => groupKanbanBy(list, listElement));
}
