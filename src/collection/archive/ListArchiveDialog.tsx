import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { Text } from '@/localization/Text';
import type { List } from '@/shared/records/list';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { useController } from '@/shell/useController';
import { useIsOnline } from '@/shell/device/useIsOnline';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiActionSheet } from '@/ui/menus/VoxnikUiActionSheet';
import { mayInList } from '@/ui/permissions/mayInList';
import { VoxnikScrollableBadges } from '../cards/VoxnikScrollableBadges';
import { ArchiveFilterButton } from './ArchiveFilterButton';
import { createListArchive, type ListArchive } from './createListArchive';
import './ListArchiveDialog.css';

type Props = { c: ListArchive; list: List };

const block = 'voxnik-list-archive';
const pluralOf = (list: List) => ({ entryNamePlural: entryNameOf({ list, plural: true }) });

function Heading({ c, list }: Props) {
  const selected = t('LIST_ENTRIES.NUMBER_OF_ENTRIES_SELECTED', { count: c.selectedCount() });
  const selectionRows = () => (
    <>
      <VoxnikUiListRow title={t('LIST_ENTRIES.SELECT_ALL')} onClick={c.selectAll} />
      <VoxnikUiListRow title={t('LIST_ENTRIES.DESELECT_ALL')} onClick={c.resetSelection} />
      <VoxnikUiListRow title={t('LIST_ENTRIES.REVERSE_SELECTION')} onClick={c.reverseSelection} />
    </>
  );
  return (
    <div class={`${block}__heading`}>
      <h3 class="voxnik-one-line-ellipsis">{t('LIST_ENTRIES.DEPRECATED_ENTRIES', pluralOf(list))}</h3>
      {c.isSelectionActive() && (
        <VoxnikUiActionSheet title={selected} mode="dropdown" rows={selectionRows}>
          {toggle => (
            <Button {...toggle} kind="link" size="small" icon="vx vx-box-main-checked">
              {selected}
            </Button>
          )}
        </VoxnikUiActionSheet>
      )}
      <ArchiveFilterButton c={c} list={list} />
    </div>
  );
}

function Actions({ c, list }: Props) {
  const isOnline = useIsOnline();
  const count = c.actionCount();
  const amount = { count, entryName: entryNameOf({ list, amount: count }) };
  const isBehindFilter = c.isBehindFilter$.getValue();
  const hasFailed = !!c.shown$.getValue().entries.loadError$.getValue();
  if (count === 0 || hasFailed || !mayInList(list, 'deprecateListEntries')) return null;

  const action = (act: () => Promise<void>, needsServer: boolean) => {
    const disabled = isBehindFilter || (needsServer && !isOnline);
    return { disabled, onClick: () => void (disabled || act().catch(reportDialogFailure)) };
  };
  return (
    <DialogFooter>
      <VoxnikUiList>
        <VoxnikUiListRow
          kind="action"
          icon="vx vx-undo"
          title={t('LIST_ENTRIES.RESTORE_ENTRIES', amount)}
          {...action(c.restoreSelectedEntries, c.isAllMeant())}
        />
        <VoxnikUiListRow
          kind="destructive-action"
          icon="vx vx-delete"
          title={t('LIST_ENTRIES.DELETE_ENTRIES', amount)}
          {...action(c.deleteSelectedEntries, true)}
        />
      </VoxnikUiList>
    </DialogFooter>
  );
}

function Content({ c, list }: Props) {
  const { id, entries } = c.shown$.getValue();
  const error = entries.loadError$.getValue();
  if (error) return <LoadFailure error={error} onRetry={entries.reload} />;
  if (!entries.entries$.getValue()) return <Spinner block />;
  if (c.filteredTotal() === 0) {
    const [icon, text] =
      c.total() === 0 ? (['vx vx-archive', 'ARCHIVE'] as const) : (['vx vx-filter', 'FILTER'] as const);
    return <ContentPlaceholder icon={icon} title={t(`LIST_ARCHIVE_DIALOG.PLACEHOLDER.${text}`, pluralOf(list))} />;
  }
  return (
    <VoxnikScrollableBadges
      key={id}
      entries={entries}
      voxnikBadge={{ list, maxListElements: 4, imagePosition: 'right', openAsModal: true, checkboxPosition: 'none' }}
    />
  );
}

function Archive({ list }: { list: List }) {
  const c = useController(createListArchive, { list });
  return (
    <>
      <DialogContent withoutScrollbar class={block}>
        <VoxnikUiList>
          <OfflineNotice text="LIST_ARCHIVE_DIALOG.OFFLINE" />
        </VoxnikUiList>
        {!voxnikIsOnMobile && (
          <p class={`${block}__explanation`}>
            <Text id="LIST_ARCHIVE_DIALOG.ARCHIVE_EXPLANATION" values={{ ...pluralOf(list), key: <kbd>ALT</kbd> }} />
          </p>
        )}
        <Heading c={c} list={list} />
        <Content c={c} list={list} />
      </DialogContent>
      <Actions c={c} list={list} />
    </>
  );
}

export const ListArchiveDialog = ({ list }: { list: List }) =>
  createDialog({
    title: t('LIST_ARCHIVE_DIALOG.TITLE'),
    body: () => <Archive list={list} />,
  });
