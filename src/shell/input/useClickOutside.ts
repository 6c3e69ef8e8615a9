import { useLayoutEffect } from 'preact/hooks';
import { listen } from '../dom/listen';
import { useLatest } from '../components/useLatest';
import { didCursorMoveDuringLastClick } from './inputState';

interface ClickOutsideOptions {
  /** A selector: clicks on or in matching elements count as inside. */
  assumeInside?: string;
  /** A selector: only clicks in that element are watched. */
  clickOutsideContainer?: string;
}

/** Reports clicks outside the element. Drags do not count, nor the click during which the watching began. */
function onClickOutside(
  getElement: () => Element | null,
  onOutside: (event: MouseEvent) => void,
  { assumeInside, clickOutsideContainer }: ClickOutsideOptions = {},
): () => void {
  let witnessed: Event | undefined;
  const stopWitnessing = listen(window, 'click', event => (witnessed = event), { capture: true });
  const stopListening = listen(document, 'click', event => {
    const { target } = event;
    const element = getElement();
    if (event !== witnessed || !element || didCursorMoveDuringLastClick()) return;
    if (!(target instanceof Element) || !target.isConnected || element.contains(target)) return;
    if (assumeInside && target.closest(assumeInside)) return;
    if (!clickOutsideContainer || target.closest(clickOutsideContainer)) onOutside(event);
  });
  return () => {
    stopWitnessing();
    stopListening();
  };
}

export function useClickOutside(
  element: { readonly current: Element | null },
  onOutside: (event: MouseEvent) => void,
  { isActive = true, ...options }: ClickOutsideOptions & { isActive?: boolean } = {},
): void {
  const latest = useLatest(onOutside);
  useLayoutEffect(() => {
    if (isActive)
      return onClickOutside(
        () => element.current,
        event => latest.current(event),
        options,
      );
  }, [element, isActive, options.assumeInside, options.clickOutsideContainer]);
}
