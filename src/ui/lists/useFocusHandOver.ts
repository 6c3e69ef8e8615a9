import { useLayoutEffect, useRef } from 'preact/hooks';
import { listen } from '@/shell/dom/listen';
import { isKey } from '@/shell/input/EventKeyCodes';

const CONTROLS = ':is(a[href], button, input):not(:disabled, [tabindex="-1"])';
const AROUND = ['.voxnik-ui-list__section', '.voxnik-docked-entries-container', '.voxnik-ui-dialog', '.voxnik-screens'];
/** In ms. On a slow device, the row that somebody removes may take some seconds to go. */
const LONGEST_REMOVAL = 5000;

let lastPress = -Infinity;
function notePress(event: KeyboardEvent) {
  lastPress = isKey(event, 'Enter', 'Space') ? performance.now() : -Infinity;
}

/** Until another key is pressed, Enter and Space do nothing here, because they were meant for the row that has gone. */
function focusAround(place: HTMLElement) {
  const hadTabIndex = place.hasAttribute('tabindex');
  if (!hadTabIndex) place.tabIndex = -1;
  place.focus({ preventScroll: true });
  const stop = listen(place, 'keydown', event => {
    if (event.target !== place) return;
    if (!isKey(event, 'Enter', 'Space')) return stop();
    event.preventDefault();
    event.stopPropagation();
  });
  const end = () => {
    stop();
    if (!hadTabIndex) place.removeAttribute('tabindex');
  };
  listen(place, 'blur', end, { once: true });
}

/**
 * A ref for a row that can be removed. If it had the keyboard's focus, a neighbour in its section gets that, so that
 * the next press removes the next row. If somebody else has removed the row, the section itself gets the focus: a press
 * that comes too late must not hit the neighbour. `controls` selects those that may get the focus.
 */
export function useFocusHandOver(controls = CONTROLS) {
  const ref = useRef<HTMLElement>(null);
  const shown = useRef({ markup: '', since: 0 });
  useLayoutEffect(() => {
    const markup = ref.current!.outerHTML;
    if (markup !== shown.current.markup) shown.current = { markup, since: performance.now() };
  });
  useLayoutEffect(() => {
    // The browser takes the same listener only once, however many rows there are.
    window.addEventListener('keydown', notePress, true);
    const row = ref.current!;
    return () => {
      if (!row.querySelector(':focus-visible')) return;
      // A press that has changed the row, such as a tick, has had its effect. It did not remove the row.
      const isOwnRemoval = lastPress > Math.max(shown.current.since, performance.now() - LONGEST_REMOVAL);
      const around = AROUND.flatMap(selector => row.closest<HTMLElement>(selector) ?? []);
      const all = [...(around[0]?.querySelectorAll<HTMLElement>(controls) ?? [])];
      const isOwn = (control: HTMLElement) => row.contains(control);
      const next = all[all.findLastIndex(isOwn) + 1] ?? all[all.findIndex(isOwn) - 1];
      queueMicrotask(() => {
        if (document.activeElement !== document.body) return;
        if (isOwnRemoval && next) return next.focus({ preventScroll: true });
        const place = around.find(each => each.isConnected);
        if (place) focusAround(place);
      });
    };
  }, []);
  return ref;
}
