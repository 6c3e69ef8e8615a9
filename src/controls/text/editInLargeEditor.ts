import { Scope } from '@/shell/Scope';
import { DialogClosed } from '@/ui/dialogs/DialogClosed';
import type { DialogOptions } from '@/ui/dialogs/DialogOptions';
import { RichTextEditorDialog } from '../richText/richTextDialogs';
import type { InsertContext } from '../richText/editorApis';
import type { DraftedEdit, UnsavedText } from './createDraftedEdit';

interface Request {
  title: string;
  allowSwitchingTextType?: boolean;
  insertContext?: InsertContext;
  /** What the edit begins with, where that is not the stored text. */
  begin?(stored: UnsavedText): UnsavedText | undefined;
  options?: DialogOptions;
}

/** Edits a text in the large editor, with the drafts and the care for others' changes of an edit in place. */
export async function editInLargeEditor(
  makeEdit: (scope: Scope) => DraftedEdit,
  { begin, options, ...dialog }: Request,
) {
  const scope = new Scope();
  const edit = makeEdit(scope);
  edit.start();
  const copy = edit.copy$.getValue()!;
  const stored = { ...copy, storedText: copy.text };
  const begun = begin?.(stored);
  if (begun) edit.takeOver(begun);
  const { text, textType, storedText } = begun ?? stored;

  try {
    return await RichTextEditorDialog({
      ...dialog,
      text,
      textType,
      onChange: typed => edit.takeOver({ ...typed, storedText }),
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
