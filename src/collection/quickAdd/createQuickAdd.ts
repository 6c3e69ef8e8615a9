import type { DateEditResult } from '@/controls/dates/DateEditResult';
import { dateValuesOf } from '@/controls/dates/dateValuesOf';
import { getDisplayString } from '@/controls/dates/getDisplayString';
import { keptInput } from '@/controls/text/textDrafts';
import { ListElementGenerator } from '@/lists/elements/ListElementGenerator';
import { describeError } from '@/localization/describeError';
import { t } from '@/localization/t';
import { dueDateFieldOf } from '@/shared/entries/taskFields';
import type { Entry, EntryValues } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ToastService, VoxnikMobileService, VoxnikStore } from '@/shell/services';
import { DialogClosed } from '@/ui/dialogs/DialogClosed';
import type { CloseRequest } from '@/ui/dialogs/DialogHandle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { phoneFileChoosers, type FileChooser } from '@/ui/files/phoneFileChoosers';
import { draftEntry } from '../addItem/draftEntry';
import { attachPhoneFiles } from './phoneFiles';
import type { EntryDate, PickedFile, QuickAddOptions } from './QuickAddOptions';

const noDate: EntryDate = { hasTime: false, date: null, endDate: null, duration: null };
const FAILURE_TIME = 5000;

const isSet = ({ date }: EntryDate) => !!date && !Number.isNaN(new Date(date).getTime());

const fieldsOf = ({ id: listId }: List) => VoxnikStore().elements({ listId }).load();

const dateFieldOf = async (list: List) =>
  dueDateFieldOf(await fieldsOf(list)) ?? ListElementGenerator.getOrCreateDateElementForList({ list });

async function reportFailure(error: unknown, { id: listId }: List) {
  if (error instanceof DialogClosed) return;
  console.error(error);
  const voxnik = VoxnikStore();
  const isOutOfReach = !voxnik.isOnline() && !(await voxnik.isListAvailableOffline({ listId }));
  const message = isOutOfReach ? t('LISTS.ERRORS.NOT_AVAILABLE_OFFLINE') : describeError(error);
  ToastService().create({ type: 'error', message, showOkayButton: true, timeout: FAILURE_TIME });
}

export type QuickAdd = ReturnType<typeof createQuickAdd>;

/**
 * Creates one new entry in any list. The typed text is kept on the device until the entry was created or the person has
 * cancelled.
 */
export function createQuickAdd(scope: Scope, options: QuickAddOptions & { selectedList: List }) {
  const { showListSelection = true, closeOnEscape = true, closeOnClickOutside = true } = options;
  const fileChoosers = phoneFileChoosers();
  const isFilesVisible = fileChoosers.length > 0;
  const ownText$ = options.text$ === undefined ? keptInput(scope, 'quick-add') : undefined;

  const selectedList$ = new ObservableValue(options.selectedList);
  const entryText$ = ownText$ ?? ObservableValue.from<string>(options.text$ ?? '');
  const entryDate$ = ObservableValue.from<EntryDate>(options.date$ ?? noDate);
  const entryFiles$ = ObservableValue.from<PickedFile[]>((isFilesVisible && options.files$) || []);
  const isAddingFile$ = new ObservableValue(false);
  const hasText$ = scope.ComputedObservableValue([entryText$], text => text.trim() !== '');

  if (VoxnikMobileService.isProvided()) {
    VoxnikMobileService().hideFormAccessoryBar(true);
    scope.add(() => VoxnikMobileService().hideFormAccessoryBar(false));
  }

  async function dateValuesFor(list: List): Promise<EntryValues | undefined> {
    const date = entryDate$.getValue();
    if (!isSet(date)) return;
    const element = await (options.getDateElementForList ?? dateFieldOf)(list);
    return element ? dateValuesOf(element, date) : undefined;
  }

  async function create(list: List): Promise<Entry> {
    const text = entryText$.getValue().trim();
    const [defaults, values] = await Promise.all([options.getListEntryDefaults?.({ list }), dateValuesFor(list)]);
    const given = options.getFilterForList?.({ listId: list.id });
    const filter = given && 'buildFilterCriteria' in given ? given.buildFilterCriteria() : given;
    return (await draftEntry({ list, text, defaults, values, filter })).create();
  }

  return {
    options,
    showListSelection,
    selectedList$: selectedList$.readOnly(),
    entryText$,
    hasText$,
    entryDate$,
    entryFiles$: entryFiles$.readOnly(),
    isFilesVisible,
    isAddingFile$: isAddingFile$.readOnly(),
    fileChoosers,

    setSelectedList(list: List | null) {
      if (list && list.uuid !== selectedList$.getValue().uuid) selectedList$.setValue(list);
    },

    /** After a date was cleared, the next one is again a day without a time. */
    setEntryDate({ reminder: _, ...chosen }: DateEditResult) {
      entryDate$.setValue(chosen.date ? chosen : noDate);
    },

    formatEntryDate({ date, ...rest }: EntryDate): string {
      return getDisplayString({ startDate: date, ...rest }) || t('NO_SELECTION');
    },

    async addFile({ choose }: FileChooser): Promise<void> {
      isAddingFile$.setValue(true);
      const file = await choose();
      isAddingFile$.setValue(false);
      const files = entryFiles$.getValue();
      if (file && !files.some(({ uri }) => uri === file.uri))
        entryFiles$.setValue([...files, { uri: file.uri, fileName: file.name, mimetype: file.type }]);
    },

    removeFile({ uri }: PickedFile) {
      entryFiles$.setValue(entryFiles$.getValue().filter(file => file.uri !== uri));
    },

    async onClose({ isCancel, reasonToClose: reason, resolve, reject }: CloseRequest<Entry>): Promise<void> {
      if (isCancel) {
        if ((reason === 'escKeyPress' && !closeOnEscape) || (reason === 'clickOutside' && !closeOnClickOutside)) return;
        if (reason === 'escKeyPress' || reason === 'cancelButtonClicked') ownText$?.setValue('');
        return reject();
      }
      if (!hasText$.getValue()) return;
      const list = selectedList$.getValue();
      const entry = await create(list).catch(error => reportFailure(error, list));
      if (!entry) return;
      attachPhoneFiles(list, entry, entryFiles$.getValue()).catch(reportDialogFailure);
      ownText$?.setValue('');
      resolve(entry);
    },
  };
}
