import { useState } from 'preact/hooks';
import { Button } from '../buttons/Button';
import { stayOpen, type DialogHandle } from './DialogHandle';
import { DialogHeader } from './DialogHeader';
import { reportDialogFailure } from './reportDialogFailure';

interface Form {
  /** What the submit button says. */
  label: string;
  kind?: 'primary' | 'danger';
  canSubmit(): boolean;
  submit(): Promise<unknown>;
}

/**
 * For a dialog that saves or deletes its record itself: one thing at a time, under a spinner. It closes when that is
 * done, and after a failure stays as it was filled in.
 */
export function useDialogWork(dialog: DialogHandle, form?: Form) {
  const [running, setRunning] = useState<'submit' | 'delete'>();
  function run(kind: typeof running, work: () => Promise<unknown>) {
    setRunning(kind);
    return work().finally(() => setRunning(undefined));
  }

  dialog.onSubmit(async () => {
    if (running || form?.canSubmit() === false) return stayOpen;
    if (form) await run('submit', form.submit);
    return undefined;
  });

  return {
    header: form && (
      <DialogHeader
        submitButton={
          <Button
            kind={form.kind ?? 'primary'}
            busy={running === 'submit'}
            disabled={running === 'delete' || !form.canSubmit()}
            onClick={() => void dialog.submit('submitButtonClicked')}
          >
            {form.label}
          </Button>
        }
      />
    ),
    /** To be spread on the row that deletes. */
    deleteRow: (remove: () => Promise<unknown>) => ({
      kind: 'destructive-action' as const,
      icon: running === 'delete' ? 'vx vx-spinner fa-spin' : 'vx vx-delete',
      disabled: !!running,
      onClick: () => void (running || run('delete', remove).then(() => dialog.submitWith(), reportDialogFailure)),
    }),
  };
}
