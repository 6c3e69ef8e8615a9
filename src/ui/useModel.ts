import { useState } from 'preact/hooks';
import type { ObservableValue } from '@/shell/ObservableValue';

/** A control is bound either to an observable, or to a value and a callback. */
export interface ModelProps<T> {
  model?: ObservableValue<T>;
  value?: T;
  onChange?: (value: T) => void;
}

/** What a control shows and how it changes that. Bound to nothing, it keeps the value itself. */
export function useModel<T>({ model, value, onChange }: ModelProps<T>, initial: T): [T, (value: T) => void] {
  const [own, setOwn] = useState(initial);
  const set = (newValue: T) => {
    if (model) model.setValue(newValue);
    else if (value === undefined) setOwn(() => newValue);
    onChange?.(newValue);
  };
  return [(model ? model.getValue() : value) ?? own, set];
}
