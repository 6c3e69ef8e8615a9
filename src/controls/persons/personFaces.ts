import type { FieldFaces } from '../FieldType';
import { BrolixUiPersons } from './BrolixUiPersons';
import { BrolixUiPersonsFilter } from './BrolixUiPersonsFilter';
import { BrolixUiPersonsSetValue } from './BrolixUiPersonsSetValue';

export const faces: FieldFaces = {
  Detail: BrolixUiPersons,
  Filter: BrolixUiPersonsFilter,
  setValue: { Editor: BrolixUiPersonsSetValue, empty: [] },
};
