import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { CollectionServiceSelectedEntries } from '@/shell/services';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { mayInList } from '@/ui/permissions/mayInList';
import { VoxnikGroupedListEntries } from '@/collection/entries/VoxnikGroupedListEntries';
import type { ListView } from './createListView';
import { DoneTitle } from './DoneTitle';

function SelectionCount({ list }: { list: List }) {
  const count = CollectionServiceSelectedEntries().countSelectedListEntries({ listId: list.id });
  return count > 0
    ? t('LIST_ENTRIES.NUMBER_OF_ENTRIES_SELECTED', { count })
    : t('LIST_VIEW.SELECT_ENTRIES', { entryNamePlural: entryNameOf({ list, plural: true }) });
}

export function VoxnikListView({ controller: listView }: { controller: ListView }) {
  const list = listView.list$.getValue();
  const listId = list.id;
  const isSelecting = CollectionServiceSelectedEntries().isEntrySelectionModeActive({ listId });

  return (
    <VoxnikGroupedListEntries
      {...listView.bindings}
      view={listView.view}
      allowDragAndDrop
      badgeConfig={{ checkboxMode: 'reorder', oneLine: false }}
      addItemControlConfig={
        isSelecting ? null : { showListSelection: false, storageKey: `voxnik-add-item-control:${listId}` }
      }
      heading={isSelecting && <SelectionCount list={list} />}
      placeholder={
        <ContentPlaceholder icon="vx vx-check-ios" title={t('LIST_VIEW.EMPTY')}>
          {!isSelecting && mayInList(list, 'createListEntries') && t('LIST_VIEW.EMPTY_HINT')}
        </ContentPlaceholder>
      }
      groupTitle={({ title }) => <DoneTitle title={title} listView={listView} />}
    />
  );
}
