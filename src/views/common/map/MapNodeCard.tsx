import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { classNames } from '@/ui/classNames';

interface NodeButtonsProps {
  class?: string;
  children: ComponentChildren;
}

/** The buttons above a node. A press on them must not drag the node. */
export const MapNodeButtons = ({ children, class: className }: NodeButtonsProps) => (
  <div class={classNames('voxnik-map__buttons', className)} onPointerDown={event => event.stopPropagation()}>
    {children}
  </div>
);

interface Props {
  class: string;
  children: ComponentChildren;
  showsButtons: boolean;
  buttons(): ComponentChildren;
}

/** A node with an entry. Its buttons also show while the pointer is over it, or the keyboard's focus in it. */
export function MapNodeCard({ class: className, children, showsButtons, buttons }: Props) {
  const [isPointedAt, setPointedAt] = useState(false);
  const [hasFocus, setFocus] = useState(false);
  return (
    <div
      class={className}
      onPointerEnter={({ pointerType }) => pointerType === 'mouse' && setPointedAt(true)}
      onPointerLeave={() => setPointedAt(false)}
      onFocusIn={({ target }) => setFocus((target as Element).matches(':focus-visible'))}
      // When the focus moves to one of the buttons, these must stay, or it would be lost.
      onFocusOut={({ currentTarget, relatedTarget }) =>
        currentTarget.contains(relatedTarget as Element | null) || setFocus(false)
      }
    >
      {children}
      {(isPointedAt || hasFocus || showsButtons) && buttons()}
    </div>
  );
}
