import { dateLocale } from '@/localization/dateLocale';
import { formatSettings } from '@/localization/formatSettings';
import { t } from '@/localization/t';
import { getFormattedNumberText } from '@/shared/numbers/numberText';
import type { List } from '@/shared/records/list';
import type { CsvPreview } from '@/shared/requests/integrationRequests';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { getIconClassNamesForListElement } from '@/ui/icons/fieldIcons';
import { Icon } from '@/ui/icons/Icon';
import { Spinner } from '@/ui/icons/Spinner';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import { VoxnikUiScrollpane } from '@/ui/scroll/VoxnikUiScrollpane';
import { createCsvPreview, delimiterOptions, type CsvImport, type DelimiterOption } from './createCsvPreview';
import './csvImport.css';

type Column = CsvPreview['header'][number];

function formattedNumber(number: number, { currencyFormat }: Column['elementData']): string {
  const format = { name: currencyFormat?.decimal_digits === 0 ? 'integer' : 'decimal' };
  const { decimalFormat } = formatSettings();
  const text = getFormattedNumberText({ decimalFormat, number, listElement: { elementData: { format } } });
  return currencyFormat?.symbol ? `${currencyFormat.symbol} ${text}` : text;
}

function formattedValue(value: unknown, { elementcategoryName, elementData }: Column): string {
  if (value === null || value === undefined) return '';
  if (elementcategoryName === 'Number') return formattedNumber(Number(value), elementData);
  return elementcategoryName === 'Date' ? dateLocale(String(value), false) : String(value);
}

const classOf = ({ elementcategoryName }: Column) =>
  elementcategoryName === 'Number' ? 'voxnik-csv-preview__number' : undefined;

const PreviewTable = ({ preview, isOutdated }: { preview: CsvPreview; isOutdated: boolean }) => (
  <VoxnikUiScrollpane
    axis="x"
    tabIndex={0}
    role="region"
    aria-label={preview.name}
    aria-busy={isOutdated}
    class={classNames('voxnik-csv-preview', isOutdated && 'voxnik-csv-preview--outdated')}
  >
    <table>
      <thead>
        <tr>
          {preview.header.map(column => (
            <th
              key={column.name}
              scope="col"
              class={classNames(column.isPrimary && 'is-primary', classOf(column))}
              title={column.isPrimary ? t('CSV_IMPORT.PRIMARY_COLUMN') : undefined}
            >
              <Icon name={getIconClassNamesForListElement(column)} />
              {column.name}
            </th>
          ))}
        </tr>
      </thead>
      <tbody>
        {preview.exampleData.map((row, index) => (
          <tr key={index}>
            {preview.header.map(column => (
              <td key={column.name} class={classOf(column)}>
                {formattedValue(row[column.name], column)}
              </td>
            ))}
          </tr>
        ))}
      </tbody>
    </table>
  </VoxnikUiScrollpane>
);

const titleOf = ({ name, icon, delimiter }: DelimiterOption) => (icon ? t(name) : `${t(name)} (${delimiter})`);

function DelimiterRow({ value, onChange }: { value: string; onChange(delimiter: string): void }) {
  const option = delimiterOptions.find(({ delimiter }) => delimiter === value) ?? delimiterOptions[0];
  const title = t('CSV_IMPORT.IMPORT_PREVIEW.DELIMITERS_HEADING');
  const open = () =>
    VoxnikUiSelectDialog({
      title,
      options: delimiterOptions,
      key: 'delimiter',
      getTitleForOption: titleOf,
      getIconClassNamesForOption: ({ icon }) => icon,
      initialOption: option,
    });
  return (
    <DialogToggle
      mode="dropdown"
      preferredDropdownPositionX="left"
      open={open}
      onResult={chosen => chosen && onChange(chosen.delimiter)}
    >
      {toggle => (
        <VoxnikUiListRow
          {...toggle}
          title={title}
          multiline
          disclosure
          right={
            <span class="voxnik-csv-import__delimiter" voxnik-ui-dialog-toggle-anchor="">
              {option.icon ? <Icon name={option.icon} /> : option.delimiter}
              {` ${t(option.name)}`}
            </span>
          }
        />
      )}
    </DialogToggle>
  );
}

function Preview({ dialog, ...table }: CsvImport & { dialog: DialogHandle<List> }) {
  const c = useController(createCsvPreview, table);
  const { delimiter, shouldUseFirstRowAsHeader } = c.choice$.getValue();
  const preview = c.preview$.getValue();
  const parseError = c.parseError$.getValue();
  const failure = c.failure$.getValue();
  const isPreparing = c.isPreparing$.getValue();
  const canImport = c.canImport();
  dialog.onSubmit(() => (c.canImport() ? c.importCsv() : stayOpen));

  return (
    <>
      <DialogHeader
        submitButton={
          <Button
            kind="primary"
            disabled={!canImport}
            onClick={() => void dialog.submit('voxnik-create-list-from-csv-import')}
          >
            {t('CSV_IMPORT.IMPORT_BUTTON')}
          </Button>
        }
      />
      <DialogContent>
        <VoxnikUiList>
          <OfflineNotice />
          <VoxnikUiListSection>
            <VoxnikUiListRow
              tag="label"
              multiline
              title={t('CSV_IMPORT.IMPORT_PREVIEW.USE_FIRST_ROW_AS_HEADER')}
              right={<VoxnikUiSwitch value={shouldUseFirstRowAsHeader} onChange={c.toggleHeader} />}
            />
            <DelimiterRow value={delimiter} onChange={c.selectDelimiter} />
          </VoxnikUiListSection>
          <VoxnikUiListSection>
            {parseError !== null ? (
              <VoxnikUiListRow
                kind="error"
                icon="vx vx-warning"
                role="alert"
                multiline
                title={parseError}
                subTitle={t('CSV_IMPORT.IMPORT_PREVIEW.ERROR_HINT')}
              />
            ) : preview ? (
              <PreviewTable preview={preview} isOutdated={isPreparing} />
            ) : failure ? (
              <LoadFailure error={failure.error} onRetry={c.previewCsv} />
            ) : (
              <Spinner block />
            )}
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}

/** Shows the list that the table would become, and makes it. */
export const CSVImportPreviewDialog = (table: CsvImport) =>
  createDialog<List>({
    title: t('CSV_IMPORT.PREVIEW_BUTTON'),
    isWizard: true,
    dialogClassNames: ['voxnik-ui-dialog--large'],
    body: ({ dialog }) => <Preview dialog={dialog} {...table} />,
  });
