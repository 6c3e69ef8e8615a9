import type { ComponentChildren } from 'preact';
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { classNames } from '../classNames';
import { turnPagesBySwipe } from './turnPagesBySwipe';
import './VoxnikUiScrollSnapping.css';

interface Props {
  /** The spoken name of each page's dot. */
  pageNames: string[];
  class?: string;
  /** The pages, each as wide as the whole. */
  children: ComponentChildren;
}

const dot = 'voxnik-ui-scroll-snapping-pagination__dot';

/** Pages side by side, with a dot for each. The browser does the swiping, and stops at every page. */
export function VoxnikUiScrollSnapping({ pageNames, class: className, children }: Props) {
  const track = useRef<HTMLDivElement>(null);
  const [shown, setShown] = useState(0);
  useLayoutEffect(() => turnPagesBySwipe(track.current!), []);
  return (
    <>
      <div
        ref={track}
        class={classNames('voxnik-ui-scroll-snapping', className)}
        onScroll={({ currentTarget: { scrollLeft, clientWidth } }) => setShown(Math.round(scrollLeft / clientWidth))}
      >
        {children}
      </div>
      <div class={`${dot}-container`}>
        {pageNames.map((name, index) => (
          <button
            key={index}
            type="button"
            class={classNames(dot, index === shown && `${dot}--active`)}
            aria-label={name}
            aria-current={index === shown}
            onClick={() => track.current!.scrollTo({ left: index * track.current!.clientWidth })}
          />
        ))}
      </div>
    </>
  );
}
