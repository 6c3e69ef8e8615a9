import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { userDropTarget } from '@/ui/people/userDropTarget';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { mayEdit } from '../cells/mayEdit';
import type { CellProps } from '../FieldType';
import { personsOf } from './personsOf';

/**
 * The people in a field. If there is only one, the name is shown too. A person whose picture is dropped on the cell is
 * added.
 */
export function PersonsCell(cell: CellProps) {
  const { users, add } = personsOf(cell.listEntry, cell.listElement);
  return (
    <span
      class="voxnik-entry-cell-content__persons voxnik-user-dnd-target"
      {...userDropTarget(user => mayEdit(cell) && add(user).catch(reportDialogFailure))}
    >
      {users.map(user => (
        <VoxnikUserProfile key={user.id} user={user} imageWidth={24} showUserInfo={users.length === 1} />
      ))}
    </span>
  );
}
