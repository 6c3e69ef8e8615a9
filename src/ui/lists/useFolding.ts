import type { RefObject } from 'preact';
import { useLayoutEffect, useRef, useState } from 'preact/hooks';

function foldingTime(distance: number) {
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) return 0;
  return Math.min(400, Math.max(100, Math.round(distance / 4)));
}

/** Animates an element's height as it opens and closes. Answers whether to draw it: while open, and until it has closed. */
export function useFolding(element: RefObject<HTMLElement | null>, isOpen: boolean): boolean {
  const [isUnfolded, setUnfolded] = useState(isOpen);
  const last = useRef<{ isOpen: boolean; animation?: Animation }>({ isOpen });

  useLayoutEffect(() => {
    const body = element.current;
    if (!body || last.current.isOpen === isOpen) return;

    // When the direction changes half way, the animation continues from the present height.
    const from = isUnfolded ? body.offsetHeight : 0;
    last.current.animation?.cancel();
    const to = isOpen ? body.offsetHeight : 0;
    const animation = body.animate(
      { height: [`${from}px`, `${to}px`], overflow: ['clip', 'clip'] },
      { duration: foldingTime(Math.abs(from - to)), easing: 'ease-out', fill: isOpen ? 'none' : 'forwards' },
    );
    last.current = { isOpen, animation };
    if (isOpen) setUnfolded(true);
    else animation.onfinish = () => setUnfolded(false);
  }, [isOpen]);

  return isOpen || isUnfolded;
}
