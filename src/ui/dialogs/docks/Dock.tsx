import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { eventBus } from '@/shared/eventBus';
import { isStarting$ } from '@/shell/timing/afterStart';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { DimensionsService, triggerResize } from '@/shell/device/DimensionsService';
import { listen } from '@/shell/dom/listen';
import { AuthenticationService, NavigationBarParameterService } from '@/shell/services';
import { useBodyClass } from '@/shell/dom/useBodyClass';
import { classNames } from '../../classNames';
import { openDialogContainers$ } from '../openDialogContainers';
import { DockService } from './DockService';
import { isInnerDock, type DockMode } from './dockSettings';
import { DraggableEdge } from './DraggableEdge';
import { dragPanel } from './dragPanel';
import './Dock.css';

export interface DockProps {
  dockMode: DockMode;
  /** Leaves room above the panels of an inner dock, for a bar without a sub-header. */
  pushDown?: boolean;
}

const dock = 'voxnik-ui-dockable-dialogs-container';
/**
 * In ms. Between the details of two entries the dock is empty for a moment. It only counts as closed after this time.
 */
const CHANGE_OF_PANELS = 150;

/**
 * Whether the navigation panel will open in this dock. The navigation bar opens it, which phones and guests don't have.
 */
function holdsNavigation(dockMode: DockMode) {
  const panel = DockService().getDockSettingsForKey('navigationPanel');
  if (voxnikIsOnMobilePhone || panel.dockMode !== dockMode || !panel.isOpen) return false;
  const { showNavigationBar$, showNavigationBarContainer$ } = NavigationBarParameterService();
  return !AuthenticationService().isGuest() && showNavigationBar$.getValue() && showNavigationBarContainer$.getValue();
}

/** A column of docked panels, for a flex row. It takes no room while it is empty, unless the navigation is about to come. */
export function Dock({ dockMode, pushDown }: DockProps) {
  const docks = DockService();
  const column = useRef<HTMLDivElement>(null);
  const [isResizing, setResizing] = useState(false);
  // Panels that come or go with a screen do so at once, so that the screen stands still. Those that the person opens or
  // closes slide.
  const [isRestoring, setRestoring] = useState(true);
  const isInner = isInnerDock(dockMode);
  const width = docks.arrangement$.getValue().widths[dockMode];
  const appWidth = DimensionsService.app$.getValue().width;
  const isAwaited = isStarting$.getValue() && holdsNavigation(dockMode);
  const isInUse = openDialogContainers$
    .getValue()
    .some(({ dockSettings$ }) => dockSettings$.getValue().dockMode === dockMode);
  const isVisible =
    isAwaited || (isInUse && !docks.isHidden(dockMode)) || (isInner && docks.dockableDialogsDragInProgress$.getValue());

  // An outer dock holds the details, which are opened by a change of route.
  useLayoutEffect(
    () => (isInner ? eventBus.on('voxnik-route-changed', () => setRestoring(true)) : undefined),
    [isInner],
  );
  useLayoutEffect(() => {
    if (isRestoring) return listen(window, ['pointerdown', 'keydown'], () => setRestoring(false), { capture: true });
  }, [isRestoring]);

  useLayoutEffect(() => {
    const show = (element?: HTMLElement) =>
      docks.columns$.setValue({ ...docks.columns$.getValue(), [dockMode]: element });
    show(column.current!);
    return () => show(undefined);
  }, [dockMode]);

  useLayoutEffect(() => {
    if (dockMode === 'outerLeft') return;
    if (isInUse) return docks.setInUse(dockMode, true);
    const timer = setTimeout(() => docks.setInUse(dockMode, false), CHANGE_OF_PANELS);
    return () => clearTimeout(timer);
  }, [isInUse]);

  useBodyClass(isVisible && `${dock}-is-visible--${dockMode.replace(/[LR]/, letter => `-${letter.toLowerCase()}`)}`);

  return (
    <div
      class={classNames(
        dock,
        `${dock}--${isVisible ? 'visible' : 'hidden'}`,
        isAwaited && 'voxnik-panel',
        isRestoring && `${dock}--restoring`,
        isResizing && `${dock}--resize-in-progress`,
        isInner && pushDown && `${dock}--push-down`,
      )}
      dock-mode={dockMode}
      style={{ '--dock-width': `${width}px` }}
      onTransitionEnd={event => event.target === event.currentTarget && triggerResize()}
    >
      <div ref={column} class={`${dock}__inner`} onPointerDown={isInner ? dragPanel : undefined} />
      {!isInner && isVisible && !isAwaited && (
        <DraggableEdge
          position={dockMode === 'outerLeft' ? 'right' : 'left'}
          width={width}
          minWidth={dockMode === 'outerRight' ? 300 : 250}
          maxWidth={Math.round(appWidth / (dockMode === 'outerRight' ? 2 : 3))}
          onWidthChanged={newWidth => docks.setWidthForDockMode(dockMode, newWidth)}
          onResizing={setResizing}
        />
      )}
    </div>
  );
}
