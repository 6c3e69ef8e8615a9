import type { ComponentChildren } from 'preact';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle, DialogProps } from '@/ui/dialogs/DialogHandle';
import type { DialogOptions } from '@/ui/dialogs/DialogOptions';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { DetailProps, EditRequest } from '../FieldType';
import { overCell } from './cellDialogs';
import { followEntry } from './followEntry';
import { mayEdit } from './mayEdit';

/**
 * Shows a control of the details in a dialog over a cell. The control saves each change at once, so closing the dialog
 * needs no decision.
 */
export function editInControl(
  request: EditRequest,
  draw: (props: DetailProps, dialog: DialogHandle) => ComponentChildren,
  options: DialogOptions = {},
) {
  const { list, listElement, listElements } = request;

  function Body({ dialog }: DialogProps) {
    const listEntry$ = useController(followEntry, request.listEntry);
    const canEdit = mayEdit({ list, listEntry: listEntry$.getValue() });
    const props = { list, listElement, listElements, listEntry$, canEdit, containerKey: dialog.containerKey };
    return (
      <DialogContent>
        <VoxnikUiList>
          <VoxnikUiListSection>{draw(props, dialog)}</VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
    );
  }
  const title = request.title ?? options.title ?? listElement.name;
  return createDialog({ ...overCell(request), isForm: true, ...options, title, body: Body }).open();
}
