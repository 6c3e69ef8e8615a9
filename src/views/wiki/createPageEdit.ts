import type { DraftedEdit } from '@/controls/text/createDraftedEdit';
import type { Scope } from '@/shell/Scope';
import { RouterService, VoxnikConfirmService } from '@/shell/services';

/**
 * The editing of a whole page. Its two buttons end it at once. Everything else that would leave the page asks about
 * unsaved text first. The editor stays open if the person cancels or the save fails.
 */
export function createPageEdit(scope: Scope, edit: DraftedEdit) {
  const isEditing = () => edit.copy$.getValue() !== null;
  let question: Promise<void> | undefined;

  async function askAndEnd() {
    const answer = await VoxnikConfirmService().confirmUnsavedChanges();
    if (answer === 'discard') edit.reset();
    else if (answer === 'save') await edit.accept();
  }

  /** "stay" while the editor is still open. */
  async function leave(): Promise<'stay' | undefined> {
    if (!edit.hasUnsavedText()) edit.reset();
    else await (question ??= askAndEnd().finally(() => (question = undefined)));
    return isEditing() ? 'stay' : undefined;
  }
  scope.add(RouterService().guard(() => (isEditing() ? leave() : undefined)));

  return { ...edit, isEditing, leave };
}

export type PageEdit = ReturnType<typeof createPageEdit>;
