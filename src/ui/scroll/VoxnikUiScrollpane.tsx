import type { HTMLAttributes, Ref } from 'preact';
import { useImperativeHandle, useLayoutEffect, useRef } from 'preact/hooks';
import { eventBus } from '@/shared/eventBus';
import { classNames } from '../classNames';
import { useScrollPosition, type ScrollOffsets } from './useScrollPosition';
import './VoxnikUiScrollpane.css';

export type ScrollAxis = 'x' | 'y' | 'both';

export interface ScrollpaneProps extends Omit<HTMLAttributes<HTMLDivElement>, 'class' | 'ref'>, ScrollOffsets {
  axis?: ScrollAxis;
  /** Goes back to the top after every change of route. */
  resetOnStateChange?: boolean;
  alwaysShowScrollbars?: boolean;
  class?: string;
  ref?: Ref<HTMLDivElement>;
}

/** The standard scroll area. The browser scrolls it; a drag near its edges does too. */
export function VoxnikUiScrollpane(props: ScrollpaneProps) {
  const { axis = 'y', resetOnStateChange, alwaysShowScrollbars, scrollTop$, scrollLeft$, ...others } = props;
  const { class: className, ref, ...attributes } = others;
  const pane = useRef<HTMLDivElement>(null);
  useImperativeHandle(ref ?? null, () => pane.current!, []);
  useScrollPosition(pane, { scrollTop$, scrollLeft$ });
  useLayoutEffect(() => {
    if (resetOnStateChange) return eventBus.on('voxnik-route-changed', () => pane.current?.scrollTo({ top: 0 }));
  }, [resetOnStateChange]);

  return (
    <div
      ref={pane}
      voxnik-ui-scrollpane=""
      voxnik-ui-drag-and-drop-scroll={axis}
      class={classNames(
        'voxnik-ui-scrollpane-native',
        `voxnik-ui-scrollpane-native--${axis}`,
        alwaysShowScrollbars && 'voxnik-ui-scrollpane-show-scrollbars',
        className,
      )}
      {...attributes}
    />
  );
}
