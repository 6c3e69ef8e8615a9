import { createContext, type ComponentChildren } from 'preact';
import { useContext, useId, useLayoutEffect, useState } from 'preact/hooks';
import type { ObservableValue } from '@/shell/ObservableValue';

const FormContext = createContext<((key: string, message: string | undefined) => void) | null>(null);

/** Keeps `isValid` true while none of the input rows inside it has an error. */
export function VoxnikForm({ isValid, children }: { isValid: ObservableValue<boolean>; children: ComponentChildren }) {
  const [setErrorMessage] = useState(() => {
    const keysWithError = new Set<string>();
    return (key: string, message: string | undefined) => {
      if (message) keysWithError.add(key);
      else keysWithError.delete(key);
      isValid.setValue(keysWithError.size === 0);
    };
  });
  return <FormContext.Provider value={setErrorMessage}>{children}</FormContext.Provider>;
}

/** Tells the form around a field, if there is one, of the field's error for as long as the field is shown. */
export function useFormError(message: string | undefined): void {
  const setErrorMessage = useContext(FormContext);
  const key = useId();
  useLayoutEffect(() => setErrorMessage?.(key, message), [message]);
  useLayoutEffect(() => () => setErrorMessage?.(key, undefined), []);
}
