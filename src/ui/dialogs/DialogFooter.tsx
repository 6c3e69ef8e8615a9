import type { ComponentChildren } from 'preact';
import { classNames } from '../classNames';

export interface DialogFooterProps {
  /** Lays its children out as a row of buttons. */
  buttons?: boolean;
  class?: string;
  children?: ComponentChildren;
}

/** The part of a page that stays in sight below its content. */
export function DialogFooter({ buttons, class: className, children }: DialogFooterProps) {
  return (
    <div class={classNames('voxnik-ui-dialog__footer', buttons && 'voxnik-ui-dialog__footer--buttons', className)}>
      {children}
    </div>
  );
}
