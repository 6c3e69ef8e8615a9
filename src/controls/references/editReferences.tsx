import { editInControl } from '../cells/editInControl';
import type { EditRequest } from '../FieldType';
import { BrolixUiReferences } from './BrolixUiReferences';

export const editReferences = (request: EditRequest) =>
  editInControl(request, props => <BrolixUiReferences {...props} openAddReferenceIfEmpty />);
