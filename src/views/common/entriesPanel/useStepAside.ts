import { useLayoutEffect } from 'preact/hooks';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { listen } from '@/shell/dom/listen';
import { Scope } from '@/shell/Scope';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import type { DragGroup } from '@/ui/drag/DragGroup';

/**
 * In px. The panel disappears when a dragged card comes this near to the top of the screen, and reappears when it comes
 * this near to the bottom.
 */
const TOP = 100;
const BOTTOM = 50;

/**
 * On a phone the panel covers the view. It disappears while a card is dragged up into the view, and closes if the card
 * was dropped there.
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
      // The drop is handled right after this, so its outcome is known only then.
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
