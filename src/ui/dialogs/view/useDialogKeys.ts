import { useShortcuts } from '@/shell/input/useShortcuts';
import type { DialogPage } from '../DialogPage';
import { topDialogContainer } from '../openDialogContainers';

const takesLineBreaks = (target: EventTarget | null) =>
  target instanceof HTMLTextAreaElement || (target instanceof HTMLElement && target.isContentEditable);

/** Each floating page claims all keys, so that neither the screen nor the pages below it see any. */
export function useDialogKeys(page: DialogPage, isActive: boolean): void {
  // A key that is held down would go on to answer the next dialog as well.
  const isFresh = (event: KeyboardEvent) => !event.repeat && !event.defaultPrevented;
  function submit(event: KeyboardEvent) {
    if (!isFresh(event)) return;
    event.preventDefault();
    void topDialogContainer()?.closeTop('submit', 'submitShortcut');
  }

  useShortcuts(
    'modalScope',
    {
      SUBMIT(_, event) {
        const top = topDialogContainer()?.pages.at(-1);
        if (!top?.config.onlyAcceptSubmitMultilineShortcut && !takesLineBreaks(event.target)) submit(event);
      },
      SUBMIT_MULTILINE: (_, event) => submit(event),
      CLOSE: (_, event) => isFresh(event) && void topDialogContainer()?.closeTop('cancel', 'escKeyPress'),
    },
    { accessId: `voxnik-ui-dialog-${page.handle.id}`, shouldPropagateEventsFurther: false, isActive },
  );
}
