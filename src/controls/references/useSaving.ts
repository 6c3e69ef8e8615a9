import { ObservableValue } from '@/shell/ObservableValue';
import { useController } from '@/shell/useController';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';

/** Runs one save at a time. Another one that is started meanwhile is ignored. Failures are reported to the person. */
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
