import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { overCell } from '../cells/cellDialogs';
import type { EditRequest } from '../FieldType';
import { createDateControl } from './createDateControl';
import { DateEditDialog } from './DateEditDialog';

export async function editDate(request: EditRequest): Promise<void> {
  const scope = new Scope();
  const current = { listEntry$: new ObservableValue(request.listEntry), listElement: request.listElement };
  const control = createDateControl(scope, { current });
  await DateEditDialog({ ...control.paramsOfDialog(), initialInput: request.initialInput })
    .open(overCell(request))
    .then(control.save)
    .finally(() => scope.destroy());
}
