import { EntrySubscriptionRow } from '@/activity/subscriptions/EntrySubscriptionRow';
import { archiveEntry } from '../archiveEntry';
import { deleteListEntry, duplicateListEntry, openMoveEntryDialog, restoreListEntry } from '../entryActions';
import { DockedEntriesService } from '../docked/DockedEntriesService';
import { EntryService } from '../EntryService';
import { openEntry } from '../openEntry';
import type { EntryInList } from '../EntryInterfaces';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { getEntryHref } from '@/platform/url/routeTargets';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import { valueOf } from '@/shared/records/entry';
import { appConfig } from '@/shell/appConfig';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { AuthenticationService } from '@/shell/services';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { mayInList } from '@/ui/permissions/mayInList';
import { shareLink } from '@/ui/shareLink';

const row = (icon: string, title: string, act: () => unknown, kind?: 'destructive-action') => (
  <VoxnikUiListRow {...{ icon, title, kind }} onClick={() => Promise.resolve(act()).catch(reportDialogFailure)} />
);

interface Props extends EntryInList {
  dialog: DialogHandle;
  /** Given in the general details. There, archiving asks about references, and only archived entries can be deleted. */
  listElements?: Element[];
}

/** The rows of the details' menu. */
export function DetailsActions({ dialog, listElements, ...entry }: Props) {
  const { list, listEntry } = entry;
  const { shortId: entryShortId, displayString: text, deprecated_at: isArchived } = listEntry;
  const names = { entryName: entryNameOf({ list }) };
  const [mayCreate, mayArchive] = [mayInList(list, 'createListEntries'), mayInList(list, 'deprecateListEntries')];
  const canBeDocked =
    listElements && listEntry.id && !isArchived && !voxnikIsOnMobilePhone && !AuthenticationService().isGuest();
  const close = () => dialog.cancel();

  function share() {
    const target = { listShortId: list.shortId, entryShortId, entryName: text };
    return shareLink({ link: getEntryHref({ ...target, includeView: false, absolute: true }), text });
  }

  async function archive() {
    const hasReferences = listElements?.some(
      field => elementCategoryOf(field)?.name === 'References' && valueOf(listEntry, field, 'references')?.length,
    );
    const removeEntriesFromReferences =
      hasReferences && (await EntryService.openDeprecationConfirmationForEntriesContainingReferences({ list }));
    await archiveEntry(listEntry, { removeEntriesFromReferences });
  }

  async function duplicate() {
    await close();
    const copy = await duplicateListEntry(entry);
    if (copy) openEntry({ list, listEntry: copy });
  }

  return (
    <>
      <VoxnikUiListSection>
        {entryShortId &&
          appConfig.get('canListBeShared')({ list }) &&
          row('vx vx-link', t('LIST_ADD_ONS.PUBLISH.SHARE_LINK'), share)}
        {mayCreate && row('vx vx-copy', t('DETAILS_VIEW.ACTIONS.DUPLICATE'), duplicate)}
        {!isArchived &&
          mayArchive &&
          row('vx vx-move', t('ENTRY_ACTIONS.MOVE_TO_LIST'), () => openMoveEntryDialog(entry).then(close))}
        {!isArchived &&
          mayInList(list, 'getListEntries') &&
          row('vx vx-export', t('ENTRY_ACTIONS.COPY_TO_LIST'), () => openMoveEntryDialog(entry, { copyEntries: true }))}
        <EntrySubscriptionRow {...{ list, listEntry }} />
        {dialog.showUndockButton$.getValue() &&
          row('vx vx-enlarge', t('DETAILS_VIEW.ACTIONS.SHOW_AS_POPUP'), () => dialog.undock())}
        {dialog.showDockButton$.getValue() &&
          row('vx vx-dock-2', t('DETAILS_VIEW.ACTIONS.SHOW_AS_SIDEPANEL'), () => dialog.dock())}
        {canBeDocked &&
          row('vx vx-dock-bottom', t('DETAILS_VIEW.ACTIONS.DOCK_ENTRY'), () => DockedEntriesService().add(listEntry))}
      </VoxnikUiListSection>
      <VoxnikUiListSection>
        {isArchived &&
          mayCreate &&
          row('vx vx-undo', t('DETAILS_VIEW.ACTIONS.RESTORE', names), () => restoreListEntry(listEntry))}
        {!isArchived &&
          mayArchive &&
          row('vx vx-archive', t('DETAILS_VIEW.ACTIONS.DEPRECATE', names), archive, 'destructive-action')}
        {mayArchive &&
          (isArchived || !listElements) &&
          row(
            'vx vx-delete',
            t('DETAILS_VIEW.ACTIONS.DELETE', names),
            () => deleteListEntry(listEntry, close),
            'destructive-action',
          )}
      </VoxnikUiListSection>
    </>
  );
}
