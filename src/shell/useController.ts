import { untracked } from '@preact/signals';
import { createContext } from 'preact';
import { useContext, useLayoutEffect, useMemo, useState } from 'preact/hooks';
import { inKeyLayer, type KeyLayer } from './input/keyListenerStack';
import { ObservableValue, type ReadOnlyObservableValue } from './ObservableValue';
import { Scope } from './Scope';

export const NearestKeyLayer = createContext<KeyLayer>(() => 0);

/** Runs a controller once, with the first render's input; its scope ends with the component. */
export function useController<Controller>(create: (scope: Scope) => Controller): Controller;
/** With another `key` it ends and is run anew, while the component's elements stay. */
export function useController<Input, Controller>(
  create: (scope: Scope, input: Input) => Controller,
  input: Input,
  key?: string,
): Controller;
export function useController(create: (scope: Scope, input?: unknown) => unknown, input?: unknown, key?: string) {
  const keyLayer = useContext(NearestKeyLayer);
  const { scope, controller } = useMemo(() => {
    const scope = new Scope();
    try {
      return { scope, controller: inKeyLayer(keyLayer, () => untracked(() => create(scope, input))) };
    } catch (error) {
      scope.destroy();
      throw error;
    }
  }, [key]);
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
