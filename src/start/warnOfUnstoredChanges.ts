import { t } from '@/localization/t';
import { listen } from '@/shell/dom/listen';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ToastService, VoxnikStore } from '@/shell/services';

/** In ms. With a good connection the server has a change sooner, and there is nothing to tell. */
const PATIENCE = 1000;

function warn(scope: Scope) {
  scope.add(listen(window, 'beforeunload', event => event.preventDefault()));
  const timer = setTimeout(() => {
    const toast = ToastService().create({
      type: 'warning',
      title: t('STORE.UNSTORED_CHANGES.TITLE'),
      message: t('STORE.UNSTORED_CHANGES.MESSAGE'),
      showOkayButton: true,
    });
    scope.add(() => toast.dismiss());
  }, PATIENCE);
  scope.add(() => clearTimeout(timer));
}

/** While there are changes that would be lost with the window, the person is told so, and asked before it closes. */
export function warnOfUnstoredChanges(scope: Scope): void {
  const voxnik = VoxnikStore();
  const areUnstored$ = new ObservableValue(voxnik.hasUnstoredChanges());
  let warning: Scope | undefined;
  scope.add(voxnik.onQueueChange(() => areUnstored$.setValue(voxnik.hasUnstoredChanges())));
  scope.add(areUnstored$.stream(areUnstored => (areUnstored ? warn((warning = scope.child())) : warning?.destroy())));
}
