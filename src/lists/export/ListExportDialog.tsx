import { t } from '@/localization/t';
import { downloadBlob, type NamedBlob } from '@/platform/files/downloads';
import { viewTypes } from '@/shared/constants/viewTypes';
import type { View } from '@/shared/records/view';
import type { TextKey } from '@/shared/texts/TextKey';
import { ToastService, VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { copyWithToast } from '@/ui/fields/copyWithToast';
import { printBlob } from '@/ui/files/printBlob';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { ChoiceRow } from '@/ui/menus/ChoiceRow';
import { createListExport, type ExportSwitch, type ListExportInput } from './createListExport';

const modes = {
  CSV: {
    exportFormat: 'csv',
    titleTranslateId: 'EXPORT_LIST_DIALOG.HEADING_CSV',
    exportAllTranslateId: 'EXPORT_LIST_DIALOG.EXPORT_ALL_TO_CSV',
    exportFilteredTranslateId: 'EXPORT_LIST_DIALOG.EXPORT_FILTERED_TO_CSV',
  },
  PDF: {
    exportFormat: 'pdf',
    titleTranslateId: 'EXPORT_LIST_DIALOG.HEADING_PRINT',
    exportAllTranslateId: 'EXPORT_LIST_DIALOG.PRINT_ALL',
    exportFilteredTranslateId: 'EXPORT_LIST_DIALOG.PRINT_FILTERED',
  },
} as const;

type ModeKey = keyof typeof modes;

const toggleExportOptions: { key: ExportSwitch; translateId: TextKey; isForCsvOnly?: boolean }[] = [
  { key: 'includeRichText', translateId: 'EXPORT_LIST_DIALOG.KEEP_RICH_TEXT', isForCsvOnly: true },
  { key: 'includeComments', translateId: 'EXPORT_LIST_DIALOG.INCLUDE_COMMENTS' },
  { key: 'includeChecklists', translateId: 'EXPORT_LIST_DIALOG.INCLUDE_CHECKLISTS' },
  { key: 'quoted', translateId: 'EXPORT_LIST_DIALOG.QUOTED', isForCsvOnly: true },
  { key: 'allowDeprecated', translateId: 'EXPORT_LIST_DIALOG.INCLUDE_DEPRECATED_ENTRIES' },
];

const delimiters: { delimiter: string; translateId: TextKey }[] = [
  { delimiter: ',', translateId: 'CSV_DELIMITERS.COMMA' },
  { delimiter: ';', translateId: 'CSV_DELIMITERS.SEMICOLON' },
  { delimiter: ':', translateId: 'CSV_DELIMITERS.COLON' },
  { delimiter: ' ', translateId: 'CSV_DELIMITERS.SPACE' },
  { delimiter: '\t', translateId: 'CSV_DELIMITERS.TABULATOR' },
];

const printExport = (file: NamedBlob, list: string) =>
  printBlob(file).catch(() => {
    const message = t('EXPORT_LIST_DIALOG.ERRORS.PRINTING_FAILED', { list });
    ToastService().create({ type: 'error', message, showOkayButton: true });
  });

/** On a small screen the result appears below what is in view. */
const reveal = (row: HTMLElement | null) => row?.scrollIntoView({ block: 'nearest' });

function ListExport({ mode, ...input }: Omit<ListExportInput, 'exportFormat'> & { mode: (typeof modes)[ModeKey] }) {
  const { exportFormat } = mode;
  const c = useController(createListExport, { ...input, exportFormat });
  const options = c.options$.getValue();
  const isFiltered = c.exportFiltered$.getValue();
  const isGenerating = c.isGenerating$.getValue();
  const exported = c.exported$.getValue();
  const switches = toggleExportOptions.filter(each => exportFormat === 'csv' || !each.isForCsvOnly);

  return (
    <DialogContent>
      <VoxnikUiList>
        <OfflineNotice />
        <VoxnikUiListSection>
          {switches.map(({ key, translateId }) => (
            <VoxnikUiListRow
              key={key}
              tag="label"
              title={t(translateId)}
              multiline
              right={
                <VoxnikUiSwitch
                  value={options[key]}
                  onChange={isOn => c.options$.setValue({ ...options, [key]: isOn })}
                />
              }
            />
          ))}
          {exportFormat === 'csv' && (
            <ChoiceRow
              title={t('EXPORT_LIST_DIALOG.DELIMITERS_HEADING')}
              dialogTitle="Delimiters"
              multiline
              options={delimiters.map(each => ({ value: each.delimiter, displayString: t(each.translateId) }))}
              value={c.delimiter$.getValue()}
              onChange={delimiter => c.delimiter$.setValue(delimiter)}
            />
          )}
          <ChoiceRow
            title={t('EXPORT_LIST_DIALOG.USE_SETTINGS_OF_TABLE_VIEW')}
            dialogTitle={t('SHORTCUTS.SCOPES.TABLE_VIEW')}
            multiline
            options={input.tableViews.map(view => ({ value: view.uuid, displayString: view.name }))}
            value={c.tableViewUuid$.getValue()}
            onChange={uuid => c.tableViewUuid$.setValue(uuid)}
            onClear={() => c.tableViewUuid$.setValue(undefined)}
          />
        </VoxnikUiListSection>
        <VoxnikUiListSection>
          <VoxnikUiListRow
            title={t(mode.exportAllTranslateId)}
            checked={!isFiltered}
            onClick={() => c.exportFiltered$.setValue(false)}
          />
          <VoxnikUiListRow
            title={t(mode.exportFilteredTranslateId)}
            checked={isFiltered}
            disabled={!c.hasFilter}
            onClick={() => c.exportFiltered$.setValue(c.hasFilter)}
          />
        </VoxnikUiListSection>
        <VoxnikUiListSection>
          <VoxnikUiListRow
            kind="action"
            icon={isGenerating ? 'vx vx-settings fa-spin' : 'vx vx-settings'}
            title={
              isGenerating
                ? t('EXPORT_LIST_DIALOG.GENERATING', { format: exportFormat })
                : t('EXPORT_LIST_DIALOG.GENERATE')
            }
            disabled={isGenerating}
            onClick={c.generateExport}
          />
        </VoxnikUiListSection>
        {exported && (
          <>
            <VoxnikUiListSection>
              <VoxnikUiListRow
                icon="vx vx-download"
                title={t('EXPORT_LIST_DIALOG.BUTTONS.DOWNLOAD')}
                onClick={() => downloadBlob(exported).catch(reportDialogFailure)}
              />
              {exportFormat === 'csv' ? (
                <VoxnikUiListRow
                  icon="vx vx-copy"
                  title={t('EXPORT_LIST_DIALOG.BUTTONS.COPY_TO_CLIPBOARD')}
                  onClick={() => copyWithToast(exported.text)}
                />
              ) : (
                <VoxnikUiListRow
                  icon="vx vx-print"
                  title={t('EXPORT_LIST_DIALOG.BUTTONS.PRINT')}
                  onClick={() => printExport(exported, input.list.name)}
                />
              )}
            </VoxnikUiListSection>
            <div ref={reveal} />
          </>
        )}
      </VoxnikUiList>
    </DialogContent>
  );
}

/** Has the server write a list's entries as CSV or PDF. `filter` holds the active terms of the list's current filter. */
export function ListExportDialog(data: Pick<ListExportInput, 'list' | 'filter'> & { mode: ModeKey }) {
  const { list, filter } = data;
  const mode = modes[data.mode];
  return createDialog<void, View[]>({
    title: t(mode.titleTranslateId, { list: list.name }),
    async load() {
      const views = await VoxnikStore().listViews({ listId: list.id }).load();
      return views.filter(view => view.type === viewTypes.TABLE);
    },
    body: ({ data: tableViews }) => <ListExport mode={mode} list={list} filter={filter} tableViews={tableViews} />,
  });
}
