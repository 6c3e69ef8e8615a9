import { t } from '@/localization/t';
import { useIsOnline } from '@/shell/device/useIsOnline';
import { Button } from '@/ui/buttons/Button';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';

interface Form<Result> {
  isComplete: boolean;
  /** Gives nothing when the input is wrong or refused, and the dialog stays. */
  create(): Promise<Result | undefined>;
}

/** For a dialog that creates something. Only its button and the keys for it do: going back or a click beside does not. */
export function useCreation<Result>(dialog: DialogHandle<Result>, { isComplete, create }: Form<Result>) {
  const canSubmit = useIsOnline() && isComplete;
  dialog.setCloseHandler(async ({ reasonToClose, resolve, reject }) => {
    if (reasonToClose !== 'submitButtonClicked' && reasonToClose !== 'submitShortcut') return reject();
    const created = canSubmit && (await create());
    if (created) resolve(created);
  });
  const submit = () => void dialog.submit('submitButtonClicked');
  return {
    submit,
    header: (
      <DialogHeader
        submitButton={
          <Button kind="primary" disabled={!canSubmit} onClick={submit}>
            {t('BUTTONS.CREATE')}
          </Button>
        }
      />
    ),
  };
}
