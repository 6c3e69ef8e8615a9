import { listen } from '@/shell/dom/listen';
import { listenForKeys } from '@/shell/input/listenForKeys';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { createMirror } from '../drag/createMirror';
import { followPress, type PressedDrag } from '../drag/followPress';
import './dragUsers.css';

const OVER = 'voxnik-user-dnd-over';
const IN_PROGRESS = 'voxnik-user-dnd-in-progress';
const PICTURE = '.voxnik-user-dnd-source-container > [user-id]';

function handOver(id: number, target: Element) {
  const announce = (detail: unknown) => target.dispatchEvent(new CustomEvent('voxnik-assign-user', { detail }));
  // Somebody who cannot be loaded is not assigned.
  VoxnikStore()
    .user({ id })
    .load()
    .then(announce, () => {});
}

/** The point of the picture that follows the pointer: where it was pressed, or its middle when its row was. */
function gripOf(press: PointerEvent, picture: HTMLElement) {
  if (picture.contains(press.target as Node)) return { x: press.clientX, y: press.clientY };
  const { x, y, width, height } = picture.getBoundingClientRect();
  return { x: x + width / 2, y: y + height / 2 };
}

function carry(gesture: Scope, press: PointerEvent, picture: HTMLElement): PressedDrag {
  const grip = gripOf(press, picture);
  const userId = Number(picture.getAttribute('user-id'));
  const drag = gesture.child();
  const mirror = createMirror(drag, picture, picture.parentElement!);
  const shadow = Object.assign(document.createElement('div'), { className: 'voxnik-user-dnd-shadow' });
  let target: Element | null = null;

  function pointAt(next: Element | null) {
    if (next === target) return;
    target?.classList.remove(OVER);
    shadow.remove();
    target = next;
    target?.classList.add(OVER);
    if (!target?.contains(picture)) target?.append(shadow);
  }

  drag.add(() => pointAt(null));
  document.body.classList.add(IN_PROGRESS);
  drag.add(() => document.body.classList.remove(IN_PROGRESS));
  listenForKeys(drag, { identifier: 'voxnikUserDnd', onKey: event => event.key === 'Escape' && drag.destroy() });

  return {
    move({ x, y }) {
      if (drag.isDestroyed) return;
      mirror.show({ x: x - grip.x, y: y - grip.y }, { x, y }, false);
      pointAt(document.elementFromPoint(x, y)?.closest('.voxnik-user-dnd-target') ?? null);
    },
    drop() {
      if (target && !target.contains(picture)) handOver(userId, target);
    },
    cancel: () => drag.destroy(),
  };
}

/**
 * Lets a mouse carry a copy of any person's picture to an element with `userDropTarget`. Esc calls it off. A row of the
 * class "voxnik-user-dnd-source" gives its picture wherever it is pressed.
 */
export function dragUsers(scope: Scope): void {
  function onPress(press: PointerEvent) {
    if (press.pointerType !== 'mouse' || press.button !== 0 || !(press.target instanceof Element)) return;
    const picture =
      press.target.closest<HTMLElement>(PICTURE) ??
      press.target.closest('.voxnik-user-dnd-source')?.querySelector<HTMLElement>(PICTURE);
    if (!picture) return;
    // The card or row around the picture would start a drag of its own.
    press.stopPropagation();
    const gesture = scope.child();
    followPress(gesture, press, picture, { mayHold: () => true, start: () => carry(gesture, press, picture) });
  }
  scope.add(listen(document, 'pointerdown', onPress, { capture: true }));
}
