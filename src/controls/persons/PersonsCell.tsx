import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { userDropTarget } from '@/ui/people/userDropTarget';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { mayEdit } from '../cells/mayEdit';
import type { CellProps } from '../FieldType';
import { personsOf } from './personsOf';

/** One person alone leaves room for their name. Somebody whose picture is dropped here is assigned too. */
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
