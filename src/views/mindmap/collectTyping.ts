import { insertTyped } from '@/controls/cells/insertTyped';
import { listenForKeys } from '@/shell/input/listenForKeys';
import type { Scope } from '@/shell/Scope';

/**
 * Holds back what somebody types while the field for it is still on its way, for otherwise it would be taken for
 * shortcuts. The result hands it to the field that has the focus by then, or with false drops it.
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
