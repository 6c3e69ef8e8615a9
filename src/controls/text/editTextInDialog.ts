import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { DialogClosed } from '@/ui/dialogs/DialogClosed';
import type { DialogOptions } from '@/ui/dialogs/DialogOptions';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { RichTextEditorDialog } from '../richText/richTextDialogs';
import { createTextEdit, type UnsavedText } from './createTextEdit';
import { plainAsHtml } from './plainAsHtml';
import { storedTextOf } from './TypedText';

interface Request {
  listEntry: Entry;
  element: Element;
  /** The typed character that began the edit. */
  initialInput?: string;
  /** The edit begins with `initialInput` alone. */
  replaces?: boolean;
  /** From an edit in place. */
  unsaved?: UnsavedText;
  options?: DialogOptions;
}

/** Edits a text in the large editor, with the drafts and the care for others' changes of an edit in place. */
export async function editTextInDialog(request: Request) {
  const { listEntry, element, initialInput = '', replaces, unsaved, options } = request;
  const scope = new Scope();
  const listEntry$ = new ObservableValue(listEntry);
  scope.add(
    VoxnikStore()
      .entry(listEntry)
      .subscribe(changed => listEntry$.setValue(changed)),
  );
  const edit = createTextEdit(scope, { listEntry$, element }, reportDialogFailure);
  edit.start();

  const stored = storedTextOf(listEntry, element);
  const start = { storedText: stored.text, ...stored, ...unsaved };
  if (replaces) start.text = '';
  start.text += start.textType === 'html' ? plainAsHtml(initialInput) : initialInput;
  if (unsaved || initialInput || replaces) edit.takeOver(start);

  try {
    return await RichTextEditorDialog({
      title: element.name,
      text: start.text,
      textType: start.textType,
      allowSwitchingTextType: !element.isPrimary,
      insertContext: listEntry,
      onChange: typed => edit.takeOver({ ...typed, storedText: start.storedText }),
      save: edit.update,
    }).open(options);
  } catch (error) {
    // A dialog that never came has not been cancelled: what was typed before it is saved as the scope ends.
    if (error instanceof DialogClosed && error.reason !== 'codeNotLoaded') edit.reset();
    throw error;
  } finally {
    scope.destroy();
  }
}
