import { t } from '@/localization/t';
import { textTypes } from '@/shared/constants/formats';
import { valueKey } from '@/shared/records/entry';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { isKey } from '@/shell/input/EventKeyCodes';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { Button } from '@/ui/buttons/Button';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { editInDialog } from '../cells/editInDialog';
import { followEntry } from '../cells/followEntry';
import { endsOf } from '../cells/lineInGrid';
import { LineInput } from '../cells/LineInput';
import { mayEdit } from '../cells/mayEdit';
import type { CellEditor, CellRequest, InGrid, ValueProps } from '../FieldType';
import type { UnsavedText } from './createDraftedEdit';
import { createTextEdit } from './createTextEdit';
import { editText } from './editText';
import { editTextInDialog } from './editTextInDialog';
import { TextCell } from './TextCell';
import { storedTextOf, type TypedText } from '@/shared/text/TypedText';

const storedIn = ({ listEntry, listElement }: ValueProps) => storedTextOf(listEntry, listElement);

const isOneLine = ({ text, textType }: TypedText) =>
  !voxnikIsOnMobile && textType === textTypes.PLAIN && !text.includes('\n');

/** The text with which the edit begins. */
function firstTextOf({ input, ...cell }: CellRequest): TypedText {
  const stored = storedIn(cell);
  if (input?.kind === 'typed') return { ...stored, text: stored.text + input.text };
  if (input?.kind === 'pasted') return storedTextOf({ ...cell.listEntry, ...input.values }, cell.listElement);
  return input ? { ...stored, text: '' } : stored;
}

const FullscreenButton = ({ onClick }: { onClick(): void }) => (
  <Button
    class="voxnik-control-textfield-buttonbar-fullscreen-button"
    size="small"
    tabIndex={-1}
    icon="vx vx-enlarge"
    label={t('RICH_TEXT_EDITOR.BUTTON_BAR.FULLSCREEN')}
    // Keeps the focus where it is, so that the press neither ends an edit nor begins one.
    onMouseDown={event => event.preventDefault()}
    onClick={event => {
      event.preventDefault();
      onClick();
    }}
  />
);

/** A text of one line is edited in its cell. Shift+Enter and the button open the large editor. */
function openEditor(scope: Scope, request: CellRequest): CellEditor | null {
  const { listEntry, listElement: element, isNewRow, save } = request;
  const first = firstTextOf(request);
  const storedText = storedIn(request).text;
  const inDialog = (unsaved: UnsavedText, isLarge = false) =>
    editInDialog(
      { ...request, input: undefined },
      cell => (isLarge ? editTextInDialog({ ...cell, element, unsaved }) : editText({ ...cell, unsaved })),
      TextCell,
    );
  if (!isOneLine(storedIn(request)) || !isOneLine(first))
    return request.input?.kind === 'pasted' && !isNewRow ? inDialog({ ...first, storedText }) : null;
  const edit = createTextEdit(
    scope,
    { listEntry$: followEntry(scope, listEntry), element, create: isNewRow ? save : undefined },
    reportDialogFailure,
  );
  edit.start();
  const text = () => edit.copy$.getValue()?.text ?? '';
  if (request.input) edit.setText(first.text);

  const dialog$ = new ObservableValue<ReturnType<typeof editInDialog> | null>(null);
  let end!: () => void;
  const ended = new Promise<void>(resolve => (end = resolve));

  async function goOnInDialog(addition: string, isLarge: boolean) {
    if (isNewRow) await save({ [valueKey(element, 'text')]: text() });
    const typed = edit.copy$.getValue()!;
    const dialog = inDialog({ storedText, ...edit.handOver(), ...typed, text: typed.text + addition }, isLarge);
    void dialog.ended.then(end);
    dialog$.setValue(dialog);
  }
  const open = (addition: string, isLarge: boolean) => void goOnInDialog(addition, isLarge).catch(reportDialogFailure);

  const inCell = endsOf(edit);
  return {
    accept: () => (dialog$.getValue() ?? inCell).accept(),
    reset: inCell.reset,
    ended,
    type: typed => edit.setText(text() + typed),
    keepsKey: event => dialog$.getValue() !== null || !isKey(event, 'UpArrow', 'DownArrow', 'Enter'),
    draw: () =>
      dialog$.getValue()?.draw() ?? (
        <>
          <LineInput
            aria-label={element.name}
            value={text()}
            onChange={edit.setText}
            onKeyDown={event => {
              if (!isKey(event, 'Enter') || !event.shiftKey) return;
              event.preventDefault();
              open('\n\n', false);
            }}
          />
          {!element.isPrimary && <FullscreenButton onClick={() => open('', true)} />}
        </>
      ),
  };
}

export const textInGrid: InGrid = {
  openEditor,

  /**
   * A paste into an empty cell is saved at once. If the cell has a text, an edit begins with the pasted one, so that
   * Esc can restore the old.
   */
  async takeInput({ input, save, ...cell }) {
    if (input.kind !== 'pasted') return false;
    const { text } = storedIn(cell);
    if (!text) await save(input.values);
    return !text || text === input.text;
  },

  Buttons(cell) {
    const { listEntry, listElement: element } = cell;
    if (element.isPrimary || voxnikIsOnMobile || !mayEdit(cell)) return null;
    return (
      <FullscreenButton onClick={() => void editTextInDialog({ listEntry, element }).catch(reportDialogFailure)} />
    );
  },
};
