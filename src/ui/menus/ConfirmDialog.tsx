import { useId, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { Button } from '../buttons/Button';
import { classNames } from '../classNames';
import { createDialog, type DialogOpener } from '../dialogs/createDialog';
import { DialogContent } from '../dialogs/DialogContent';
import { DialogFooter } from '../dialogs/DialogFooter';
import type { DialogHandle } from '../dialogs/DialogHandle';
import { VoxnikUiInput } from '../fields/VoxnikUiInput';
import { Spinner } from '../icons/Spinner';
import './ConfirmDialog.css';

type ButtonClass = 'voxnik-button-primary' | 'voxnik-button-danger';

/** All texts are plain text; `text` keeps its line breaks. */
export interface ConfirmDialogParams {
  title?: string;
  text?: string;
  okButtonText?: string;
  okButtonClass?: ButtonClass;
  cancelButtonText?: string;
  cancelButtonClass?: ButtonClass;
  showOkayButton?: boolean;
  showCancelButton?: boolean;
  /** A third button, which cancels with the reason "discardButtonClicked". */
  showDiscardButton?: boolean;
  showInput?: boolean;
  inputPlaceholder?: string;
  /** Acts on what was typed. The question stays open and shows what is wrong with it, if there is an answer. */
  findProblem?(typed: string): Promise<string | undefined>;
  showSpinner?: boolean;
  /**
   * For a question that opens by itself and whose "no" loses something: Esc may have been meant for the screen below.
   */
  ignoresEsc?: boolean;
}

const MOST_CHARACTERS_IN_A_ROW = 20;
const block = 'voxnik-ui-confirm-dialog';

function Question({ dialog, params }: { dialog: DialogHandle<string | true>; params: ConfirmDialogParams }) {
  const { title, text, showInput, showOkayButton = true, showCancelButton = true, showDiscardButton } = params;
  const { okButtonText = t('BUTTONS.OK'), cancelButtonText = t('BUTTONS.CANCEL') } = params;
  const typed = useRef('');
  const [problem, setProblem] = useState<string>();
  const [isChecking, setChecking] = useState(false);
  const textId = useId();
  const [textElement, setTextElement] = useState<HTMLElement | null>(null);
  useLayoutEffect(
    () => textElement?.closest('[role=alertdialog]')?.setAttribute('aria-describedby', textId),
    [textElement],
  );

  dialog.setCloseHandler(({ reasonToClose, isCancel, resolve, reject }) => {
    if (reasonToClose === 'clickOutside' || reasonToClose === 'stateChange') return;
    if (reasonToClose === 'escKeyPress' && params.ignoresEsc) return;
    if (isCancel) return reject();
    if (!showOkayButton && reasonToClose === 'submitShortcut') return;
    if (!params.findProblem) return resolve(showInput ? typed.current : true);
    setChecking(true);
    return params
      .findProblem(typed.current)
      .then(found => (found ? setProblem(found) : resolve(typed.current)))
      .finally(() => setChecking(false));
  });

  const characters = (showOkayButton ? okButtonText.length : 0) + cancelButtonText.length;
  const isColumn = showDiscardButton || (showCancelButton && characters > MOST_CHARACTERS_IN_A_ROW);

  return (
    <>
      <DialogContent class={`${block}__main-row`}>
        {(title || params.showSpinner) && (
          <h2 class={`${block}__title`}>
            {params.showSpinner && <Spinner />}
            {title}
          </h2>
        )}
        {text && (
          <p ref={setTextElement} id={textId} class={`${block}__text`}>
            {text}
          </p>
        )}
        {showInput && (
          <VoxnikUiInput
            class="voxnik-field"
            placeholder={params.inputPlaceholder}
            aria-label={params.inputPlaceholder || title}
            aria-invalid={!!problem}
            autofocus={{ onMobile: true, timeoutOnMobile: 500 }}
            onChange={value => {
              typed.current = value;
              setProblem(undefined);
            }}
            onEnter={() => void dialog.submit('submitShortcut')}
          />
        )}
        {problem && (
          <small role="alert" class="voxnik-color-dangerzone">
            {problem}
          </small>
        )}
      </DialogContent>
      <DialogFooter buttons class={`${block}__footer ${block}__footer--${isColumn ? 'column' : 'row'}`}>
        {showCancelButton && (
          <Button
            kind="quiet"
            class={params.cancelButtonClass}
            onClick={() => void dialog.cancel('cancelButtonClicked')}
          >
            {cancelButtonText}
          </Button>
        )}
        {showDiscardButton && (
          <Button
            kind="quiet"
            class="voxnik-color-dangerzone"
            onClick={() => void dialog.cancel('discardButtonClicked')}
          >
            {t('BUTTONS.DISCARD')}
          </Button>
        )}
        {showOkayButton && (
          <Button
            kind="primary"
            busy={isChecking}
            class={classNames(`${block}__submit-button`, params.okButtonClass)}
            onClick={() => void dialog.submit('submitButtonClicked')}
          >
            {okButtonText}
          </Button>
        )}
      </DialogFooter>
    </>
  );
}

/** A question that wants an answer: neither a click beside it nor a change of route closes it. */
export function ConfirmDialog(params: ConfirmDialogParams & { showInput: true }): DialogOpener<string>;
export function ConfirmDialog(params: Omit<ConfirmDialogParams, 'showInput'>): DialogOpener<true>;
export function ConfirmDialog(params: ConfirmDialogParams): DialogOpener<string | true> {
  return createDialog<string | true>({
    mode: 'alert',
    title: params.title || params.text,
    showHeader: false,
    dialogClassNames: [block],
    body: ({ dialog }) => <Question dialog={dialog} params={params} />,
  });
}
