import { valueOf } from '@/shared/records/entry';
import { CellLine } from '../cells/CellLine';
import type { CellProps } from '../FieldType';
import { numberCell } from '../numbers/numberCell';

const Result = numberCell('value');

/** The result of a formula, or the reason why it could not be computed. */
export function FormulaCell(cell: CellProps) {
  const error = valueOf(cell.listEntry, cell.listElement, 'valueErrorMessage');
  return error ? (
    <CellLine class="voxnik-entry-cell-content__error" text={error} title={error} />
  ) : (
    <Result {...cell} />
  );
}
