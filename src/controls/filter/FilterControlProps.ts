import type { Condition, TermElement } from '@/collection/filter/ListFilterTerm';

export interface FilterControlProps {
  listId: number;
  element: TermElement;
  /** By the filter keys of the field's type. Those of a saved filter may come from any writer. */
  values: Condition['values'];
  /** Takes all values of the term. */
  onChange(values: Condition['values']): void;
  autofocus: boolean;
}
