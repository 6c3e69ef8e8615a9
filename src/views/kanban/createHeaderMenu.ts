import { createCategoryForListElement } from '@/collection/createCategoryForListElement';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { taskStateOfLabel } from '@/shared/fields/fieldRules';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import {
  BulkOperationService,
  CollectionService,
  ToastService,
  VoxnikConfirmService,
  VoxnikStore,
} from '@/shell/services';
import { DialogClosed } from '@/ui/dialogs/DialogClosed';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { mayInList } from '@/ui/permissions/mayInList';
import { indexOfCombination, isSame, type Combination, type Place } from './combinations';
import type { Board } from './createBoard';

export interface HeaderMenuInput {
  board: Board;
  axis: 'x' | 'y';
  place: Place;
}

/**
 * The menu of a column or a swimlane. On a board with both, its bulk changes apply only to the cell under which it was
 * opened.
 */
export function createHeaderMenu(scope: Scope, { board, axis: name, place }: HeaderMenuInput) {
  const axis = board[name]!;
  const ids = place[name] ?? [];
  const [list, field] = [() => board.list$.getValue(), () => axis.field$.getValue()];
  const joinedName = () => board.titleOf(field(), ids);
  const filter = () => board.buildFilterTree(place);
  const inputModel = new ObservableValue(joinedName());
  const holdsLabels = () => elementCategoryOf(field())?.name === 'Categories';
  const resetName = () => inputModel.setValue(joinedName());
  let isRenaming = false;
  // A text that somebody is typing stays.
  scope.add(axis.field$.onChange((_, before) => inputModel.getValue() === board.titleOf(before, ids) && resetName()));

  const setValues = (valueToSet: Combination) =>
    BulkOperationService().setValuesOfListEntriesViaFilter({
      list: list(),
      filter: filter(),
      listElement: field(),
      bulkOperationMode: 'set',
      valueToSet: [...valueToSet],
    });

  async function renameLabel(newName: string) {
    const from = field();
    const { predefinedCategories = [] } = from.elementData;
    if (!predefinedCategories.some(({ id }) => id === ids[0])) return;
    const renamed = predefinedCategories.map(label => (label.id === ids[0] ? { ...label, name: newName } : label));
    const elementData = { predefinedCategories: renamed };
    await dispatchAndExplain(VoxnikStore().element(from).update({ elementData }, { from }));
  }

  /** Renames the column without a value: the name becomes a new label, which its entries get. */
  async function nameUnlabelled(newName: string) {
    const order = axis.combinations$.getValue();
    const behind = order[indexOfCombination(order, ids) - 1];
    const label = await createCategoryForListElement({ listElement: field(), name: newName });
    if (!label) throw new Error('The new label is missing.');
    await board.moveCombination(axis, [label.id], behind);
    await setValues([label.id]);
    // Entries in other swimlanes, or hidden by the filter, may still have no label. Only if there are none, the old
    // column goes.
    await board.reloadAggregations();
    if (board.figures$.getValue()?.of({ [name]: ids }).total === 0) axis.hide(ids);
  }

  return {
    list,
    field,
    ids,
    joinedName,
    inputModel,
    resetName,
    isEmpty: () => !board.figures$.getValue()?.of(place).filteredTotal,
    /** Not for a combination of several labels, whose name is made of theirs. */
    canBeRenamed: () => holdsLabels() && ids.length < 2 && mayInList(list(), 'updateListElements'),
    /** Not for a single member, whose column would reappear at once, nor for the two labels that mean open and done. */
    canListBeDeleted: () =>
      holdsLabels() ? ids.length > 1 || !taskStateOfLabel(list(), field(), { id: ids[0] }) : ids.length > 1,

    /** Called by Enter and again when the field loses the focus. */
    async renameKanbanList(): Promise<void> {
      const [oldName, newName] = [joinedName(), inputModel.getValue().trim()];
      if (!newName) return resetName();
      if (newName === oldName || isRenaming) return;
      isRenaming = true;
      try {
        await (ids.length ? renameLabel(newName) : nameUnlabelled(newName));
      } catch (error) {
        resetName();
        if (error instanceof DialogClosed) return;
        console.error(error);
        const message = ids.length
          ? t('KANBAN_VIEW.ERRORS.HEADER_RENAME_ERROR', { oldName })
          : t('KANBAN_VIEW.ERRORS.UNTITLED_HEADER_RENAME_ERROR');
        ToastService().create({ type: 'error', message, showOkayButton: true });
      } finally {
        isRenaming = false;
      }
    },

    /** The columns or swimlanes to which the entries can be moved. */
    targets: () =>
      axis.combinations$
        .getValue()
        .filter(other => !isSame(other, ids))
        .map(other => ({ id: other.join('-'), name: board.titleOf(field(), other), identifiers: other })),
    moveEntriesToList: setValues,

    openBulkActionDialog: () =>
      BulkOperationService().openModalAndSetValues({
        list: list(),
        filter: filter(),
        selectedListElementInDialog: field(),
      }),

    deprecateEntriesOfKanbanList: () =>
      BulkOperationService().deprecateListEntriesViaFilter({
        list: list(),
        listElements: CollectionService().getElements(),
        filter: filter(),
      }),

    async deleteKanbanList(): Promise<void> {
      const entries = entryNameOf({ list: list(), plural: true });
      await VoxnikConfirmService().confirmDelete({
        title: t('KANBAN_VIEW.DELETE_LIST_OR_SECTION_CONFIRMATION.TITLE', { name: joinedName() }),
        text: t('KANBAN_VIEW.DELETE_LIST_OR_SECTION_CONFIRMATION.KANBAN_LIST_TEXT', {
          name: joinedName(),
          deprecateEntriesOfKanbanList: t('KANBAN_VIEW.KANBAN_ACTIONS.DEPRECATE_ENTRIES_OF_KANBAN_LIST', { entries }),
        }),
      });
      const { listId, id: elementId } = field();
      const order = VoxnikStore().categorySortOrder({ listId, elementId });
      await dispatchAndExplain(order.deleteCombination({ combination: [...ids] }));
      axis.hide(ids);
    },

    hideKanbanList: async (): Promise<void> => axis.hide(ids),
  };
}
