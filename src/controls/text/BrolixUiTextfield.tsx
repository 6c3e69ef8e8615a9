import { useEffect, useLayoutEffect, useRef } from 'preact/hooks';
import { t } from '@/localization/t';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { AuthenticationService } from '@/shell/services';
import { nextFrame } from '@/shell/timing/nextFrame';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Icon } from '@/ui/icons/Icon';
import type { ButtonApi, TextApi } from '../richText/editorApis';
import { preloadEditor, RichTextEditor } from '../richText/RichTextEditor';
import { useControl } from '../useControl';
import { createTextEdit, type TextOfEntry } from './createTextEdit';
import { editTextInDialog } from './editTextInDialog';
import { ShownText } from './ShownText';
import { storedTextOf } from '@/shared/text/TypedText';
import './BrolixUiTextfield.css';

const block = 'voxnik-control-textfield';
const ROOM_ABOVE = 35;

const paneAround = (control: Element) => control.closest('[voxnik-ui-scrollpane]');

/**
 * When a long text is collapsed, its end disappears. This scrolls back to its beginning, since otherwise the person
 * would be far below the text.
 */
function showTopOf(control: Element) {
  const pane = paneAround(control);
  const top = pane ? control.getBoundingClientRect().top - pane.getBoundingClientRect().top : 0;
  if (pane && top < 0) pane.scrollTop += top - ROOM_ABOVE;
}

/** A new editor scrolls to its end. This goes back, since the person may be reading further up. */
function keepPlaceOf(control: Element) {
  const pane = paneAround(control);
  const top = pane?.scrollTop;
  if (pane) nextFrame(() => (pane.scrollTop = top!));
}

function Hint({ onDismissed }: { onDismissed(): void }) {
  const session = AuthenticationService();
  if (voxnikIsOnMobile || session.currentUser$.getValue()?.settings.textfieldInfoDismissed) return null;
  function dismiss() {
    onDismissed();
    session.updateUserSettings({ textfieldInfoDismissed: true }).catch(reportDialogFailure);
  }
  return (
    <p class={`${block}__hint`}>
      {t('CONTROLS.TEXTFIELD.ONBOARDING')}{' '}
      <button type="button" onClick={dismiss}>
        {t('BUTTONS.GOT_IT')}
      </button>
    </p>
  );
}

type Props = TextOfEntry & { canEdit: boolean; showElementIcon?: boolean; showElementName?: boolean };

/** A text of an entry, edited in its place. Leaving it or Ctrl+Enter saves, Esc drops the changes. */
export function BrolixUiTextfield({
  canEdit,
  showElementName = true,
  showElementIcon = showElementName,
  ...field
}: Props) {
  const { listEntry$, element } = field;
  const edit = useController(scope => createTextEdit(scope, field, reportDialogFailure));
  const editor = useRef<ButtonApi>(undefined);
  const { isEditing, root } = useControl(edit, {
    canEdit,
    handlesEnter: event => !event.ctrlKey && !event.metaKey,
    setToReadWhenKeyboardWillHideOnIOS: true,
    // Not needed, since each editor takes the focus when it appears.
    focusMe() {},
  });
  const stored = storedTextOf(listEntry$.getValue(), element);

  useEffect(() => void (canEdit && preloadEditor(stored.textType)), [canEdit, stored.textType]);
  useLayoutEffect(() => {
    if (isEditing)
      void preloadEditor(stored.textType).then(() => editor.current?.isAtEnd() && edit.refresh(!document.hasFocus()));
  }, [stored.text, stored.textType]);
  const wasEditing = useRef(false);
  useLayoutEffect(() => {
    if (wasEditing.current && !voxnikIsOnMobile) showTopOf(root.ref.current!);
    wasEditing.current = isEditing;
  }, [isEditing]);

  const textApi: TextApi = {
    getText: () => edit.copy$.getValue()!.text,
    getTextType: () => edit.copy$.getValue()!.textType,
    setText: edit.setText,
    setTextType: edit.setTextType,
  };

  function openFullscreen(event: MouseEvent) {
    event.preventDefault();
    editTextInDialog({ listEntry: listEntry$.getValue(), element, unsaved: edit.handOver() }).catch(
      reportDialogFailure,
    );
  }

  const isEmpty = !isEditing && !stored.text;
  return (
    <div
      {...root}
      class={classNames(
        'voxnik-control',
        block,
        canEdit && `${block}--editable`,
        isEditing && `${block}--edit`,
        isEmpty && `${block}--empty`,
      )}
      onMouseDown={event =>
        isEditing && !(event.target as Element).closest('.rich-text-editor') && event.preventDefault()
      }
    >
      {showElementName ? (
        <button type="button" class={`${block}__heading`} disabled={!canEdit && !isEditing}>
          {showElementIcon && <Icon name="vx vx-alignment-left" />}
          {element.name}
        </button>
      ) : (
        <button type="button" class={`${block}__opener`} aria-label={element.name} disabled={!canEdit && !isEditing}>
          {isEmpty && t(canEdit ? 'CONTROLS.TEXTFIELD.ENTER_A_TEXT' : 'DATE_FILTER_OPERATORS.EMPTY')}
        </button>
      )}
      {isEditing ? (
        <div class={`${block}__text`}>
          <RichTextEditor
            key={edit.refreshes$.getValue()}
            label={element.name}
            textApi={textApi}
            setButtonApi={({ api }) => {
              editor.current = api;
              if (wasEditing.current) keepPlaceOf(root.ref.current!);
            }}
          />
          <Hint onDismissed={() => editor.current?.focus()} />
        </div>
      ) : (
        !isEmpty && <ShownText {...stored} onCollapse={() => showTopOf(root.ref.current!)} />
      )}
      {canEdit && (
        <Button
          class={`${block}__fullscreen`}
          size="small"
          icon="vx vx-enlarge"
          label={t('RICH_TEXT_EDITOR.BUTTON_BAR.FULLSCREEN')}
          onClick={openFullscreen}
        />
      )}
    </div>
  );
}
