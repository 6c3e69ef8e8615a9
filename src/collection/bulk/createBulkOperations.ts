import { EntryService } from '@/entries/EntryService';
import { tellOfArchived } from '@/entries/archiveEntry';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import type { ActionPayload } from '@/sdk/core/protocol/actions';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { FilterTree } from '@/shared/records/view';
import { loader } from '@/shell/loader';
import {
  CollectionService,
  CollectionServiceSelectedEntries,
  ToastService,
  VoxnikConfirmService,
  VoxnikStore,
} from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { ListFilter } from '../filter/ListFilter';

/**
 * The entries of an operation. If its flag for "all" is set, these are all that pass the filter, except those that are
 * named here. Otherwise they are only the named ones.
 */
interface Entries {
  list: List;
  listEntryUuids: string[];
  filter?: ListFilter | FilterTree | null;
}

interface ValueChange extends Pick<Entries, 'list' | 'filter'> {
  listElement: Element;
  bulkOperationMode: ActionPayload<'BULK_ACTION_LIST_ENTRIES'>['bulkAction'];
  valueToSet: unknown;
  valueToReplace?: unknown;
  /** Changes the selected entries, and not all that pass the filter. */
  useSelection?: boolean;
  returnLimit?: number;
}

interface ArchivedEntries extends Entries {
  /** The number of entries that the confirmation names. */
  count: number;
  /** Runs after the person has confirmed, which may have taken a while. If it rejects, nothing is changed. */
  verify?(): Promise<void>;
}

type Outcome = Promise<Entry[]>;

/**
 * Changes to many entries. Each is one action. When the person declines the confirmation, it rejects with
 * `DialogClosed`.
 */
