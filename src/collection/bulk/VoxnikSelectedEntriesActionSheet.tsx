import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiActionSheet, type VoxnikUiActionSheetProps } from '@/ui/menus/VoxnikUiActionSheet';
import { mayChangeInBulk } from '@/ui/permissions/mayChangeInBulk';
import { mayInList } from '@/ui/permissions/mayInList';
import type { SelectedEntries } from './SelectedEntriesLogic';

function Rows({ logic }: { logic: SelectedEntries }) {
  const list = logic.list$.getValue();
  if (!list) return null;
  const isSeveral = logic.count$.getValue() > 1;
  const name = entryNameOf({ list, plural: isSeveral });
  const mayTakeAway = mayInList(list, 'deprecateListEntries');

  const toOtherList = (verb: 'MOVE' | 'COPY') => (
    <VoxnikUiListRow
      icon="vx vx-move"
      title={t(`LIST_ENTRIES.${verb}_${isSeveral ? 'ENTRIES' : 'ENTRY'}_TO_LIST`, {
        entryName: name,
        entryNamePlural: name,
      })}
      onClick={() =>
        logic
          .getMoveEntriesDialog({ copyEntries: verb === 'COPY' })
          ?.open()
          .catch(reportDialogFailure)
      }
    />
  );

  return (
    <>
      <VoxnikUiListSection>
        <VoxnikUiListRow
          icon="vx vx-close"
          title={t('LIST_ENTRIES.DESELECT_ALL')}
          onClick={logic.resetSelectedListEntries}
        />
        <VoxnikUiListRow
          icon="fa fa-compress"
          title={t('LIST_ENTRIES.REVERSE_SELECTION')}
          onClick={logic.reverseSelectedListEntries}
        />
      </VoxnikUiListSection>
      <VoxnikUiListSection>
        {mayChangeInBulk(list) && (
          <VoxnikUiListRow
            icon="vx vx-bulk"
            title={t('LIST_ENTRIES.BULK_ACTION')}
            onClick={logic.openBulkActionModalForSelectedEntries}
          />
        )}
        {mayInList(list, 'createListEntries') && (
          <VoxnikUiListRow
            icon="vx vx-copy"
            title={t('LIST_ENTRIES.DUPLICATE')}
            onClick={logic.copySelectedListEntries}
          />
        )}
        {mayTakeAway && toOtherList('MOVE')}
        {mayInList(list, 'getListEntries') && toOtherList('COPY')}
        {mayTakeAway && (
          <VoxnikUiListRow
            icon="vx vx-archive"
            kind="destructive-action"
            title={t('LIST_ENTRIES.DEPRECATE_ENTRIES', { entryName: name })}
            onClick={logic.deprecateSelectedListEntries}
          />
        )}
      </VoxnikUiListSection>
    </>
  );
}

type Props = Omit<VoxnikUiActionSheetProps, 'rows' | 'title'> & { logic: SelectedEntries };

/** The menu of what can be done with the selection, around the caller's button. */
export function VoxnikSelectedEntriesActionSheet({ logic, ...sheet }: Props) {
  const title = t('LIST_ENTRIES.NUMBER_OF_ENTRIES_SELECTED', { count: logic.count$.getValue() });
  return <VoxnikUiActionSheet title={title} {...sheet} rows={() => <Rows logic={logic} />} />;
}
