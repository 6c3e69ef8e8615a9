import { untracked } from '@preact/signals';
import { useLayoutEffect, useState } from 'preact/hooks';
import { ObservableValue, type ReadOnlyObservableValue } from './ObservableValue';
import { Scope } from './Scope';

/** Runs a controller once, with the first render's input; its scope ends with the component. */
export function useController<Controller>(create: (scope: Scope) => Controller): Controller;
export function useController<Input, Controller>(
  create: (scope: Scope, input: Input) => Controller,
  input: Input,
): Controller;
export function useController<Input, Controller>(create: (scope: Scope, input?: Input) => Controller, input?: Input) {
  const [{ scope, controller }] = useState(() => {
    const scope = new Scope();
    return { scope, controller: untracked(() => create(scope, input)) };
  });
  useLayoutEffect(() => () => scope.destroy(), [scope]);
  return controller;
}

/** A prop as an observable, for a controller that must follow it. */
export function useObservable<T>(value: T): ReadOnlyObservableValue<T> {
  const [value$] = useState(() => new ObservableValue(value));
  useLayoutEffect(() => {
    if (
      !Object.is(
        untracked(() => value$.getValue()),
        value,
      )
    )
      value$.setValue(value);
  }, [value$, value]);
  return value$;
}
