import { isKey } from '@/shell/input/EventKeyCodes';
import { matchShortcut } from '@/shell/input/matchShortcut';
import { useKeys } from '@/shell/input/useKeys';
import { topDialogContainer } from '@/ui/dialogs/openDialogContainers';
import type { PageEdit } from './createPageEdit';

interface Options {
  identifier: string;
  edit: PageEdit;
  /** Enter on a page that is read. */
  begin(): void;
}

/** The keys of a wiki page. The result belongs on the element around its editor, whose own fields come first. */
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
    // A page may come while a dialog is open, as when that has archived the page before it.
    accepts: event =>
      !topDialogContainer() && (isEditing || isKey(event, 'Delete') || !!matchShortcut('modalScope', event)),
    onKey: onKeyDown,
  });
  return isEditing ? { onKeyDown } : {};
}
