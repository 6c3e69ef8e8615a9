import type { PublicUser } from '../records/user';

type Author = Pick<PublicUser, 'id' | 'fullname' | 'username' | 'initials' | 'imageLink' | 'isImagePreferred'>;

/** What an activity tells of the person who did it. */
export const authorOf = (user: Author) => ({
  userId: user.id,
  userDisplayname: user.fullname,
  userFullname: user.fullname,
  userUsername: user.username,
  userInitials: user.initials,
  userImagelink: user.imageLink,
  userIsImagePreferred: user.isImagePreferred,
});
