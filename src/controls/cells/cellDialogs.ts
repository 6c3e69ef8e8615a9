import type { CloseHandler } from '@/ui/dialogs/DialogHandle';
import type { DialogOptions } from '@/ui/dialogs/DialogOptions';
import type { EditRequest } from '../FieldType';

export const overCell = ({ listElement, domElement, title = listElement.name }: EditRequest): DialogOptions => ({
  title,
  mode: 'dropdown',
  toggleElement: domElement,
  coverUpToggleElement: true,
  showDropdownArrow: false,
});

/** A submit or a click outside saves, and every other way out discards. A failed save leaves the editor open. */
export const savingOnAccept =
  (save: () => Promise<void>): CloseHandler<void> =>
  ({ isSubmit, reasonToClose, resolve, reject }) =>
    isSubmit || reasonToClose === 'clickOutside' ? save().then(resolve) : reject();
