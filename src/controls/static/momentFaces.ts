import { BrolixUiDateFilter } from '../dates/BrolixUiDateFilter';
import type { FieldFaces } from '../FieldType';
import { BrolixUiStatic } from './BrolixUiStatic';
import { StaticCell } from './StaticCell';

/** When an entry was created, changed or archived. */
export const faces: FieldFaces = { Cell: StaticCell, Detail: BrolixUiStatic, Filter: BrolixUiDateFilter };
