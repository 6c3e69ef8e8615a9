import { valueOf } from '@/shared/records/entry';
import { CellLine } from '../cells/CellLine';
import type { CellProps } from '../FieldType';
import { formatNumber } from './formatNumber';

/** The cell of a typed number, or of a formula's result. */
export const numberCell =
  (key: 'number' | 'value') =>
  ({ listEntry, listElement, searchWords }: CellProps) => (
    <CellLine
      class="voxnik-entry-cell-content__number"
      text={formatNumber(listElement, valueOf(listEntry, listElement, key))}
      searchWords={searchWords}
    />
  );
