import { useEffect, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { VoxnikConfirmService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { useLiveRecord } from '../data/useLiveRecord';

function ImportInProgress({ dialog, list: initial }: { dialog: DialogHandle<List | null>; list: List }) {
  // An import's placeholder has no id.
  const list = useLiveRecord(dialog, initial, WorkspacesAndListsLiveCache().peekList({ uuid: initial.uuid }));
  const [givingUp, setGivingUp] = useState<'asked' | 'deleting' | null>(null);
  const isReady = !list.isBuilding && !givingUp;
  useEffect(() => void (isReady && dialog.submitWith(list)), [isReady]);

  async function giveUp() {
    setGivingUp('asked');
    try {
      await VoxnikConfirmService().confirmDeprecateList(list);
      setGivingUp('deleting');
      await dispatchAndExplain(VoxnikStore().list(list).deprecate());
      await dialog.submit();
    } finally {
      setGivingUp(null);
    }
  }

  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection>
          <VoxnikUiListRow multiline title={t('LIST_IMPORT_IN_PROGRESS_DIALOG.TEXT')} />
          <VoxnikUiListRow
            kind="destructive-action"
            title={t('LIST_IMPORT_IN_PROGRESS_DIALOG.DELETE_LIST_BUTTON')}
            disabled={givingUp === 'deleting' || !list.id}
            right={givingUp === 'deleting' && <Spinner />}
            onClick={() => void (givingUp || giveUp().catch(reportDialogFailure))}
          />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** Shown in place of a list that the server is still filling. Ends by itself, with the list, once that is whole. */
export const ListImportInProgressDialog = ({ list }: { list: List }) =>
  createDialog<List | null>({
    title: t('LIST_IMPORT_IN_PROGRESS_DIALOG.HEADING'),
    isForm: false,
    body: ({ dialog }) => <ImportInProgress dialog={dialog} list={list} />,
  });
