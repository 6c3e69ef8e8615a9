import { isKey } from '@/shell/input/EventKeyCodes';
import { listenForKeys } from '@/shell/input/listenForKeys';
import { listen } from '@/shell/dom/listen';
import { Scope } from '@/shell/Scope';
import { DockService } from './DockService';
import { keysInDock, type DockMode } from './dockSettings';

const DRAG_THRESHOLD = 5;

interface DropPlace {
  dockMode: DockMode;
  column: HTMLElement;
  /** The panel that the dragged one would lie above. */
  before: Element | undefined;
}

function dropPlaceAt({ clientX, clientY }: PointerEvent, dragged: Element): DropPlace | undefined {
  for (const dockMode of ['innerLeft', 'innerRight'] as const) {
    const column = DockService().columns$.getValue()[dockMode];
    if (!column) continue;
    const { left, right } = column.getBoundingClientRect();
    if (clientX < left || clientX > right) continue;
    const before = [...column.querySelectorAll(':scope > [dockable-as]')].find(panel => {
      const { top, height } = panel.getBoundingClientRect();
      return panel !== dragged && clientY < top + height / 2;
    });
    return { dockMode, column, before };
  }
}

/** Closed panels hold places too, so the place is counted in the settings and not on the screen. */
function drop(key: string, { dockMode, before }: DropPlace) {
  const others = keysInDock(DockService().dockSettings$.getValue(), dockMode).filter(other => other !== key);
  const sortOrder = before ? others.indexOf(before.getAttribute('dockable-as')!) : others.length;
  DockService().updateDockSettings({ key, dockMode, sortOrder });
}

/** Lifts the panel out of its column and leaves a placeholder, until the scope ends. */
function lift(scope: Scope, panel: HTMLElement) {
  const { left, top, width, height } = panel.getBoundingClientRect();
  const placeholder = document.createElement('div');
  placeholder.className = 'voxnik-ui-dockable-dialogs-container__placeholder';
  panel.before(placeholder);
  panel.style.cssText = `left:${left}px;top:${top}px;width:${width}px;height:${height}px`;
  panel.classList.add('voxnik-ui-dialog-container--dragged');
  document.body.classList.add('unselectable--forced');
  DockService().dockableDialogsDragInProgress$.setValue(true);
  listenForKeys(scope, { onKey: event => isKey(event, 'ESC') && scope.destroy() });
  scope.add(() => {
    placeholder.remove();
    panel.style.cssText = '';
    panel.classList.remove('voxnik-ui-dialog-container--dragged');
    document.body.classList.remove('unselectable--forced');
    DockService().dockableDialogsDragInProgress$.setValue(false);
  });
  return placeholder;
}

/** Follows a press on a panel's header, which may become a drag to another place in the inner docks. Esc calls it off. */
export function dragPanel(press: PointerEvent): void {
  const target = press.target as Element;
  const panel = target.closest('.voxnik-ui-dialog__header')?.closest<HTMLElement>('[dockable-as]');
  if (!panel || press.button !== 0 || target.closest('input, textarea, [contenteditable]')) return;

  const scope = new Scope();
  let placeholder: HTMLElement | undefined;
  let place: DropPlace | undefined;

  function follow(event: PointerEvent) {
    if (event.pointerId !== press.pointerId || !panel) return;
    const [x, y] = [event.clientX - press.clientX, event.clientY - press.clientY];
    if (!placeholder && Math.hypot(x, y) <= DRAG_THRESHOLD) return;
    placeholder ??= lift(scope, panel);
    panel.style.translate = `${x}px ${y}px`;
    place = dropPlaceAt(event, panel);
    if (place) place.column.insertBefore(placeholder, place.before ?? null);
    else panel.before(placeholder);
  }

  scope.add(listen(window, 'pointermove', follow));
  scope.add(
    listen(window, ['pointerup', 'pointercancel'], event => {
      if (event.pointerId !== press.pointerId) return;
      scope.destroy();
      if (place && event.type === 'pointerup') drop(panel.getAttribute('dockable-as')!, place);
    }),
  );
}
