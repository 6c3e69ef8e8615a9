import { insertTyped } from '@/controls/cells/insertTyped';
import { listenForKeys } from '@/shell/input/listenForKeys';
import type { Scope } from '@/shell/Scope';

/**
 * Keeps what somebody types before the text field for it has appeared. Otherwise the keys would be taken for shortcuts.
 * The returned function types the text into the field that has the focus by then, or drops it when it is given false.
 */
export function collectTyping(scope: Scope): (isWanted: boolean) => void {
  const collecting = scope.child();
  let text = '';
  let isComplete = false;
  listenForKeys(collecting, {
    onKey(event) {
      const { key, ctrlKey, metaKey, altKey } = event;
      if (metaKey || ctrlKey !== altKey || (event.target as Element).matches(':read-write')) return;
      event.preventDefault();
      if (isComplete) return;
      if (key === 'Enter') isComplete = text !== '';
      else if (key === 'Backspace') text = text.slice(0, -1);
      else if (key.length === 1) text += key;
    },
  });
  return isWanted => {
    collecting.destroy();
    if (!isWanted || !text) return;
    insertTyped(text);
    if (isComplete) (document.activeElement as HTMLElement).blur();
  };
}
