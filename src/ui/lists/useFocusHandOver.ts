import { useLayoutEffect, useRef } from 'preact/hooks';

const CONTROLS = ':is(a[href], button, input):not(:disabled, [tabindex="-1"])';

/** A ref for a row that can be removed. If it had the keyboard's focus, a neighbour in its section gets that. */
export function useFocusHandOver() {
  const ref = useRef<HTMLElement>(null);
  useLayoutEffect(() => {
    const row = ref.current!;
    return () => {
      if (!row.querySelector(':focus-visible')) return;
      const controls = [...(row.closest('.voxnik-ui-list__section')?.querySelectorAll<HTMLElement>(CONTROLS) ?? [])];
      const isOwn = (control: HTMLElement) => row.contains(control);
      const next = controls[controls.findLastIndex(isOwn) + 1] ?? controls[controls.findIndex(isOwn) - 1];
      queueMicrotask(() => document.activeElement === document.body && next?.focus({ preventScroll: true }));
    };
  }, []);
  return ref;
}
