import { ListModelService } from '@/lists/data/ListModelService';
import { describeError } from '@/localization/describeError';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import type { CsvPreview } from '@/shared/requests/integrationRequests';
import type { TextKey } from '@/shared/texts/TextKey';
import { newUuid } from '@/shared/uuid';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { track } from '@/shell/track';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { withPlaceholders } from '../withPlaceholders';

export interface CsvImport {
  workspace: WorkspaceWithLists;
  csvString: string;
  /** The name of the file that was chosen last. */
  previewName?: string;
}

export interface DelimiterOption {
  name: TextKey;
  delimiter: string;
  icon?: string;
}

export const delimiterOptions: readonly [DelimiterOption, ...DelimiterOption[]] = [
  { name: 'CSV_IMPORT.IMPORT_PREVIEW.AUTOMATIC_DELIMITER', delimiter: 'automatic', icon: 'fa fa-magic' },
  { name: 'CSV_DELIMITERS.COMMA', delimiter: ',' },
  { name: 'CSV_DELIMITERS.SEMICOLON', delimiter: ';' },
  { name: 'CSV_DELIMITERS.COLON', delimiter: ':' },
  { name: 'CSV_DELIMITERS.SPACE', delimiter: ' ', icon: 'fa fa-window-minimize' },
  { name: 'CSV_DELIMITERS.TABULATOR', delimiter: '\t', icon: 'fa fa-long-arrow-right' },
];

interface Choice {
  delimiter: string;
  shouldUseFirstRowAsHeader: boolean;
}

const isUnreadable = (error: unknown) =>
  (error as { code?: unknown } | null)?.code === VoxnikErrorCodes.SPREADSHEET_PARSING_ERROR.code;

/**
 * The server reads the table, each time that another way to read it is chosen. What is imported is always what the
 * newest preview shows.
 */
export function createCsvPreview(scope: Scope, { workspace, csvString, previewName }: CsvImport) {
  const choice$ = new ObservableValue<Choice>({ delimiter: 'automatic', shouldUseFirstRowAsHeader: true });
  const preview$ = new ObservableValue<CsvPreview | null>(null);
  /** Why the table cannot be read as chosen. */
  const parseError$ = new ObservableValue<string | null>(null);
  /** Why there is no preview at all. */
  const failure$ = new ObservableValue<{ error: unknown } | null>(null);
  const isPreparing$ = new ObservableValue(false);
  let previewed = choice$.getValue();

  function take(preview: CsvPreview, asked: Choice) {
    previewed = { ...asked, delimiter: preview.delimiter };
    choice$.setValue(previewed);
    preview$.setValue(preview);
    parseError$.setValue(null);
  }

  function explain(error: unknown) {
    if (isUnreadable(error)) return parseError$.setValue(describeError(error));
    if (!preview$.getValue()) return failure$.setValue({ error });
    reportDialogFailure(error);
    choice$.setValue(previewed);
    parseError$.setValue(null);
  }

  async function request(choice: Choice) {
    requireConnection();
    const body = { name: previewName, importMethod: 'csv', csvString, ...choice } as const;
    return ListModelService.previewCsv(workspace.id, body);
  }

  /** One request at a time, since the whole table travels. What is chosen meanwhile is previewed next. */
  async function previewCsv(): Promise<void> {
    if (isPreparing$.getValue()) return;
    isPreparing$.setValue(true);
    failure$.setValue(null);
    for (let isCurrent = false; !isCurrent;) {
      const asked = choice$.getValue();
      const settle = await request(asked).then(
        preview => () => take(preview, asked),
        error => () => explain(error),
      );
      if (scope.isDestroyed) return;
      isCurrent = asked === choice$.getValue();
      if (isCurrent) settle();
    }
    isPreparing$.setValue(false);
  }

  function choose(changes: Partial<Choice>) {
    choice$.setValue({ ...choice$.getValue(), ...changes });
    void previewCsv();
  }

  void previewCsv();

  return {
    choice$: choice$.readOnly(),
    preview$: preview$.readOnly(),
    parseError$: parseError$.readOnly(),
    failure$: failure$.readOnly(),
    isPreparing$: isPreparing$.readOnly(),
    previewCsv,
    selectDelimiter: (delimiter: string) => choose({ delimiter }),
    toggleHeader: () => choose({ shouldUseFirstRowAsHeader: !choice$.getValue().shouldUseFirstRowAsHeader }),

    /** Called in markup, it follows the preview. */
    canImport: () => !!preview$.getValue() && !isPreparing$.getValue() && parseError$.getValue() === null,

    async importCsv(): Promise<List> {
      requireConnection();
      track('importCsv');
      const list = { name: preview$.getValue()!.name, uuid: newUuid() };
      const body = { list, importMethod: 'csv', csvString, ...previewed } as const;
      return withPlaceholders(workspace, [list], () => ListModelService.importCsv(workspace.shortId, body));
    },
  };
}
