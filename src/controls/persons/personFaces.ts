import type { FieldFaces } from '../FieldType';
import { BrolixUiPersonsFilter } from './BrolixUiPersonsFilter';
import { BrolixUiPersonsSetValue } from './BrolixUiPersonsSetValue';

export const faces: FieldFaces = {
  Filter: BrolixUiPersonsFilter,
  setValue: { Editor: BrolixUiPersonsSetValue, empty: [] },
};
