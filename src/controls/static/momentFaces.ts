import { BrolixUiDateFilter } from '../dates/BrolixUiDateFilter';
import type { FieldFaces } from '../FieldType';

/** When an entry was created, changed or archived. */
export const faces: FieldFaces = { Filter: BrolixUiDateFilter };
