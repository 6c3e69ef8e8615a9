import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { DynamicComponent } from '@/shell/components/DynamicComponent';
import { CollectionServiceSelectedEntries } from '@/shell/services';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { VoxnikGroupedListEntries } from '@/collection/entries/VoxnikGroupedListEntries';
import { LateCardSettings } from '@/collection/viewSettings/LateCardSettings';
import type { ListView } from './createListView';
import { DoneTitle } from './DoneTitle';

declare module '@/shell/appConfig' {
  interface ReplaceableComponents {
    /** Shown below the list view if the list has no tasks. */
    'voxnik-tasks-addon-offer': { list: List };
  }
}

export const ListViewSettingsRows = ({ controller }: { controller: ListView }) => (
  <LateCardSettings view={controller.view} />
);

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
  const hasTasks = listView.hasTasks();

  return (
    <>
      <VoxnikGroupedListEntries
        {...listView.bindings}
        view={listView.view}
        allowDragAndDrop
        badgeConfig={{ checkboxMode: 'reorder', oneLine: false }}
        addItemControlConfig={isSelecting ? null : { storageKey: `voxnik-add-item-control:${listId}` }}
        heading={isSelecting && <SelectionCount list={list} />}
        placeholder={hasAddLine =>
          listView.isFiltered() ? (
            <ContentPlaceholder icon="vx vx-filter" title={t('FILTERS.NO_MATCH')} />
          ) : (
            <ContentPlaceholder
              icon={hasTasks ? 'vx vx-check-ios' : 'vx vx-mode-list'}
              title={t(hasTasks ? 'LIST_VIEW.EMPTY' : 'LIST_VIEW.NO_ENTRIES', {
                entryNamePlural: entryNameOf({ list, plural: true }),
              })}
            >
              {hasAddLine && t(hasTasks ? 'LIST_VIEW.EMPTY_HINT' : 'LIST_VIEW.NO_ENTRIES_HINT')}
            </ContentPlaceholder>
          )
        }
        groupTitle={({ title }) => <DoneTitle title={title} listView={listView} />}
      />
      {!hasTasks && <DynamicComponent component="voxnik-tasks-addon-offer" attributes={{ list }} />}
    </>
  );
}
