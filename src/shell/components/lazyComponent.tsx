import { h, type ComponentChildren, type ComponentType, type FunctionComponent } from 'preact';
import { useLayoutEffect, useState } from 'preact/hooks';
import type { Loader } from '../loader';

/** A component whose code is fetched when it is first shown. Once the code is there, it renders without a delay. */
export function lazyComponent<Module, Props extends object>(
  load: Loader<Module>,
  pick: (module: Module) => ComponentType<Props>,
  placeholder: ComponentChildren = null,
): FunctionComponent<Props> {
  return function Lazy(props) {
    const [module, setModule] = useState(() => load.loaded);
    useLayoutEffect(() => {
      // The loader has told the person about a failure.
      if (!module) load().then(setModule, () => {});
    }, [module]);
    return module ? h(pick(module), props) : placeholder;
  };
}
