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
  /** Returns the text with which the edit begins, if that is not the stored one. */
  begin?(stored: UnsavedText): UnsavedText | undefined;
  options?: DialogOptions;
}

/**
 * Edits a text in the large editor. As in the small one, the text is kept as a draft, and changes by others are not
 * overwritten.
 */
export async function editInLargeEditor(
  makeEdit: (scope: Scope) => DraftedEdit,
  { begin, options, ...dialog }: Request,
) {
  const scope = new Scope();
  const edit = makeEdit(scope);
  edit.start();
  const stored = edit.copy$.getValue()!;
  const begun = begin?.({ ...stored, storedText: stored.text });
  if (begun) edit.takeOver(begun);
  const { text, textType } = begun ?? stored;

  try {
    return await RichTextEditorDialog({
      ...dialog,
      text,
      textType,
      onChange: edit.change,
      save: edit.update,
    }).open(options);
  } catch (error) {
    // If the dialog's code could not be loaded, the person has not cancelled. What they had typed before is then saved
    // when the scope ends.
    if (error instanceof DialogClosed && error.reason !== 'codeNotLoaded') edit.reset();
    throw error;
  } finally {
    scope.destroy();
  }
}
