import { formatSettings } from '@/localization/formatSettings';
import { t } from '@/localization/t';
import type { WorkspaceWithLists } from '@/shared/records/list';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { createDialog, type DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogProps } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiTextarea } from '@/ui/fields/VoxnikUiTextarea';
import { readTableFile } from '@/platform/files/readTableFile';
import { chooseLocalFiles } from '@/ui/files/chooseLocalFiles';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikListImporters } from '../listImporters';
import { CSVImportPreviewDialog } from './CSVImportPreviewDialog';
import { exampleTable } from './exampleTable';
import { readableSize } from './readableSize';
import './csvImport.css';

type OfWorkspace = { workspace: WorkspaceWithLists };

function createCsvInput(scope: Scope) {
  const csvString$ = new ObservableValue('');
  const pasted$ = new ObservableValue('');
  const file$ = new ObservableValue<File | null>(null);
  const isReadingFile$ = new ObservableValue(false);
  const beginReading = scope.newestOnly();
  // What was given last counts, the file or the pasted table.
  scope.add(
    pasted$.onChange(text => {
      beginReading();
      isReadingFile$.setValue(false);
      csvString$.setValue(text);
    }),
  );

  return {
    csvString$: csvString$.readOnly(),
    pasted$,
    file$: file$.readOnly(),
    isReadingFile$: isReadingFile$.readOnly(),
    showExampleData: () => pasted$.setValue(exampleTable(formatSettings().dateFormat)),

    /** Whether the file is the table now. */
    async updateFileInfo(file: File): Promise<boolean> {
      const isNewest = beginReading();
      file$.setValue(file);
      csvString$.setValue('');
      isReadingFile$.setValue(true);
      try {
        const text = await readTableFile(file);
        if (isNewest()) csvString$.setValue(text);
        return isNewest();
      } finally {
        if (isNewest()) isReadingFile$.setValue(false);
      }
    },
  };
}

function TableInput({ dialog, workspace }: DialogProps & OfWorkspace) {
  const c = useController(createCsvInput);
  const file = c.file$.getValue();
  const isReading = c.isReadingFile$.getValue();

  async function showPreview() {
    const csvString = c.csvString$.getValue();
    if (csvString)
      await CSVImportPreviewDialog({ workspace, csvString, previewName: c.file$.getValue()?.name }).open({
        containerKey: dialog.containerKey,
      });
  }
  dialog.onSubmit(() => {
    showPreview().catch(reportDialogFailure);
    return stayOpen;
  });
  async function chooseFile() {
    const [chosen] = await chooseLocalFiles({});
    if (chosen && (await c.updateFileInfo(chosen))) await showPreview();
  }

  return (
    <>
      <DialogHeader
        submitButton={
          <Button
            kind="primary"
            disabled={!c.csvString$.getValue()}
            onClick={() => void showPreview().catch(reportDialogFailure)}
          >
            {t('CSV_IMPORT.PREVIEW_BUTTON')}
          </Button>
        }
      />
      <DialogContent>
        <VoxnikUiList>
          <OfflineNotice />
          <VoxnikUiListSection
            header={t('CSV_IMPORT.IMPORT_FILE.TITLE')}
            footer={t('CSV_IMPORT.IMPORT_FILE.DESCRIPTION')}
          >
            <VoxnikUiListRow
              kind="action"
              icon="vx vx-attachment"
              title={t('CSV_IMPORT.IMPORT_FILE.FILE_BUTTON')}
              right={isReading ? <Spinner /> : file && `${file.name} ${readableSize(file.size)}`}
              onClick={() => void chooseFile().catch(reportDialogFailure)}
            />
          </VoxnikUiListSection>
          <VoxnikUiListSection
            header={t('CSV_IMPORT.IMPORT_CLIPBOARD.TITLE')}
            footer={t('CSV_IMPORT.IMPORT_CLIPBOARD.DESCRIPTION')}
          >
            <VoxnikUiListRow
              kind="action"
              icon="fa fa-magic"
              title={t('CSV_IMPORT.IMPORT_CLIPBOARD.EXAMPLE_DATA_BUTTON')}
              onClick={c.showExampleData}
            />
            <VoxnikUiListRow
              title={
                <VoxnikUiTextarea
                  class="voxnik-csv-import__paste"
                  rows={5}
                  placeholder={t('CSV_IMPORT.IMPORT_CLIPBOARD.PLACEHOLDER')}
                  model={c.pasted$}
                />
              }
            />
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}

/** Takes a table from a file or from the clipboard. The next page shows how it is read, and imports it. */
export const CreateListFromCsvDialog = ({ workspace }: OfWorkspace): DialogOpener =>
  createDialog({
    title: VoxnikListImporters.CSV.name,
    isWizard: true,
    body: props => <TableInput {...props} workspace={workspace} />,
  });
