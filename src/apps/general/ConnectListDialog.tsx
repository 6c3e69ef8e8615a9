import { currentApp, nameOfApp } from '@/lists/actions/currentApp';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { useDialogWork } from '@/ui/dialogs/useDialogWork';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { connectList } from './connectList';

const appName = () => `Voxnik ${nameOfApp(currentApp())}`;

function Question({ dialog, list }: { dialog: DialogHandle; list: List }) {
  const { header } = useDialogWork(dialog, {
    label: t('BUTTONS.CONNECT'),
    canSubmit: () => true,
    submit: () => connectList(list),
  });
  const question = t('UNIVERSE.CONNECT_LIST_CONFIRMATION', { list: list.name, app: appName() });
  return (
    <DialogContent>
      {header}
      <VoxnikUiList>
        <OfflineNotice />
        <VoxnikUiListSection>
          <VoxnikUiListRow kind="information" multiline title={question} />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** Takes another app's list into the general one. It resolves exactly when the tags are written. */
export const ConnectListDialog = ({ list }: { list: List }) =>
  createDialog({
    title: t('UNIVERSE.CONNECT_RESOURCE', { app: appName() }),
    body: ({ dialog }) => <Question dialog={dialog} list={list} />,
  });
