import { editInControl } from '../cells/editInControl';
import type { EditRequest } from '../FieldType';
import { BrolixUiPersons } from './BrolixUiPersons';

export const editPersons = (request: EditRequest) =>
  editInControl(request, props => <BrolixUiPersons {...props} openAddPersonIfEmpty />);
