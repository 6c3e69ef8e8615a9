import { apps } from '@/shared/constants/apps';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { hasTodoTag, isInbox } from '@/shared/todoTags';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';

const tags = apps.todos.resourceTags.listElements;

export interface SortChoice {
  /** Absent for the creation date of a list that has no field to show it. */
  field?: Element;
  isDisabled?: boolean;
}

const isCreationDate = ({ field }: SortChoice) => !field || elementCategoryOf(field)?.name === 'Created_at';
const isTagged = (tag: string) => (choice: SortChoice) => !!choice.field && hasTodoTag(choice.field, tag);

const preferred = [isTagged(tags.title), isTagged(tags.dueDate), isCreationDate, isTagged(tags.assignments)];

const rankOf = (choice: SortChoice) => [...preferred, () => true].findIndex(matches => matches(choice));

function choicesOf(fields: Element[], list: List): SortChoice[] {
  // Until the answer has come, the fields are those of the list before.
  if (fields[0]?.listId !== list.id) return [];
  // Nobody is assigned in the Inbox.
  const choices = fields.map(field => ({ field, isDisabled: isInbox(list) && hasTodoTag(field, tags.assignments) }));
  const all: SortChoice[] = choices.some(isCreationDate) ? choices : [...choices, {}];
  return all.toSorted((a, b) => rankOf(a) - rankOf(b)).slice(0, preferred.length);
}

/** Sorts a list's tasks once, by rewriting their manual order. The same choice again turns the order round. */
export function createSortMenu(scope: Scope, list$: ReadOnlyObservableValue<List>) {
  const voxnik = VoxnikStore();
  let last: { listId: number; elementId?: number; direction: 'asc' | 'desc' } | undefined;

  const fields$ = scope.AsyncComputedObservableValue([list$], list => voxnik.elements({ listId: list.id }).load(), []);

  return {
    choices$: scope.ComputedObservableValue([fields$, list$], choicesOf),

    async sortBy(choice: SortChoice): Promise<void> {
      if (choice.isDisabled) return;
      const [listId, elementId] = [list$.getValue().id, choice.field?.id];
      const [first, second] = isCreationDate(choice) ? (['desc', 'asc'] as const) : (['asc', 'desc'] as const);
      const isAgain = last?.listId === listId && last.elementId === elementId && last.direction === first;
      const direction = isAgain ? second : first;
      last = { listId, elementId, direction };
      const orderBy = [
        elementId ? { elementId, direction } : { column: 'origin_created_at', direction },
        { column: 'uuid', direction: 'asc' },
      ];
      await voxnik.dispatch(voxnik.entries({ listId }).saveVolatileSortOrder({ orderBy }));
    },
  };
}
