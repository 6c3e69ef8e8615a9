import { isKey } from '@/shell/input/EventKeyCodes';
import { matchShortcut } from '@/shell/input/matchShortcut';
import { useKeys } from '@/shell/input/useKeys';
import { topDialogContainer } from '@/ui/dialogs/openDialogContainers';
import type { PageEdit } from './createPageEdit';

interface Options {
  identifier: string;
  edit: PageEdit;
  /** Starts editing, when Enter is pressed on a page that is read. */
  begin(): void;
}

/**
 * Handles the keys of a wiki page. Spread the result on the element around the editor, whose own fields handle their
 * keys first.
 */
export function usePageKeys({ identifier, edit, begin }: Options) {
  const isEditing = edit.isEditing();

  function onKeyDown(event: KeyboardEvent) {
    const action = matchShortcut('modalScope', event)?.type;
    if (event.defaultPrevented || !action) return;
    if (!isEditing && action === 'SUBMIT') begin();
    else if (isEditing && action === 'SUBMIT_MULTILINE') void edit.accept();
    else if (isEditing && action === 'CLOSE') void edit.leave();
    else return;
    event.preventDefault();
  }

  useKeys({
    identifier,
    // While a dialog is open, its keys must not reach the page. The page may have been mounted after the dialog, for
    // example when that has archived the page before it.
    accepts: event =>
      !topDialogContainer() && (isEditing || isKey(event, 'Delete') || !!matchShortcut('modalScope', event)),
    onKey: onKeyDown,
  });
  return isEditing ? { onKeyDown } : {};
}
