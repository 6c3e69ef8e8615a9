import { useLayoutEffect } from 'preact/hooks';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { listen } from '@/shell/dom/listen';
import { Scope } from '@/shell/Scope';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import type { DragGroup } from '@/ui/drag/DragGroup';

/** In px. A dragged card that comes this near to the top sends the panel away; this near to the bottom, it is back. */
const TOP = 100;
const BOTTOM = 50;

/**
 * On a phone the panel covers the view. It makes way for a card that is dragged up, and closes once the card has been
 * dropped there.
 */
export function useStepAside<Item, Id>(
  dialog: Pick<DialogHandle, 'setAside' | 'submit'>,
  group: DragGroup<Item, Id>,
  wasDropped: () => boolean,
): void {
  useLayoutEffect(() => {
    if (!voxnikIsOnMobilePhone) return undefined;
    const scope = new Scope();
    let drag: Scope | undefined;

    function onMove({ clientY }: PointerEvent) {
      if (clientY < TOP) dialog.setAside(true);
      else if (clientY > innerHeight - BOTTOM) dialog.setAside(false);
    }
    function end() {
      drag?.destroy();
      drag = undefined;
      // The drop follows in the same task.
      queueMicrotask(() => (wasDropped() ? void dialog.submit() : dialog.setAside(false)));
    }
    scope.add(
      group.dragged$.onChange(dragged => {
        if (dragged === null) return drag && end();
        drag ??= scope.child();
        drag.add(listen(window, 'pointermove', onMove, { capture: true }));
      }),
    );
    return () => scope.destroy();
  }, []);
}
