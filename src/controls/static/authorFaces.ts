import type { FieldFaces } from '../FieldType';
import { BrolixUiPersonsFilter } from '../persons/BrolixUiPersonsFilter';
import { BrolixUiStatic } from './BrolixUiStatic';
import { StaticCell } from './StaticCell';

/** Who created, changed or archived an entry. */
export const faces: FieldFaces = { Cell: StaticCell, Detail: BrolixUiStatic, Filter: BrolixUiPersonsFilter };
