import { BrolixUiDateFilter } from '../dates/BrolixUiDateFilter';
import type { FieldFaces } from '../FieldType';
import { BrolixUiStatic } from './BrolixUiStatic';
import { copyOfMoment, MomentCell } from './staticCells';

/** When an entry was created, changed or archived. */
export const faces: FieldFaces = {
  Cell: MomentCell,
  inGrid: { copy: copyOfMoment },
  Detail: BrolixUiStatic,
  Filter: BrolixUiDateFilter,
};
