import { PitchTodoAppDialog } from '@/accounts/apps/PitchTodoAppDialog';
import { currentApp } from '@/lists/actions/currentApp';
import { t } from '@/localization/t';
import { Text } from '@/localization/Text';
import { serverSetup$ } from '@/platform/serverSetup';
import { apps } from '@/shared/constants/apps';
import { getReadableFileSize } from '@/shared/numbers/getReadableFileSize';
import type { List, Workspace } from '@/shared/records/list';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { createDialog, type DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { chooseLocalFiles } from '@/ui/files/chooseLocalFiles';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { ListChoice } from '../ListChoice';
import { VoxnikListImporters } from '../listImporters';
import { createWunderlistImport } from './createWunderlistImport';

type Into = { workspace?: Pick<Workspace, 'id'> };
type Imported = List[] | Workspace[];

function Steps() {
  const link = serverSetup$.getValue().wunderlistExportUrl;
  const steps = [
    link && <Text id="WUNDERLIST_IMPORT.STEP_1" values={{ link }} />,
    t('WUNDERLIST_IMPORT.STEP_2'),
    t('WUNDERLIST_IMPORT.STEP_3'),
  ].filter(Boolean);
  return (
    <VoxnikUiListSection>
      {steps.map((step, index) => (
        <VoxnikUiListRow key={index} left={`${index + 1}.`} title={step} multiline />
      ))}
    </VoxnikUiListSection>
  );
}

function Import({ dialog, workspace }: Into & { dialog: DialogHandle<Imported> }) {
  const c = useController(createWunderlistImport, { workspace });
  const folders = c.folders$.getValue();
  const file = c.file$.getValue();
  const isReading = c.processing$.getValue();
  const canImport = !isReading && c.selectedLists$.getValue().size > 0;
  dialog.onSubmit(() => (canImport ? c.importLists() : stayOpen));

  async function chooseFile() {
    const [chosen] = await chooseLocalFiles({ accept: 'application/json,.json' });
    if (chosen) await c.readFile(chosen);
  }

  return (
    <>
      <DialogHeader
        submitButton={
          <Button kind="primary" disabled={!canImport} onClick={() => void dialog.submit('voxnik-wunderlist-import')}>
            {t('BUTTONS.IMPORT')}
          </Button>
        }
      />
      <DialogContent>
        <OfflineNotice />
        {isReading ? (
          <Spinner block />
        ) : folders.length ? (
          <ListChoice
            folders={folders}
            selected={c.selectedLists$.getValue()}
            onSelect={selected => c.selectedLists$.setValue(selected)}
            excludeCompletedTasks={c.excludeCompletedTasks$.getValue()}
            onExcludeCompletedTasks={isOn => c.excludeCompletedTasks$.setValue(isOn)}
          />
        ) : (
          <>
            <VoxnikUiList>
              <Steps />
              <VoxnikUiListSection>
                <VoxnikUiListRow
                  kind="action"
                  icon="vx vx-attachment"
                  multiline
                  title={t('WUNDERLIST_IMPORT.SELECT_JSON_FILE')}
                  right={file && `${file.name} (${getReadableFileSize(file.size)})`}
                  onClick={() => void chooseFile()}
                />
              </VoxnikUiListSection>
            </VoxnikUiList>
            {file && <ContentPlaceholder icon="vx vx-favorites-o" title={t('WUNDERLIST_IMPORT.NO_LISTS')} />}
          </>
        )}
      </DialogContent>
    </>
  );
}

/** Brings lists over from an export file: into the workspace or, without one, into folders of their own. */
export const WunderlistImportDialog = ({ workspace }: Into): DialogOpener<Imported> =>
  createDialog<Imported>({
    title: VoxnikListImporters.WUNDERLIST.name,
    isWizard: true,
    // The general app first suggests the to-do app, which suits these tasks better.
    load: async () => void (currentApp().type === apps.base.type && (await PitchTodoAppDialog().open())),
    body: ({ dialog }) => <Import dialog={dialog} workspace={workspace} />,
  });
