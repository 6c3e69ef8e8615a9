import type { FieldFaces } from '../FieldType';
import { subentriesInGrid } from '../references/referencesInGrid';
import { BrolixUiSubentries } from './BrolixUiSubentries';
import { BrolixUiSubentriesSettings } from './BrolixUiSubentriesSettings';
import { BrolixUiSubentriesFilter } from './BrolixUiSubentriesFilter';
import { BrolixUiSubentriesSetValue } from './BrolixUiSubentriesSetValue';
import { editSubentries } from './editSubentries';
import { SubentriesCell } from './SubentriesCell';

export const faces: FieldFaces = {
  Cell: SubentriesCell,
  edit: editSubentries,
  inGrid: subentriesInGrid,
  Detail: BrolixUiSubentries,
  Settings: BrolixUiSubentriesSettings,
  Filter: BrolixUiSubentriesFilter,
  filterDefaults: { lower: 0, upper: 9, connected: true, ancestorUuid: null },
  setValue: { Editor: BrolixUiSubentriesSetValue, empty: false },
};
