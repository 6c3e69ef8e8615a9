import { EntrySubscriptionRow } from '@/activity/subscriptions/EntrySubscriptionRow';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { appConfig } from '@/shell/appConfig';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { mayInList } from '@/ui/permissions/mayInList';
import { archiveEntry } from '../archiveEntry';
import { deleteListEntry, duplicateListEntry, openMoveEntryDialog, restoreListEntry } from '../entryActions';
import type { EntryInList } from '../EntryInterfaces';
import { subentriesFilterOf } from './subentriesFilterOf';
import { tagCommandOf } from './tagCommandOf';

/** The rows beside a lifted card. `close` saves the title first, and is false when that failed. */
export function BadgeActions({ close, ...entry }: EntryInList & { close(): Promise<boolean> }) {
  const { list, listEntry } = entry;
  const names = { entryName: entryNameOf({ list }) };
  const tagCommand = tagCommandOf(entry);
  const filterForSubentries = subentriesFilterOf(listEntry);
  const isArchived = !!listEntry.deprecated_at;
  const [mayCreate, mayArchive] = [mayInList(list, 'createListEntries'), mayInList(list, 'deprecateListEntries')];

  const row = (icon: string, title: string, act: () => unknown, kind?: 'destructive-action', iconColor?: string) => (
    <VoxnikUiListRow
      {...{ icon, iconColor, title, kind }}
      onClick={() =>
        close()
          .then(isClosed => isClosed && act())
          .catch(reportDialogFailure)
      }
    />
  );

  return (
    <>
      {tagCommand && row(tagCommand.icon, tagCommand.title, tagCommand.run, undefined, tagCommand.iconColor)}
      {filterForSubentries && row('vx vx-filter', t('SET_FILTER_FOR_SUBENTRIES'), filterForSubentries)}
      {mayCreate && row('vx vx-copy', t('ENTRY_ACTIONS.COPY_ENTRY'), () => duplicateListEntry(entry))}
      {isArchived ? (
        <>
          {mayCreate && row('vx vx-undo', t('ENTRY_ACTIONS.RESTORE_ENTRY', names), () => restoreListEntry(listEntry))}
          {mayArchive && (
            <VoxnikUiListRow
              icon="vx vx-delete"
              title={t('ENTRY_ACTIONS.DELETE_ENTRY', names)}
              kind="destructive-action"
              onClick={() => deleteListEntry(listEntry, close).catch(reportDialogFailure)}
            />
          )}
        </>
      ) : (
        <>
          {mayArchive && row('vx vx-move', t('ENTRY_ACTIONS.MOVE_TO_LIST'), () => openMoveEntryDialog(entry))}
          {mayInList(list, 'getListEntries') &&
            row('vx vx-export', t('ENTRY_ACTIONS.COPY_TO_LIST'), () =>
              openMoveEntryDialog(entry, { copyEntries: true }),
            )}
          {appConfig.get('supportsListEntrySubscriptions') && <EntrySubscriptionRow {...{ list, listEntry }} />}
          {mayArchive &&
            row(
              'vx vx-archive',
              t('ENTRY_ACTIONS.DEPRECATE_ENTRY'),
              () => archiveEntry(listEntry),
              'destructive-action',
            )}
        </>
      )}
    </>
  );
}
