import type { ComponentType } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import type { Loader } from '../loader';

/**
 * Lets the screen around it fetch its first data first. Waiting for an idle page would not do: a page is idle while it
 * waits for data.
 */
const HEAD_START = 300;

/** A part of a screen that nobody waits for: it is nothing until its code has come, and stays away if that fails. */
export function lateComponent<Module, Props extends object>(
  load: Loader<Module>,
  pick: (module: Module) => ComponentType<Props>,
): ComponentType<Props> {
  return props => {
    const [module, setModule] = useState(load.loaded);
    useEffect(() => {
      if (module) return;
      const timer = setTimeout(() => load.quietly().then(setModule, console.warn), HEAD_START);
      return () => clearTimeout(timer);
    }, []);
    const Component = module && pick(module);
    return Component ? <Component {...props} /> : null;
  };
}
