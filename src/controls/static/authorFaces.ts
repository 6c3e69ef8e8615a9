import type { FieldFaces } from '../FieldType';
import { BrolixUiPersonsFilter } from '../persons/BrolixUiPersonsFilter';

/** Who created, changed or archived an entry. */
export const faces: FieldFaces = { Filter: BrolixUiPersonsFilter };
