import { delay } from 'es-toolkit';
import { EntryService } from '@/entries/EntryService';
import { tellOfArchived } from '@/entries/archiveEntry';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import type { ActionName, ActionObjectOf, ActionPayload } from '@/sdk/core/protocol/actions';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { IsoTime } from '@/shared/records/base';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { FilterTree } from '@/shared/records/view';
import { newestOnly } from '@/shared/newestOnly';
import { loader } from '@/shell/loader';
import {
  CollectionService,
  CollectionServiceSelectedEntries,
  ToastService,
  VoxnikConfirmService,
  VoxnikStore,
} from '@/shell/services';
import { waitForSaves } from '@/shell/waitForSaves';
import { askWithCount } from '@/ui/dialogs/askWithCount';
import { DialogClosed } from '@/ui/dialogs/DialogClosed';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { guardLateQuestion } from '@/ui/dialogs/view/useDialogFocus';
import { ListFilter } from '../filter/ListFilter';

/**
 * The entries of an operation. If its flag for "all" is set, these are all that pass the filter, except those that are
 * named here. Otherwise they are only the named ones.
 */
interface Entries extends Filtered {
  listEntryUuids: string[];
}

interface Filtered {
  list: List;
  filter?: ListFilter | FilterTree | null;
}

interface ValueChange extends Filtered {
  listElement: Element;
  bulkOperationMode: ActionPayload<'BULK_ACTION_LIST_ENTRIES'>['bulkAction'];
  valueToSet: unknown;
  valueToReplace?: unknown;
  returnLimit?: number;
}

interface ArchivedEntries extends Entries {
  /** The number of entries that the confirmation names. */
  count: number;
  /** Of "all", what was archived later stays as it is. */
  deprecatedUntil?: IsoTime;
  /** Runs after the person has confirmed, which may have taken a while. If it rejects, nothing is changed. */
  verify?(): Promise<void>;
}

type Outcome = Promise<Entry[]>;

/**
 * Changes to many entries. Each is one action. When the person declines the confirmation, it rejects with
 * `DialogClosed`.
 */
export interface BulkOperations {
  /** Asks which field is to change and how. With `useSelection`, only the selected entries change. */
  openModalAndSetValues(entries: Filtered & { useSelection?: boolean; selectedListElementInDialog?: Element }): Outcome;
  setValuesOfListEntriesViaFilter(change: ValueChange): Outcome;
  deprecateListEntriesViaFilter(entries: Filtered & { listElements: Element[] }): Outcome;
  deleteListEntriesViaFilter(entries: ArchivedEntries & { shouldDeleteAll: boolean }): Outcome;
  restoreListEntriesViaFilter(entries: ArchivedEntries & { shouldRestoreAll: boolean }): Outcome;
  /** These three work on the open list's selection. */
  openBulkActionModalForSelectedEntries(): Outcome;
  deprecateSelectedListEntries(): Outcome;
  copySelectedListEntries(): Outcome;
}

const SetValueDialog = lazyDialog(
  loader(() => import('./setValue/SetValueDialog')),
  module => module.SetValueDialog,
);

const treeOf = (filter: Filtered['filter']) =>
  (filter instanceof ListFilter ? filter.buildFilterCriteria() : filter) ?? {};
const entriesOf = (list: List) => VoxnikStore().entries({ listId: list.id });
const pluralOf = (list: List) => ({ entryNamePlural: entryNameOf({ list, plural: true }) });
const amountOf = (list: List, count: number) => ({ count, entryName: entryNameOf({ list, amount: count }) });
const withSpinner = (title: string, outcome: Outcome) => ToastService().createSpinner(outcome, { title });

/**
 * Without a connection, a change of "all" fails at once. If the person could have it tried again later, it would also
 * reach what others have added until then.
 */
async function save<A extends ActionName>(isAll: boolean, action: ActionObjectOf<A>) {
  if (isAll) requireConnection();
  return dispatchAndExplain(action);
}

/** Turns a date object of the date library into a plain one, since only that can be sent to the host. */
const sendable = (value: unknown) => (value as { toDate?(): Date } | null | undefined)?.toDate?.() ?? value;

/** Which entries a change applies to. */
interface Choice {
  /** To be called when the change begins. */
  read(): { selectAll: boolean; listEntryUuids: string[] };
  /** To be called for a question, and again after its answer. */
  count(): number | Promise<number>;
  /** To be called when a question is about to open. It does not if this throws. */
  assertWanted(): void;
}

