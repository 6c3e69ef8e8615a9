import type { ComponentChildren, ComponentProps, Ref } from 'preact';
import { useImperativeHandle, useLayoutEffect, useRef } from 'preact/hooks';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { useController } from '@/shell/useController';
import { useLatest } from '@/shell/components/useLatest';
import { classNames } from '../classNames';
import { Icon } from '../icons/Icon';
import { createSwipe } from './createSwipe';
import type { Side } from './swipeGeometry';
import './VoxnikUiSwipeMenu.css';

export interface VoxnikUiSwipeMenuApi {
  onSlidingFinished(): Promise<void>;
}

interface SwipeMenuProps {
  /** Uncovered by a swipe to the right. */
  left?: ComponentChildren;
  right?: ComponentChildren;
  apiRef?: Ref<VoxnikUiSwipeMenuApi>;
}

/** Stands directly inside the row that slides, which must not hide its overflow. Desktops get nothing. */
export function VoxnikUiSwipeMenu(props: SwipeMenuProps) {
  return voxnikIsOnMobile ? <SwipeMenu {...props} /> : null;
}

function SwipeMenu(props: SwipeMenuProps) {
  const latest = useLatest(props);
  const menu = useRef<HTMLDivElement>(null);
  const swipe = useController(createSwipe, {
    has: side => !!latest.current[side],
    widthOf: side => menu.current?.querySelector<HTMLElement>(`.voxnik-ui-swipe-menu__${side}`)?.offsetWidth ?? 0,
  });
  useLayoutEffect(() => swipe.attach(menu.current!.parentElement!), []);
  useImperativeHandle(props.apiRef ?? null, () => ({ onSlidingFinished: swipe.onSlidingFinished }), []);

  // The buttons are rendered at the first swipe and kept from then on, because a dialog that they have opened needs
  // them.
  const uncovered = swipe.side$.getValue();
  const wasUsed = useRef(false);
  wasUsed.current ||= !!uncovered;

  const drawSide = (side: Side) => (
    <div class={classNames(`voxnik-ui-swipe-menu__${side}`, side !== uncovered && 'voxnik-ui-swipe-menu--hidden')}>
      {props[side]}
    </div>
  );

  return (
    <div
      ref={menu}
      class={classNames('voxnik-ui-swipe-menu', uncovered && 'voxnik-ui-swipe-menu-container')}
      onClick={event => event.stopPropagation()}
    >
      {wasUsed.current && drawSide('left')}
      {wasUsed.current && drawSide('right')}
    </div>
  );
}

interface SwipeButtonProps extends Omit<ComponentProps<'button'>, 'class'> {
  icon: string;
  label: string;
  kind?: 'action' | 'destructive-action';
  /** The menu stays open this many ms after a tap. */
  closeDelay?: number;
}

export function SwipeButton({ icon, label, kind, closeDelay, ...attributes }: SwipeButtonProps) {
  return (
    <button
      type="button"
      class={classNames('voxnik-ui-swipe-menu__button', kind && `voxnik-ui-swipe-menu__button--${kind}`)}
      aria-label={label}
      swipe-menu-delay-deactivation={closeDelay}
      {...attributes}
    >
      <Icon name={icon} />
    </button>
  );
}
