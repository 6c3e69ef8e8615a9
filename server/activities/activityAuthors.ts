import { authorOf } from '@/shared/activities/authorOf';
import { rooms } from '@/shared/requests/socketMessages';
import { profileChanged, userDeleting } from '../accounts/users';
import { push } from '../live/pushes';
import { listsOf, membersOfList } from '../sharing/rights';

export const activityAuthors = [
  /** Open feeds are read again, on the person's own devices too. */
  profileChanged.on((c, user) => {
    const lists = listsOf(c, user.id);
    const readers = new Set([user.id, ...lists.flatMap(list => membersOfList(c, list))]);
    const names = [...lists.map(list => rooms.listActivities(list.id)), ...[...readers].map(rooms.userActivities)];
    push({ ...c, sparkId: undefined }, names, { modelName: 'activities', action: 'update', data: null });
  }),

  /** What a person has done stays under the names that it was last shown with. */
  userDeleting.on((c, user) => {
    const { userId, ...shown } = authorOf(user);
    const [columns, values] = [Object.keys(shown).join(), Object.values(shown)];
    const places = values.map(() => '?').join();
    c.db.run(
      `UPDATE activities SET (${columns}) = (${places})
       WHERE userId = ? AND organizationId IS NULL AND (${columns}) IS NOT (${places})`,
      [...values, userId, ...values],
    );
  }),
];
