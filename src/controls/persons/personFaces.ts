import type { FieldFaces } from '../FieldType';
import { personsInGrid } from './personsInGrid';
import { BrolixUiPersons } from './BrolixUiPersons';
import { BrolixUiPersonsFilter } from './BrolixUiPersonsFilter';
import { BrolixUiPersonsSetValue } from './BrolixUiPersonsSetValue';
import { BrolixUiPersonsSettings } from './BrolixUiPersonsSettings';
import { editPersons } from './editPersons';
import { PersonsCell } from './PersonsCell';

export const faces: FieldFaces = {
  Cell: PersonsCell,
  edit: editPersons,
  inGrid: personsInGrid,
  Detail: BrolixUiPersons,
  Filter: BrolixUiPersonsFilter,
  setValue: { Editor: BrolixUiPersonsSetValue, empty: [] },
  Settings: BrolixUiPersonsSettings,
};
