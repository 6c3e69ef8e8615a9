import type { PublicUser } from '@/shared/records/user';

/** To be spread on an element of the class "voxnik-user-dnd-target": it takes a person whose picture is dropped on it. */
export const userDropTarget = (onUser: (user: PublicUser) => unknown) => ({
  'onvoxnik-assign-user': (event: CustomEvent<PublicUser>) => void onUser(event.detail),
});
