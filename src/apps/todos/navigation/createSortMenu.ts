import { apps } from '@/shared/constants/apps';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { hasTodoTag, isInbox } from '@/shared/todoTags';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';

const tags = apps.todos.resourceTags.listElements;

const isCreationDate = (field: Element) => elementCategoryOf(field)?.name === 'Created_at';

const preferred: ((field: Element) => boolean)[] = [
  field => hasTodoTag(field, tags.title),
  field => hasTodoTag(field, tags.dueDate),
  isCreationDate,
  field => hasTodoTag(field, tags.assignments),
];

const rankOf = (field: Element) => [...preferred, () => true].findIndex(matches => matches(field));

/** Sorts a list's tasks once, by rewriting their manual order. The same field again turns the order round. */
export function createSortMenu(scope: Scope, list$: ReadOnlyObservableValue<List>) {
  const voxnik = VoxnikStore();
  let last: { elementId: number; direction: 'asc' | 'desc' } | undefined;

  const loaded$ = scope.AsyncComputedObservableValue([list$], list => voxnik.elements({ listId: list.id }).load(), []);

  /** Nobody is assigned in the Inbox. */
  const isDisabled = (field: Element) => isInbox(list$.getValue()) && hasTodoTag(field, tags.assignments);

  return {
    fields$: scope.ComputedObservableValue([loaded$, list$], (fields: Element[], list) =>
      fields
        // Until the answer has come, they are those of the list before.
        .filter(field => field.listId === list.id)
        .toSorted((a, b) => rankOf(a) - rankOf(b))
        .slice(0, preferred.length),
    ),
    isDisabled,

    async sortBy(field: Element): Promise<void> {
      if (isDisabled(field)) return;
      const [first, second] = isCreationDate(field) ? (['desc', 'asc'] as const) : (['asc', 'desc'] as const);
      last = {
        elementId: field.id,
        direction: last?.elementId === field.id && last.direction === first ? second : first,
      };
      const orderBy = [last, { column: 'uuid', direction: 'asc' }];
      await voxnik.dispatch(voxnik.entries({ listId: field.listId }).saveVolatileSortOrder({ orderBy }));
    },
  };
}
