import { createPortal } from 'preact';
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { useClickOutside } from '@/shell/input/useClickOutside';
import { PortalContainer } from '@/shell/components/Portal';
import { VoxnikMobileService } from '@/shell/services';
import { NearestKeyLayer } from '@/shell/useController';
import { classNames } from '../../classNames';
import type { DialogContainer } from '../DialogContainer';
import { DockService } from '../docks/DockService';
import { afterAnimations } from './afterAnimations';
import { DialogBar } from './DialogBar';
import { DialogPages } from './DialogPages';
import { Placement } from './Placement';
import { keepTabInside, useDialogFocus } from './useDialogFocus';
import { useDropdownPlacement } from './useDropdownPlacement';
import './DialogWindow.css';
import './DialogPages.css';

const KEYBOARD_SLIDE_TIME = 300;

function createElement({ config }: DialogContainer) {
  const element = document.createElement('voxnik-ui-dialog');
  if (config.dockableAs) element.setAttribute('dockable-as', config.dockableAs);
  return element;
}

function parentOf({ config, dockSettings$ }: DialogContainer) {
  const { dockMode } = dockSettings$.getValue();
  if (dockMode !== 'none') return DockService().columns$.getValue()[dockMode];
  return config.mode === 'inline' ? config.inlineContainer : document.body;
}

/** True while the box moves out of sight, which waits for a phone's keyboard to go first. Then the container ends. */
function useLeaveAnimation(container: DialogContainer, box: { current: HTMLElement | null }) {
  const isLeaving = container.isLeaving$.getValue();
  const [isMoving, setMoving] = useState(false);
  useLayoutEffect(() => {
    if (!isLeaving) return;
    if (isMoving) return afterAnimations(box.current!, () => container.destroy());
    if (!VoxnikMobileService.isProvided() || !VoxnikMobileService().isKeyboardOpen()) return setMoving(true);
    const timer = setTimeout(() => setMoving(true), KEYBOARD_SLIDE_TIME);
    return () => clearTimeout(timer);
  }, [isLeaving, isMoving]);
  return isMoving;
}

export function DialogWindow({ container }: { container: DialogContainer }) {
  const { config } = container;
  const [element] = useState(() => createElement(container));
  const box = useRef<HTMLDivElement>(null);
  const { master, current, previous } = container.stack$.getValue();
  const mode = container.mode$.getValue();
  const closing = container.closing$.getValue();
  const isLeaving = container.isLeaving$.getValue();
  const isFloating = mode !== 'inline';
  const isAside = isFloating && container.isAside$.getValue();
  const isAtToggle = mode === 'dropdown' && !voxnikIsOnMobilePhone;
  const showHeader = !!previous || [master, current].some(page => page?.showHeader$.getValue());
  const isList = mode === 'alert' || (mode === 'dropdown' && !master);

  const isMovingOut = useLeaveAnimation(container, box);
  const { boxStyle, boxClass, backdropStyle } = useDropdownPlacement(box, config, isAtToggle);
  useDialogFocus(container, box);

  function onClickOutside(event: MouseEvent) {
    if (container.isYoung) return;
    if (isFloating || config.shouldCloseOnClickOutsideInInlineMode?.({ event }))
      void container.closeBase('cancel', 'clickOutside');
  }
  useClickOutside(box, onClickOutside, { isActive: !isFloating, assumeInside: '[keep-dialogs-open-on-click]' });

  const dialogWindow = (
    <div
      class={classNames(
        'voxnik-ui-dialog-window',
        `voxnik-ui-dialog-window--${mode}`,
        closing && `voxnik-ui-dialog-window--${closing}-in-progress`,
        isMovingOut && 'voxnik-ui-dialog-window--leave',
        isAside && 'voxnik-ui-dialog-window--aside',
        ...((current ?? master)?.config.windowClassNames ?? []),
      )}
      keep-entry-details-open-on-click=""
      inert={isLeaving || container.isHidden()}
    >
      {isFloating && (
        <div
          class="voxnik-ui-dialog-backdrop"
          style={backdropStyle}
          onMouseDown={event => event.preventDefault()}
          onClick={onClickOutside}
          onContextMenu={event => {
            if (!isAtToggle) return;
            event.preventDefault();
            onClickOutside(event);
          }}
        />
      )}
      <div
        ref={box}
        class={classNames(
          'voxnik-ui-dialog',
          isList ? 'voxnik-ui-plain' : 'voxnik-ui-grouped',
          !showHeader && 'voxnik-ui-dialog--without-header',
          master && 'voxnik-ui-dialog--master-details',
          boxClass,
          ...((current ?? master)?.config.dialogClassNames ?? []),
        )}
        style={boxStyle}
        role={mode === 'alert' ? 'alertdialog' : isFloating ? 'dialog' : 'region'}
        aria-modal={isFloating || undefined}
        aria-label={master?.handle.getTitle() || current?.handle.getTitle() || undefined}
        tabIndex={-1}
        onKeyDown={event => isFloating && keepTabInside(event, event.currentTarget)}
      >
        {showHeader && <DialogBar container={container} />}
        <DialogPages container={container} />
      </div>
    </div>
  );

  return (
    <PortalContainer>
      <Placement
        container={container}
        element={element}
        parent={parentOf(container)}
        sortOrder={container.dockSettings$.getValue().sortOrder}
        blocksThePage={isFloating && !isAtToggle && !isLeaving && !isAside}
      />
      <NearestKeyLayer.Provider value={container.keyLayer}>
        {createPortal(dialogWindow, element)}
      </NearestKeyLayer.Provider>
    </PortalContainer>
  );
}
