import type { FieldFaces } from '../FieldType';
import { filesInGrid } from './filesInGrid';
import { BrolixUiTextfieldFilter } from '../text/BrolixUiTextfieldFilter';
import { BrolixUiFiles } from './BrolixUiFiles';
import { editFiles } from './editFiles';
import { FilesCell } from './FilesCell';

export const faces: FieldFaces = {
  Cell: FilesCell,
  edit: editFiles,
  inGrid: filesInGrid,
  Detail: BrolixUiFiles,
  Filter: BrolixUiTextfieldFilter,
};
