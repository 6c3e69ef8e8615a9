import { useLayoutEffect } from 'preact/hooks';

/** Tells the style sheets that the component is shown. Only one component at a time may use a name. */
export function useBodyClass(name: string | false): void {
  useLayoutEffect(() => {
    if (!name) return;
    document.body.classList.add(name);
    return () => document.body.classList.remove(name);
  }, [name]);
}
