import type { CellProps } from '../FieldType';
import { facesOf } from '../fieldTypes';
import './cells.css';

/**
 * Shows one value of an entry as one line in a grid. The grid must have awaited `loadFacesOf`. The component has no
 * state and loads nothing, so it may be given another entry or field at any time. It fills its parent.
 */
export function VoxnikEntryCellContent(props: CellProps) {
  const { Cell } = facesOf(props.listElement);
  return <div class="voxnik-entry-cell-content">{Cell && <Cell {...props} />}</div>;
}
