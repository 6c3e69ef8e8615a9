import { editInControl } from '../cells/editInControl';
import type { EditRequest } from '../FieldType';
import { BrolixUiDependencies } from './BrolixUiDependencies';

export const editDependencies = (request: EditRequest) =>
  editInControl(request, props => <BrolixUiDependencies {...props} openAddReferenceIfEmpty />);
