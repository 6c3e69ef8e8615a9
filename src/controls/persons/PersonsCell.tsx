import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import type { CellProps } from '../FieldType';
import { personsOf } from './personsOf';

/** One person alone leaves room for their name. */
export function PersonsCell({ listEntry, listElement }: CellProps) {
  const { users } = personsOf(listEntry, listElement);
  return (
    <>
      {users.map(user => (
        <VoxnikUserProfile key={user.id} user={user} imageWidth={24} showUserInfo={users.length === 1} />
      ))}
    </>
  );
}
