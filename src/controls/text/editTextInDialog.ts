import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import { VoxnikStore } from '@/shell/services';
import type { DialogOptions } from '@/ui/dialogs/DialogOptions';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { UnsavedText } from './createDraftedEdit';
import { createTextEdit } from './createTextEdit';
import { editInLargeEditor } from './editInLargeEditor';
import { plainAsHtml } from '@/shared/text/plainAsHtml';

interface Request {
  listEntry: Entry;
  element: Element;
  /** By default the field's name. */
  title?: string;
  /** The typed character that began the edit. */
  initialInput?: string;
  /** The edit begins with `initialInput` alone, and not with the stored text. */
  replaces?: boolean;
  /** The text of an edit that was begun in the small editor. */
  unsaved?: UnsavedText;
  options?: DialogOptions;
}

/** Edits a text of an entry in the large editor. */
export function editTextInDialog(request: Request) {
  const { listEntry, element, title = element.name, initialInput = '', replaces, unsaved, options } = request;
  return editInLargeEditor(
    scope => {
      const listEntry$ = new ObservableValue(listEntry);
      scope.add(
        VoxnikStore()
          .entry(listEntry)
          .subscribe(changed => listEntry$.setValue(changed)),
      );
      return createTextEdit(scope, { listEntry$, element }, reportDialogFailure);
    },
    {
      title,
      allowSwitchingTextType: !element.isPrimary,
      insertContext: listEntry,
      options,
      begin(stored) {
        if (!unsaved && !initialInput && !replaces) return undefined;
        const start = { ...stored, ...unsaved };
        const input = start.textType === 'html' ? plainAsHtml(initialInput) : initialInput;
        return { ...start, text: (replaces ? '' : start.text) + input };
      },
    },
  );
}