/** Without an offline copy, the server counts. It knows only what was saved. */
async function countAll<T>({ id: listId }: List, count: () => Promise<T>): Promise<T> {
  if (!(await VoxnikStore().isListAvailableOffline({ listId }))) await waitForSaves();
  try {
    return await count();
  } catch (error) {
    requireConnection();
    throw error;
  }
}

const beginSelection = newestOnly();

/**
 * The open list's selection. After a change of the filter, it takes a moment until it is known how many "all" are. If the
 * person turns to something else meanwhile, or nothing is selected, this rejects.
 */
async function selectionOf(list: List): Promise<Choice> {
  const [openList, selections, key] = [CollectionService(), CollectionServiceSelectedEntries(), { listId: list.id }];
  const [isNewest, assertWanted] = [beginSelection(), guardLateQuestion()];
  const isAll = selections.getSelectAllFlag(key);
  const waitForCount = async () => isAll && countAll(list, openList.whenCounted);
  const isOpen = () => openList.getList()?.id === list.id;
  await waitForCount();
  if (isAll && !(isNewest() && isOpen() && selections.getSelectAllFlag(key))) throw new DialogClosed('selectionEnded');

  const read = selections.keepSelection(key);
  let { count } = read();
  if (count === 0) throw new DialogClosed('nothingSelected');
  return {
    read,
    assertWanted,
    async count() {
      await waitForCount();
      if (isOpen()) ({ count } = read());
      return count;
    },
  };
}

const allOf = ({ list, filter }: Filtered): Choice => ({
  read: () => ({ selectAll: true, listEntryUuids: [] }),
  count: () => countAll(list, async () => (await entriesOf(list).count({ filter: treeOf(filter) })).filteredTotal),
  assertWanted: guardLateQuestion(),
});

function requireOpenList(): List {
  const list = CollectionService().getList();
  if (!list) throw new Error('No list is open.');
  return list;
}

function setValues(choice: Choice, { list, bulkOperationMode, valueToSet, returnLimit = 100, ...change }: ValueChange) {
  const { selectAll, listEntryUuids } = choice.read();
  const action = entriesOf(list).bulkAction({
    selectAll,
    listEntryUuids,
    ...(bulkOperationMode === 'replace'
      ? { value: sendable(change.valueToReplace), replaceWith: sendable(valueToSet) }
      : { value: sendable(valueToSet) }),
    filter: treeOf(change.filter),
    listElementId: change.listElement.id,
    bulkAction: bulkOperationMode,
    returnLimit,
  });
  return withSpinner(t('BULK_OPERATIONS.CHANGING_VALUES'), save(selectAll, action));
}

async function archive(choice: Choice, { list, listElements, filter }: Filtered & { listElements: Element[] }) {
  const hasReferences = listElements.some(element => elementCategoryOf(element)?.name === 'References');
  let removeEntriesFromReferences: boolean | undefined;

  async function ask(count: number) {
    choice.assertWanted();
    const question = t('LIST_ENTRIES.DEPRECATE_COUNTED_ENTRIES', amountOf(list, count));
    await VoxnikConfirmService().confirm({
      title: question,
      text: t('LIST_ENTRIES.CONFIRM_DEPRECATION', pluralOf(list)),
      okButtonText: question,
      okButtonClass: 'voxnik-button-danger',
    });
    removeEntriesFromReferences ??=
      hasReferences &&
      (await EntryService.openDeprecationConfirmationForEntriesContainingReferences({ list, listEntriesTotal: count }));
  }
  // What the person adds while the server counts would be archived too. So changes are counted while the question stands, and
  // a count that is still on its way after the answer is given a moment only.
  const counts: (number | undefined)[] = [];
  async function countNow() {
    const place = counts.push(undefined) - 1;
    return (counts[place] = await choice.count());
  }
  let count = countNow();
  const newestKnown = () => counts.findLast(number => number !== undefined)!;
  const recount = () => void (count = countNow()).catch(() => {});
  const ends = [entriesOf(list).subscribe(recount), entriesOf(list).onReloadNeeded(recount)];
  try {
    await askWithCount(await count, ask, () => Promise.race([count, delay(100).then(newestKnown)]));
  } finally {
    for (const end of ends) end();
  }

  const { selectAll, listEntryUuids } = choice.read();
  const action = entriesOf(list).deprecate({
    listEntryUuids,
    shouldDeleteAll: selectAll,
    filter: treeOf(filter),
    removeEntriesFromReferences,
    deprecatedAt: new Date(),
  });
  const title = t('LIST_ENTRIES.DEPRECATING_ENTRIES', pluralOf(list));
  const archived = await withSpinner(title, save(selectAll, action));
  tellOfArchived(archived);
  return archived;
}

