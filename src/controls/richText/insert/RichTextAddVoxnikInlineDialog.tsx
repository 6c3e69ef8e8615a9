import { t } from '@/localization/t';
import { getEntryHref, getListHref } from '@/platform/url/routeTargets';
import { fileUrl } from '@/platform/url/serverUrls';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { TextKey } from '@/shared/texts/TextKey';
import { VoxnikSelectListDialog } from '@/lists/navigation/VoxnikSelectListDialog';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { RouterService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { createDialog, type DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { RelationParts } from '../../RelationParts';
import type { InsertContext } from '../editorApis';
import type { InsertRecord } from './addressDialogs';
import { RichTextChooseFileDialog } from './RichTextChooseFileDialog';

type Place = { list: List; listEntry: Entry } | undefined;

async function placeOf(context: InsertContext | undefined): Promise<Place> {
  const { listShortId, entryShortId } = RouterService().params();
  if (!context && !entryShortId) return;
  const list = await WorkspacesAndListsLiveCache().getList(context ? { id: context.listId } : { shortId: listShortId });
  if (!list) return;
  const listEntry = context
    ? await VoxnikStore().entry(context).load()
    : await VoxnikStore().entries({ listId: list.id }).loadEntryUsingAllId({ listEntryAllId: entryShortId! });
  return { list, listEntry };
}

async function linkToEntry(entry: Entry): Promise<InsertRecord | undefined> {
  const list = await WorkspacesAndListsLiveCache().getList({ id: entry.listId });
  // A task that the server has not seen yet has only its uuid.
  const target = { listShortId: list?.shortId, entryShortId: entry.shortId || entry.uuid, includeView: false };
  return list && { linkName: entry.displayString, linkUrl: getEntryHref({ ...target, absolute: true }) };
}

const linkToList = ({ shortId, name }: List): InsertRecord => ({
  linkName: name,
  linkUrl: getListHref({ listShortId: shortId, listName: name, includeView: false, absolute: true }),
});

function Resources({ dialog, data: place, initialText }: DialogProps<InsertRecord, Place> & { initialText: string }) {
  dialog.setCloseHandler(({ reject }) => reject());

  function row<Chosen>(
    title: TextKey,
    icon: string,
    Picker: () => DialogOpener<Chosen | null | undefined>,
    recordOf: (chosen: Chosen) => InsertRecord | Promise<InsertRecord | undefined>,
  ) {
    async function choose() {
      const chosen = await Picker().open({ containerKey: dialog.containerKey });
      const record = chosen && (await recordOf(chosen));
      if (record) await dialog.submitWith({ isImage: false, ...record, linkName: initialText || record.linkName });
    }
    return (
      <VoxnikUiListRow
        title={t(title)}
        icon={icon}
        disclosure
        onClick={() => void choose().catch(reportDialogFailure)}
      />
    );
  }

  return (
    <DialogContent>
      <DialogHeader submitButton={null} />
      <VoxnikUiList>
        <VoxnikUiListSection header={t('RICH_TEXT_EDITOR.ADD_VOXNIK.CHOOSE_RESOURCE')}>
          {place &&
            row(
              'QUOTAS.FILES',
              'vx vx-attachment',
              () => RichTextChooseFileDialog(place),
              // The address names only the file, and not its list, so that it still works after the task has been
              // moved.
              file => ({ linkName: '', linkUrl: fileUrl({ fileId: file.shortId }), isImage: true }),
            )}
          {row(
            'QUOTAS.ENTRIES',
            'vx vx-box-main-checked',
            () => RelationParts().GlobalSearchDialog({ resolveWithEntry: true }),
            linkToEntry,
          )}
          {row('QUOTAS.LISTS', 'vx vx-collection', () => VoxnikSelectListDialog({}), linkToList)}
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** Chooses a picture of the entry, a task or a list. */
export const RichTextAddVoxnikInlineDialog = (params: { initialText?: string; insertContext?: InsertContext }) =>
  createDialog<InsertRecord, Place>({
    title: t('RICH_TEXT_EDITOR.ADD_VOXNIK.HEADING'),
    mode: voxnikIsOnMobilePhone ? 'modal' : 'dropdown',
    dialogClassNames: ['rich-text-insert-dialog'],
    load: () => placeOf(params.insertContext).catch(() => undefined),
    body: props => <Resources {...props} initialText={params.initialText ?? ''} />,
  });
