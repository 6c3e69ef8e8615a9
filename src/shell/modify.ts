import { untracked } from '@preact/signals';
import { produce, type Draft } from 'immer';
import type { ObservableValue } from './ObservableValue';

/** Changes a copy: the recipe edits its draft or returns a replacement. As a method it would cost the first page 4 KB. */
export function modify<T>(value$: ObservableValue<T>, recipe: (draft: Draft<T>) => Draft<T> | void): void {
  const current = untracked(() => value$.getValue());
  value$.setValue(produce(current, recipe));
}
