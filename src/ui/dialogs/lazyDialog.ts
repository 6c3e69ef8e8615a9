import type { Loader } from '@/shell/loader';
import { createOpener, type DialogOpener } from './createDialog';
import { DialogClosed } from './DialogClosed';

/** The loader has already told the person about the failure, so the caller gets a cancelled dialog and not an error. */
function giveUp(): never {
  throw new DialogClosed('codeNotLoaded');
}

/**
 * A dialog factory whose code comes with the first opening, and which is used like the real one:
 * `const RenameDialog = lazyDialog(loader(() => import('./RenameDialog')), module => module.RenameDialog)`.
 */
export function lazyDialog<Module, Parameters extends unknown[], Result>(
  load: Loader<Module>,
  pick: (module: Module) => (...parameters: Parameters) => DialogOpener<Result>,
): (...parameters: Parameters) => DialogOpener<Result> {
  return (...parameters) => {
    const define = (module: Module) => pick(module)(...parameters).getDefinition();
    return createOpener(() => (load.loaded ? define(load.loaded) : load().then(define, giveUp)));
  };
}
