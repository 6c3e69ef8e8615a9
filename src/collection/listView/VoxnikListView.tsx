import { CollectionServiceSelectedEntries } from '@/shell/services';
import { useController } from '@/shell/useController';
import { VoxnikGroupedListEntries } from '../entries/VoxnikGroupedListEntries';
import { createListView, type ListViewInput } from './createListView';
import { DoneTitle } from './DoneTitle';

/** Its props are read once. */
export function VoxnikListView(props: ListViewInput) {
  const listView = useController(createListView, props);
  const listId = listView.list.id;
  const isSelecting = CollectionServiceSelectedEntries().isEntrySelectionModeActive({ listId });

  return (
    <VoxnikGroupedListEntries
      {...listView.bindings}
      view={props.view}
      allowDragAndDrop
      badgeConfig={{ checkboxMode: 'reorder', oneLine: false }}
      addItemControlConfig={
        isSelecting ? null : { showListSelection: false, storageKey: `voxnik-add-item-control:${listId}` }
      }
      groupTitle={({ title }) => <DoneTitle title={title} listView={listView} />}
    />
  );
}