export function createBulkOperations(): BulkOperations {
  const operations: BulkOperations = {
    async openModalAndSetValues({ list, useSelection, selectedListElementInDialog, ...given }) {
      const filter = treeOf(given.filter);
      const choice = useSelection ? await selectionOf(list) : allOf({ list, filter });
      const listElements = await VoxnikStore().elements({ listId: list.id }).load();
      return SetValueDialog({
        list,
        listElements,
        count: await choice.count(),
        countAgain: choice.count,
        assertWanted: choice.assertWanted,
        selectedListElement: selectedListElementInDialog,
        isByFilter: choice.read().selectAll,
        apply: (listElement, { bulkAction, value, replaceWith }) =>
          setValues(choice, {
            list,
            filter,
            ...(bulkAction === 'replace' ? { valueToReplace: value, valueToSet: replaceWith } : { valueToSet: value }),
            listElement,
            bulkOperationMode: bulkAction,
          }),
      }).open();
    },

    openBulkActionModalForSelectedEntries: () =>
      operations.openModalAndSetValues({
        list: requireOpenList(),
        filter: CollectionService().getFilterOfShown(),
        useSelection: true,
      }),

    setValuesOfListEntriesViaFilter: change => setValues(allOf(change), change),
    deprecateListEntriesViaFilter: entries => archive(allOf(entries), entries),

    async deleteListEntriesViaFilter({ list, filter, count, verify, ...chosen }) {
      await VoxnikConfirmService().confirmDelete({
        title: t('LIST_ENTRIES.DELETE_ENTRIES', amountOf(list, count)),
        text: t('LIST_ENTRIES.CONFIRM_DELETION', pluralOf(list)),
      });
      await verify?.();
      const action = entriesOf(list).delete({ ...chosen, filter: treeOf(filter) });
      return withSpinner(t('LIST_ENTRIES.DELETING_ENTRIES', pluralOf(list)), save(chosen.shouldDeleteAll, action));
    },

    async restoreListEntriesViaFilter({ list, filter, count, verify, ...chosen }) {
      await VoxnikConfirmService().confirm({
        title: t('LIST_ENTRIES.RESTORE_ENTRIES', amountOf(list, count)),
        text: t('LIST_ENTRIES.CONFIRM_RESTORE', pluralOf(list)),
        okButtonText: t('BUTTONS.RESTORE'),
      });
      await verify?.();
      const action = entriesOf(list).restore({ ...chosen, filter: treeOf(filter) });
      return withSpinner(t('LIST_ENTRIES.RESTORING_ENTRIES', pluralOf(list)), save(chosen.shouldRestoreAll, action));
    },

    async deprecateSelectedListEntries() {
      const list = requireOpenList();
      const archived = await archive(await selectionOf(list), {
        list,
        listElements: CollectionService().getElements(),
        filter: CollectionService().getFilterOfShown(),
      });
      CollectionServiceSelectedEntries().resetSelection({ listId: list.id });
      return archived;
    },

    async copySelectedListEntries() {
      const list = requireOpenList();
      const choice = await selectionOf(list);
      const filter = CollectionService().getFilterOfShown();
      function ask(count: number) {
        choice.assertWanted();
        return VoxnikConfirmService().confirm({
          title: t('LIST_ENTRIES.DUPLICATE_COUNTED_ENTRIES', amountOf(list, count)),
          text: t('LIST_ENTRIES.CONFIRM_COPY', pluralOf(list)),
          okButtonText: t('LIST_ENTRIES.DUPLICATE'),
        });
      }
      await askWithCount(await choice.count(), ask, choice.count);
      const { selectAll, listEntryUuids } = choice.read();
      return save(selectAll, entriesOf(list).copy({ listEntryUuids, shouldCopyAll: selectAll, filter }));
    },
  };
  return operations;
}
