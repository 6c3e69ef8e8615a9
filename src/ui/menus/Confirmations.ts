import { t } from '@/localization/t';
import type { DialogOpener } from '../dialogs/createDialog';
import { DialogClosed } from '../dialogs/DialogClosed';
import { ConfirmDialog, type ConfirmDialogParams } from './ConfirmDialog';

type Params = Omit<ConfirmDialogParams, 'showInput'>;
type Named = { name: string };

/** The short questions of the app. Each opens at once; a "no" is a rejection with `DialogClosed`. */
export class Confirmations {
  /** The question of `confirm`, not yet open. */
  getConfirmDialog(params: Params): DialogOpener<true> {
    return ConfirmDialog(params);
  }

  confirm(params: Params): Promise<true> {
    return ConfirmDialog(params).open();
  }

  alert(params: Params): Promise<true> {
    return this.confirm({ ...params, showCancelButton: false });
  }

  prompt(params: Params): Promise<string> {
    return ConfirmDialog({ ...params, showInput: true, showOkayButton: true, showCancelButton: true }).open();
  }

  confirmDelete(params: Params): Promise<true> {
    const { okButtonText = t('BUTTONS.DELETE'), okButtonClass = 'voxnik-button-danger' } = params;
    return this.confirm({ ...params, okButtonText, okButtonClass, showCancelButton: true });
  }

  /** Settles like the promise, with a spinner from `minTime` on. A cancel ends the waiting, not the work. */
  cancelableSpinner<T>({ promise, minTime = 0, ...params }: Params & { promise: Promise<T>; minTime?: number }) {
    const dialog = ConfirmDialog({ ...params, showSpinner: true, showCancelButton: true, showOkayButton: false });
    return new Promise<T>((resolve, reject) => {
      const timer = setTimeout(() => dialog.open().catch(reject), minTime);
      const close = () => {
        clearTimeout(timer);
        return dialog.submit();
      };
      promise.finally(close).then(resolve, reject);
    });
  }

  /** Never rejects. Only the discard button discards the changes; Esc means "stay". */
  confirmUnsavedChanges(): Promise<'save' | 'discard' | 'stay'> {
    return this.confirm({
      title: t('CONFIRM_DELETION.UNSAVED_CHANGES.TITLE'),
      text: t('CONFIRM_DELETION.UNSAVED_CHANGES.TEXT'),
      okButtonText: t('BUTTONS.SAVE'),
      showDiscardButton: true,
    }).then(
      () => 'save',
      error => (error instanceof DialogClosed && error.reason === 'discardButtonClicked' ? 'discard' : 'stay'),
    );
  }

  confirmDeprecateWorkspace({ name }: Named): Promise<true> {
    return this.confirmDelete(wordingOf('DEPRECATE_WORKSPACE', { workspace: name }));
  }

  confirmDeleteList({ name }: Named): Promise<true> {
    return this.confirmDelete(wordingOf('DELETE_LIST', { list: name }));
  }

  confirmDeprecateList({ name }: Named): Promise<true> {
    return this.confirmDelete({ ...wordingOf('DEPRECATE_LIST', { list: name }), okButtonText: t('BUTTONS.DEPRECATE') });
  }

  confirmDeleteElement({ name }: Named): Promise<true> {
    return this.confirmDelete(wordingOf('DELETE_ELEMENT', { element: name }));
  }
}

function wordingOf(
  question: 'DEPRECATE_WORKSPACE' | 'DELETE_LIST' | 'DEPRECATE_LIST' | 'DELETE_ELEMENT',
  values: Record<string, string>,
) {
  return {
    title: t(`CONFIRM_DELETION.${question}.TITLE`, values),
    text: t(`CONFIRM_DELETION.${question}.TEXT`, values),
  };
}
