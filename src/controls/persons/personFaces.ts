import type { FieldFaces } from '../FieldType';
import { BrolixUiPersons } from './BrolixUiPersons';
import { BrolixUiPersonsFilter } from './BrolixUiPersonsFilter';
import { BrolixUiPersonsSetValue } from './BrolixUiPersonsSetValue';
import { BrolixUiPersonsSettings } from './BrolixUiPersonsSettings';

export const faces: FieldFaces = {
  Detail: BrolixUiPersons,
  Filter: BrolixUiPersonsFilter,
  setValue: { Editor: BrolixUiPersonsSetValue, empty: [] },
  Settings: BrolixUiPersonsSettings,
};
