import type { HTMLAttributes } from 'preact';
import type { Entry } from '@/shared/records/entry';
import { voxnikIsOnMobile } from '@/shell/device/device';
import type { CellCursor } from './CellCursor';
import { openRow } from './openRow';
import { ROW_NUMBER } from './useCellCursor';

interface Props {
  place: HTMLAttributes<HTMLDivElement>;
  cursor: CellCursor;
  /** Undefined until it is loaded. */
  entry: Entry | undefined;
  number: number;
}

/** A press selects the row. On phones, where rows are not selected, a tap opens the entry. */
export const RowNumber = ({ place, cursor, entry, number }: Props) => (
  <div
    {...place}
    class={`voxnik-collection-cell ${ROW_NUMBER}`}
    onClick={voxnikIsOnMobile && entry ? () => void openRow(cursor, entry) : undefined}
  >
    <span class="select-listentry-index">{number}</span>
  </div>
);
