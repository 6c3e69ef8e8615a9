import { h, type ComponentChildren, type ComponentType, type FunctionComponent } from 'preact';
import { useLayoutEffect, useState } from 'preact/hooks';
import { untilOnline } from '../device/keepTrying';
import type { Loader } from '../loader';

/** Waits for a lost connection. Only if the code does not come with one either, the loader tells the person. */
const fetchPatiently = <Module,>(load: Loader<Module>): Promise<Module> =>
  load.quietly().catch(() => untilOnline().then(load));

/** A component whose code is fetched when it is first shown. Once the code is there, it renders without a delay. */
export function lazyComponent<Module, Props extends object>(
  load: Loader<Module>,
  pick: (module: Module) => ComponentType<Props>,
  placeholder: ComponentChildren = null,
): FunctionComponent<Props> {
  return function Lazy(props) {
    const [module, setModule] = useState(() => load.loaded);
    useLayoutEffect(() => {
      if (!module) fetchPatiently(load).then(setModule, () => {});
    }, [module]);
    return module ? h(pick(module), props) : placeholder;
  };
}
