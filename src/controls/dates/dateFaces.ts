import type { FieldFaces } from '../FieldType';
import { BrolixUiDateFilter } from './BrolixUiDateFilter';
import { BrolixUiDateSetValue } from './BrolixUiDateSetValue';

export const faces: FieldFaces = {
  Filter: BrolixUiDateFilter,
  setValue: { Editor: BrolixUiDateSetValue, empty: null, warning: 'CONTROLS.DATE.BULK_OPERATION_TIME_VALUE_WARNING' },
};
