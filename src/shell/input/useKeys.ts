import { useMemo, useRef } from 'preact/hooks';
import { useController } from '../useController';
import { useLatest } from '../components/useLatest';
import { createKeyAccess, type KeyAccess, type KeyListenerOptions } from './listenForKeys';

/** Claims keys while the component lives and `isActive` holds; becoming active puts it on top. */
export function useKeys(options: KeyListenerOptions & { isActive?: boolean }): KeyAccess {
  const { isActive = true } = options;
  const latest = useLatest(options);
  const access = useController(scope =>
    createKeyAccess(scope, {
      identifier: options.identifier,
      accepts: event => latest.current.accepts?.(event) ?? true,
      onKey: options.onKey && (event => latest.current.onKey?.(event)),
    }),
  );
  // While rendering, not in an effect: effects run for children first, which would put a dialog above its own fields.
  useMemo(() => (isActive ? access.requestExclusiveKeyAccess() : access.releaseExclusiveKeyAccess()), [isActive]);
  return access;
}

/** For fields: keeps typed keys from the shortcuts. Spread the result on the element, or call it from own handlers. */
export function useKeysWhileFocused(options: KeyListenerOptions = {}) {
  const field = useRef<Element | null>(null);
  const access = useKeys({
    ...options,
    isActive: false,
    // A field that is removed or disabled loses the focus without a blur event.
    accepts: event => field.current === document.activeElement && (options.accepts?.(event) ?? true),
  });
  return {
    onFocus() {
      field.current = document.activeElement;
      access.requestExclusiveKeyAccess();
    },
    onBlur: access.releaseExclusiveKeyAccess,
  };
}
