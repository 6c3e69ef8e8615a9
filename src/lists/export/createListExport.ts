import { formatSettings } from '@/localization/formatSettings';
import { VoxnikLanguageService } from '@/localization/VoxnikLanguageService';
import type { List } from '@/shared/records/list';
import type { FilterTree, View } from '@/shared/records/view';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { waitForSaves } from '@/shell/waitForSaves';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { ListModelService } from '../data/ListModelService';

export interface ListExportInput {
  exportFormat: 'csv' | 'pdf';
  list: Pick<List, 'id' | 'name'>;
  filter?: FilterTree | null;
  tableViews: View[];
}

const defaultOptions = {
  includeRichText: true,
  includeComments: true,
  includeChecklists: true,
  quoted: false,
  allowDeprecated: false,
};

export type ExportSwitch = keyof typeof defaultOptions;

/** Spreadsheets read a file without it in the system's own encoding. */
const byteOrderMark = '\uFEFF';

function columnsOf(view: View | undefined) {
  const settings: Record<string, unknown> = view?.settings ?? {};
  return {
    elementOrder: (settings.elementOrder as string[] | undefined) ?? [],
    hiddenElements: Object.keys(settings).filter(key => (settings[key] as { isHidden?: unknown })?.isHidden === true),
  };
}

/** The choices of one export and its last result, which stays until the next one is asked for. */
export function createListExport(_scope: Scope, { exportFormat, list, filter, tableViews }: ListExportInput) {
  const hasFilter = Object.keys(filter ?? {}).length > 0;
  const options$ = new ObservableValue(defaultOptions);
  const delimiter$ = new ObservableValue(',');
  const tableViewUuid$ = new ObservableValue<string | undefined>(tableViews[0]?.uuid);
  const exportFiltered$ = new ObservableValue(false);
  const isGenerating$ = new ObservableValue(false);
  const exported$ = new ObservableValue<{ blob: Blob; filename: string; text?: string } | null>(null);

  async function request() {
    requireConnection();
    // The server writes the file, and should know what has just been changed here.
    await waitForSaves();
    const answer = await ListModelService.exportList({
      listId: list.id,
      exportFormat,
      dateFormat: formatSettings().dateFormat,
      language: VoxnikLanguageService.getSelectedLanguage().key,
      ...columnsOf(tableViews.find(view => view.uuid === tableViewUuid$.getValue())),
      filter: hasFilter && exportFiltered$.getValue() ? filter! : undefined,
      ...options$.getValue(),
      delimiter: delimiter$.getValue(),
    });
    if (!('string' in answer)) return { blob: new Blob([answer as Blob], { type: 'application/pdf' }) };
    return { text: answer.string, blob: new Blob([byteOrderMark, answer.string], { type: 'text/csv;charset=UTF-8' }) };
  }

  async function generateExport() {
    if (isGenerating$.getValue()) return;
    isGenerating$.setValue(true);
    exported$.setValue(null);
    await request().then(
      result => exported$.setValue({ ...result, filename: `${list.name}.${exportFormat}` }),
      reportDialogFailure,
    );
    isGenerating$.setValue(false);
  }

  return { hasFilter, options$, delimiter$, tableViewUuid$, exportFiltered$, isGenerating$, exported$, generateExport };
}
