import type { HTMLAttributes } from 'preact';
import { classNames } from '../classNames';

export interface DialogContentProps extends Omit<HTMLAttributes<HTMLDivElement>, 'class'> {
  /** For content that scrolls by itself, such as a virtual list. */
  withoutScrollbar?: boolean;
  /** Room around text and fields; lists bring their own. */
  padded?: boolean;
  class?: string;
}

/** The part of a page that scrolls. */
export function DialogContent({ withoutScrollbar, padded, class: className, ...rest }: DialogContentProps) {
  return (
    <div
      class={classNames('voxnik-ui-dialog__content', padded && 'voxnik-ui-dialog__content--padded', className)}
      voxnik-ui-scrollpane={withoutScrollbar ? undefined : ''}
      voxnik-ui-drag-and-drop-scroll={withoutScrollbar ? undefined : 'y'}
      {...rest}
    />
  );
}