export interface BulkOperations {
  /** Asks which field is to change and how. */
  openModalAndSetValues(
    entries: Pick<ValueChange, 'list' | 'filter' | 'useSelection'> & { selectedListElementInDialog?: Element },
  ): Outcome;
  setValuesOfListEntriesViaFilter(change: ValueChange): Outcome;
  /** Without a count, all that pass the filter are counted. */
  deprecateListEntriesViaFilter(
    entries: Entries & { listElements: Element[]; shouldDeleteAll: boolean; count?: number },
  ): Outcome;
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

const treeOf = (filter: Entries['filter']) =>
  (filter instanceof ListFilter ? filter.buildFilterCriteria() : filter) ?? {};
const entriesOf = (list: List) => VoxnikStore().entries({ listId: list.id });
const pluralOf = (list: List) => ({ entryNamePlural: entryNameOf({ list, plural: true }) });
const amountOf = (list: List, count: number) => ({ count, entryName: entryNameOf({ list, amount: count }) });
const countOf = async (list: List, filter: Entries['filter']) =>
  (await entriesOf(list).count({ filter: treeOf(filter) })).filteredTotal;
const withSpinner = (title: string, outcome: Outcome) => ToastService().createSpinner(outcome, { title });

/** Turns a date object of the date library into a plain one, since only that can be sent to the host. */
const sendable = (value: unknown) => (value as { toDate?(): Date } | null | undefined)?.toDate?.() ?? value;

function selectionOf(list: List) {
  const selections = CollectionServiceSelectedEntries();
  const key = { listId: list.id };
  return { selectAll: selections.getSelectAllFlag(key), listEntryUuids: selections.getSelectedListEntryUuids(key) };
}

const countSelected = (list: List) => CollectionServiceSelectedEntries().countSelectedListEntries({ listId: list.id });

function requireOpenList(): List {
  const list = CollectionService().getList();
  if (!list) throw new Error('No list is open.');
  return list;
}

export function createBulkOperations(): BulkOperations {
  const operations: BulkOperations = {
    async openModalAndSetValues({ selectedListElementInDialog, ...entries }) {
      const { list, filter, useSelection } = entries;
      const listElements = await VoxnikStore().elements({ listId: list.id }).load();
      const count = useSelection ? countSelected(list) : await countOf(list, filter);
      return SetValueDialog({
        list,
        listElements,
        count,
        selectedListElement: selectedListElementInDialog,
        isByFilter: !useSelection || selectionOf(list).selectAll,
        apply: (listElement, { bulkAction, value, replaceWith }) =>
          operations.setValuesOfListEntriesViaFilter({
            ...entries,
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

    setValuesOfListEntriesViaFilter({ list, bulkOperationMode, valueToSet, returnLimit = 100, ...change }) {
      const action = entriesOf(list).bulkAction({
        ...(change.useSelection ? selectionOf(list) : { selectAll: true, listEntryUuids: [] }),
        ...(bulkOperationMode === 'replace'
          ? { value: sendable(change.valueToReplace), replaceWith: sendable(valueToSet) }
          : { value: sendable(valueToSet) }),
        filter: treeOf(change.filter),
        listElementId: change.listElement.id,
        bulkAction: bulkOperationMode,
        returnLimit,
      });
      return withSpinner(t('BULK_OPERATIONS.CHANGING_VALUES'), dispatchAndExplain(action));
    },

    async deprecateListEntriesViaFilter({ list, listElements, listEntryUuids, shouldDeleteAll, filter, ...given }) {
      const count = given.count ?? (await countOf(list, filter));
      const question = t('LIST_ENTRIES.DEPRECATE_COUNTED_ENTRIES', amountOf(list, count));
      await VoxnikConfirmService().confirm({
        title: question,
        text: t('LIST_ENTRIES.CONFIRM_DEPRECATION', pluralOf(list)),
        okButtonText: question,
        okButtonClass: 'voxnik-button-danger',
      });
      const removeEntriesFromReferences =
        listElements.some(element => elementCategoryOf(element)?.name === 'References') &&
        (await EntryService.openDeprecationConfirmationForEntriesContainingReferences({
          list,
          listEntriesTotal: count,
        }));
      const action = entriesOf(list).deprecate({
        listEntryUuids,
        shouldDeleteAll,
        filter: treeOf(filter),
        removeEntriesFromReferences,
        deprecatedAt: new Date(),
      });
      const title = t('LIST_ENTRIES.DEPRECATING_ENTRIES', pluralOf(list));
      const archived = await withSpinner(title, dispatchAndExplain(action));
      tellOfArchived(archived);
      return archived;
    },

    async deleteListEntriesViaFilter({ list, listEntryUuids, shouldDeleteAll, filter, count, verify }) {
      await VoxnikConfirmService().confirmDelete({
        title: t('LIST_ENTRIES.DELETE_ENTRIES', amountOf(list, count)),
        text: t('LIST_ENTRIES.CONFIRM_DELETION', pluralOf(list)),
      });
      await verify?.();
      const action = entriesOf(list).delete({ listEntryUuids, shouldDeleteAll, filter: treeOf(filter) });
      return withSpinner(t('LIST_ENTRIES.DELETING_ENTRIES', pluralOf(list)), dispatchAndExplain(action));
    },

    async restoreListEntriesViaFilter({ list, listEntryUuids, shouldRestoreAll, filter, count, verify }) {
      await VoxnikConfirmService().confirm({
        title: t('LIST_ENTRIES.RESTORE_ENTRIES', amountOf(list, count)),
        text: t('LIST_ENTRIES.CONFIRM_RESTORE', pluralOf(list)),
        okButtonText: t('BUTTONS.RESTORE'),
      });
      await verify?.();
      const action = entriesOf(list).restore({ listEntryUuids, shouldRestoreAll, filter: treeOf(filter) });
      return withSpinner(t('LIST_ENTRIES.RESTORING_ENTRIES', pluralOf(list)), dispatchAndExplain(action));
    },

    async deprecateSelectedListEntries() {
      const list = requireOpenList();
      const { selectAll, listEntryUuids } = selectionOf(list);
      const archived = await operations.deprecateListEntriesViaFilter({
        list,
        listElements: CollectionService().getElements(),
        listEntryUuids,
        shouldDeleteAll: selectAll,
        filter: CollectionService().getFilterOfShown(),
        count: countSelected(list),
      });
      CollectionServiceSelectedEntries().resetSelection({ listId: list.id });
      return archived;
    },

    async copySelectedListEntries() {
      const list = requireOpenList();
      const { selectAll, listEntryUuids } = selectionOf(list);
      const filter = CollectionService().getFilterOfShown();
      await VoxnikConfirmService().confirm({
        title: t('LIST_ENTRIES.DUPLICATE_COUNTED_ENTRIES', amountOf(list, countSelected(list))),
        text: t('LIST_ENTRIES.CONFIRM_COPY', pluralOf(list)),
        okButtonText: t('LIST_ENTRIES.DUPLICATE'),
      });
      return dispatchAndExplain(entriesOf(list).copy({ listEntryUuids, shouldCopyAll: selectAll, filter }));
    },
  };
  return operations;
}
