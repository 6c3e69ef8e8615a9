import { insertTyped } from '@/controls/cells/insertTyped';
import { listen } from '@/shell/dom/listen';
import { listenForKeys } from '@/shell/input/listenForKeys';
import type { Scope } from '@/shell/Scope';
import { nextFrame } from '@/shell/timing/nextFrame';

/** The title on a card, and in the details. */
const titleFields = '.voxnik-badge-title-input, .voxnik-entry-details__title [contenteditable]';

/** In ms. The code of the details may have to be fetched first. */
const LONGEST_WAIT = 5000;

/**
 * For a node that is being created: keeps what somebody types before its title field has appeared, and then types it
 * there. Otherwise the keys would be taken for shortcuts. A title that the filter has filled in is selected, so that
 * typing replaces it.
 */
export function awaitTitleField(scope: Scope) {
  const waiting = scope.child();
  let text = '';
  let isComplete = false;
  listenForKeys(waiting, {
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

  function begin(field: HTMLElement) {
    if (waiting.isDestroyed || document.activeElement !== field) return;
    waiting.destroy();
    getSelection()?.selectAllChildren(field);
    if (text) insertTyped(text);
    if (isComplete) field.blur();
  }
  waiting.add(
    listen(document, 'focusin', ({ target }) => {
      // The field still places its caret while it takes the focus.
      if ((target as Element).matches(titleFields)) queueMicrotask(() => begin(target as HTMLElement));
    }),
  );

  return {
    /** Waits for the field, and asks for it in each frame. */
    async hasCome(ask?: () => void): Promise<void> {
      const latest = performance.now() + LONGEST_WAIT;
      while (!waiting.isDestroyed && performance.now() < latest) {
        ask?.();
        await new Promise<void>(nextFrame);
      }
    },
    end: () => waiting.destroy(),
  };
}
