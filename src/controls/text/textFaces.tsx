import type { FieldFaces } from '../FieldType';
import { BrolixUiTextfield } from './BrolixUiTextfield';
import { BrolixUiTextfieldFilter } from './BrolixUiTextfieldFilter';
import { BrolixUiTextfieldSetValue } from './BrolixUiTextfieldSetValue';
import { BrolixUiTextfieldSettings } from './BrolixUiTextfieldSettings';
import { editText } from './editText';
import { TextCell } from './TextCell';
import { textInGrid } from './textInGrid';

export const faces: FieldFaces = {
  Cell: TextCell,
  edit: editText,
  inGrid: textInGrid,
  Detail: ({ listEntry$, listElement, canEdit, showElementName = false }) => (
    <BrolixUiTextfield listEntry$={listEntry$} element={listElement} {...{ canEdit, showElementName }} />
  ),
  Filter: BrolixUiTextfieldFilter,
  setValue: { Editor: BrolixUiTextfieldSetValue, empty: '' },
  Settings: BrolixUiTextfieldSettings,
};
