import { menuRowsOf, swipeButtonsOf } from '@/controls/references/CardAction';
import type { Entry } from '@/shared/records/entry';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import type { DragGroup } from '@/ui/drag/DragGroup';
import { VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';
import { unconnectedFilter } from '../common/entriesPanel/createPanelEntries';
import { AddToPanel, EntriesPanel } from '../common/entriesPanel/EntriesPanel';
import type { HierarchyView } from './createHierarchyView';
import { hierarchyActionsOf } from './hierarchyActions';
import type { HierarchyContainer } from './HierarchyRow';

interface Props {
  view: HierarchyView;
  dialog: DialogHandle;
  group: DragGroup<Entry, HierarchyContainer>;
}

/** The list's other entries. They are dragged into the outline and back. */
export function HierarchyPanel({ view, dialog, group }: Props) {
  const { field$ } = view.outline;
  const actionsOf = (entry: Entry) => hierarchyActionsOf(view, entry, false);
  return (
    <EntriesPanel<HierarchyContainer>
      dialog={dialog}
      list$={view.list$}
      listElements$={view.listElements$}
      query$={view.query$}
      filter={() => unconnectedFilter(field$.getValue())}
      orderBy={() => ({ elementId: field$.getValue().id, direction: 'asc' })}
      cards={{ view: view.view }}
      cardOf={entry => ({ actionRows: menuRowsOf(actionsOf(entry).menu) })}
      swipeMenuOf={entry => {
        const { left, right } = actionsOf(entry);
        return <VoxnikUiSwipeMenu left={swipeButtonsOf(left)} right={swipeButtonsOf(right)} />;
      }}
      drag={{ group, id: 'unconnected' }}
      footer={<AddToPanel list={view.list$.getValue()} filter={() => view.filter$.getValue().buildFilterCriteria()} />}
    />
  );
}
