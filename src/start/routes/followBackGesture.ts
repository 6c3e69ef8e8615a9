import { browser } from '@/shell/device/device';
import { globals } from '@/shell/globals';
import { EventKeyCodes } from '@/shell/input/EventKeyCodes';
import { getCurrentKeyCode } from '@/shell/input/inputState';
import type { Scope } from '@/shell/Scope';
import {
  handleBackButtonInDialogs,
  openDialogContainers$,
  topDialogContainer,
} from '@/ui/dialogs/openDialogContainers';

/** In Android's browser, going back closes the top dialog, and not the screen under it or the whole app. */
export function followBackGesture(scope: Scope): void {
  if (globals.isMobileApp || !browser.isAndroid || !('CloseWatcher' in globalThis)) return;
  let watcher: CloseWatcher | undefined;

  function onClose() {
    // A watcher works only once. It is also called for Esc, which the dialogs have handled already.
    watcher = undefined;
    const top = topDialogContainer();
    if (getCurrentKeyCode() !== EventKeyCodes.ESC) {
      if (top?.config.mode === 'alert') void top.closeTop('cancel', 'escKeyPress');
      else handleBackButtonInDialogs();
    }
    watch();
  }

  function watch() {
    if (topDialogContainer()) watcher ??= Object.assign(new CloseWatcher(), { onclose: onClose });
    else {
      watcher?.destroy();
      watcher = undefined;
    }
  }

  scope.add(openDialogContainers$.stream(watch));
  scope.add(() => watcher?.destroy());
}
