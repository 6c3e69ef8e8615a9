import { useLayoutEffect } from 'preact/hooks';
import { useLatest } from '@/shell/components/useLatest';
import { listen } from '@/shell/dom/listen';
import type { KeyAccess } from '@/shell/input/listenForKeys';

/**
 * Calls the handler for each typed character while the view has the keyboard, except for keys that a shortcut has
 * handled.
 */
export function useOnPrintableCharacter(
  keys: KeyAccess,
  handler: (event: KeyboardEvent, character: string) => void,
): void {
  const latest = useLatest(handler);
  useLayoutEffect(
    () =>
      listen(document, 'keypress', event => {
        const character = event.key || String.fromCharCode(event.charCode || event.keyCode);
        const isPrintable = /^\P{Cc}$/u.test(character) && !event.metaKey;
        if (isPrintable && keys.hasKeyListenerAccess()) latest.current(event, character);
      }),
    [keys],
  );
}
