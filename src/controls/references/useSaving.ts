import { ObservableValue } from '@/shell/ObservableValue';
import { useController } from '@/shell/useController';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';

/** One save at a time: another one that is asked for meanwhile is dropped. A failure is reported. */
export function useSaving() {
  const isSaving$ = useController(() => new ObservableValue(false));
  async function save(work: () => Promise<unknown>): Promise<void> {
    if (isSaving$.getValue()) return;
    isSaving$.setValue(true);
    await work().catch(reportDialogFailure);
    isSaving$.setValue(false);
  }
  return { isSaving: isSaving$.getValue(), save };
}
