import type { FieldFaces } from '../FieldType';
import { dateInGrid } from './dateInGrid';
import { BrolixUiDate } from './BrolixUiDate';
import { BrolixUiDateFilter } from './BrolixUiDateFilter';
import { BrolixUiDateSetValue } from './BrolixUiDateSetValue';
import { BrolixUiDateSettings } from './BrolixUiDateSettings';
import { editDate } from './editDate';
import { DateCell } from './DateCell';

export const faces: FieldFaces = {
  Cell: DateCell,
  edit: editDate,
  inGrid: dateInGrid,
  Detail: BrolixUiDate,
  Filter: BrolixUiDateFilter,
  setValue: { Editor: BrolixUiDateSetValue, empty: null, warning: 'CONTROLS.DATE.BULK_OPERATION_TIME_VALUE_WARNING' },
  Settings: BrolixUiDateSettings,
};
