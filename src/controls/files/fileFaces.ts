import type { FieldFaces } from '../FieldType';
import { BrolixUiTextfieldFilter } from '../text/BrolixUiTextfieldFilter';
import { BrolixUiFiles } from './BrolixUiFiles';
import { editFiles } from './editFiles';
import { FilesCell } from './FilesCell';

export const faces: FieldFaces = {
  Cell: FilesCell,
  edit: editFiles,
  Detail: BrolixUiFiles,
  Filter: BrolixUiTextfieldFilter,
};
