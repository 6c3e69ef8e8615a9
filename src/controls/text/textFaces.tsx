import type { FieldFaces } from '../FieldType';
import { BrolixUiTextfield } from './BrolixUiTextfield';
import { BrolixUiTextfieldFilter } from './BrolixUiTextfieldFilter';
import { BrolixUiTextfieldSetValue } from './BrolixUiTextfieldSetValue';

export const faces: FieldFaces = {
  Detail: ({ listEntry$, listElement, canEdit }) => (
    <BrolixUiTextfield listEntry$={listEntry$} element={listElement} canEdit={canEdit} />
  ),
  Filter: BrolixUiTextfieldFilter,
  setValue: { Editor: BrolixUiTextfieldSetValue, empty: '' },
};
