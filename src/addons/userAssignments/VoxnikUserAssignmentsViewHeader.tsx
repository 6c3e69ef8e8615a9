import { userAddons } from '@/shared/constants/addons';
import type { PublicUser } from '@/shared/records/user';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { UserViewHeader } from '../viewControls/UserViewHeader';
import { assignedToUser } from './assignedToUser';

export function VoxnikUserAssignmentsViewHeader({ users }: { users: readonly PublicUser[] }) {
  const { user } = assignedToUser(users);
  if (!user) return null;
  return (
    <UserViewHeader addonId={userAddons.USER_ASSIGNMENTS.id}>
      <VoxnikUserProfile user={user} imageWidth={25} showUserInfo />
    </UserViewHeader>
  );
}
