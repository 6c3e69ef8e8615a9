import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiActionSheet } from '@/ui/menus/VoxnikUiActionSheet';
import { mayChangeInBulk } from '@/ui/permissions/mayChangeInBulk';
import { mayInList } from '@/ui/permissions/mayInList';
import type { ListView } from './createListView';

/** The title above the done tasks, with their menu. */
export function DoneTitle({ title, listView }: { title: string; listView: ListView }) {
  const list = listView.list$.getValue();
  const areVisible = listView.doneTasksAreVisible$.getValue();

  const rows = () => (
    <>
      <VoxnikUiListRow
        icon={areVisible ? 'vx vx-hide' : 'vx vx-show'}
        title={t(areVisible ? 'LIST_VIEW.HIDE' : 'LIST_VIEW.SHOW')}
        onClick={() => listView.setDoneTasksVisibility(!areVisible)}
      />
      {mayChangeInBulk(list) && (
        <VoxnikUiListRow
          icon="vx vx-bulk"
          title={t('LIST_ENTRIES.BULK_ACTION')}
          onClick={listView.bulkActionForDoneListEntries}
        />
      )}
      {mayInList(list, 'deprecateListEntries') && (
        <VoxnikUiListRow
          icon="vx vx-archive"
          kind="destructive-action"
          title={t('LIST_VIEW.DEPRECATE_ENTRIES', { entryNamePlural: entryNameOf({ list, plural: true }) })}
          onClick={listView.deprecateDoneListEntries}
        />
      )}
    </>
  );

  return (
    <VoxnikUiActionSheet title={title} rows={rows}>
      {toggle => (
        <button type="button" {...toggle} class="voxnik-grouped-list-entries__label">
          <Icon name={areVisible ? 'vx vx-arrow-open' : 'vx vx-hide'} />
          <span class="voxnik-one-line-ellipsis">{title}</span>
        </button>
      )}
    </VoxnikUiActionSheet>
  );
}
