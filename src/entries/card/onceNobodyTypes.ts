import { isFieldAwaited } from '@/shell/input/awaitField';
import type { Scope } from '@/shell/Scope';
import { topDialogContainer } from '@/ui/dialogs/openDialogContainers';

/** In ms. Some browsers do not tell when a field that has the focus is removed. */
const INTERVAL = 100;

/** Calls back once no field has the focus or is about to get it, and no dialog is open. */
export function onceNobodyTypes(scope: Scope, callback: () => void): void {
  const timer = setInterval(() => {
    if (document.activeElement?.matches(':read-write') || isFieldAwaited() || topDialogContainer()) return;
    stop();
    callback();
  }, INTERVAL);
  const stop = scope.add(() => clearInterval(timer));
}
