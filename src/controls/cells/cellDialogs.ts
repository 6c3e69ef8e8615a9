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

/**
 * Saves on submit and on a click outside. Every other way of closing drops the edit. If the save fails, the dialog
 * stays open.
 */
export const savingOnAccept =
  (save: () => Promise<void>): CloseHandler<void> =>
  ({ isSubmit, reasonToClose, resolve, reject }) =>
    isSubmit || reasonToClose === 'clickOutside' ? save().then(resolve) : reject();
