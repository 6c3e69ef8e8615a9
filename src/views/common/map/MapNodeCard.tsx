import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { classNames } from '@/ui/classNames';

interface NodeButtonsProps {
  class?: string;
  children: ComponentChildren;
}

/** They stand over their node, and a press on them does not drag it. */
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

/** A node with an entry. Its buttons come with the pointer and the keyboard's focus as well. */
export function MapNodeCard({ class: className, children, showsButtons, buttons }: Props) {
  const [isPointedAt, setPointedAt] = useState(false);
  const [hasFocus, setFocus] = useState(false);
  return (
    <div
      class={className}
      onPointerEnter={({ pointerType }) => pointerType === 'mouse' && setPointedAt(true)}
      onPointerLeave={() => setPointedAt(false)}
      onFocusIn={({ target }) => setFocus((target as Element).matches(':focus-visible'))}
      // On the way to one of the buttons they must stay, or the focus would fall into nowhere.
      onFocusOut={({ currentTarget, relatedTarget }) =>
        currentTarget.contains(relatedTarget as Element | null) || setFocus(false)
      }
    >
      {children}
      {(isPointedAt || hasFocus || showsButtons) && buttons()}
    </div>
  );
}
