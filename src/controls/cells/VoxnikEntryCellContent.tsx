import type { CellProps } from '../FieldType';
import { facesOf } from '../fieldTypes';
import './cells.css';

/**
 * One value of one entry in one line, for a grid whose host has awaited `loadFacesOf`. It keeps nothing and loads no
 * record, so it may be handed any other entry or field. It fills the box that the host gives it.
 */
export function VoxnikEntryCellContent(props: CellProps) {
  const { Cell } = facesOf(props.listElement);
  return <div class="voxnik-entry-cell-content">{Cell && <Cell {...props} />}</div>;
}
