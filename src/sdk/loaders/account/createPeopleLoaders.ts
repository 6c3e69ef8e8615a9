/*
 * Loads the signed-in person, other people and groups. What the host already holds is preferred
 * for single records, while searches and suggestions go to the server when there is a connection.
 * The people these bring back are written to the host, where later loads and searches without a
 * network find them.
 */
import { isError } from '@/shared/constants/errorCodes';
import type { PublicUser } from '@/shared/records/user';
import { setHolders } from '../../core/engine/createMerges';
import type { HostContext } from '../../core/HostContext';
import type { Loaders } from '../../core/protocol/loads';
import type { Feeds } from '../createFeeds';
import { asAnswer, notFound, storeInBackground } from '../fallbacks';

type PeopleLoaders = Pick<Loaders, 'CURRENT_USER' | 'USER' | 'USERS' | 'GROUP' | 'GROUPS'>;

export function createPeopleLoaders(host: HostContext, feeds: Feeds): PeopleLoaders {
  const { data, serverData, rest, connection } = host;

  /** A session that the server has ended loses its token, so that a sign-in is asked for. Waiting changes stay. */
  async function refreshCurrentUser() {
    // Remembered before the request, because the person may sign out or in while it is under way.
    // An answer or error that belongs to an earlier token must not touch the present session.
    const token = serverData.accessToken.get();
    const isSameSession = () => token === serverData.accessToken.get();
    try {
      const user = await rest('GET auth/currentuser');
      // Without a stored user the answer is compared with itself and passes. With user 5 stored,
      // an answer for user 6 is not written.
      const isSamePerson = (serverData.currentUser.get() ?? user)?.id === user?.id;
      if (user && isSamePerson && isSameSession()) storeInBackground(host.write(draft => draft.currentUser.set(user)));
    } catch (error) {
      // Other errors, such as a lost connection, leave the token in place. The error is passed on
      // in either case.
      if (token && isSameSession() && isError(error, 'NO_SESSION')) {
        storeInBackground(host.write(draft => draft.accessToken.set(null)));
      }
      throw error;
    }
  }

  function takeIn(users: PublicUser[]) {
    storeInBackground(host.write(draft => setHolders(draft, { users }), asAnswer));
    return users;
  }

  return {
    CURRENT_USER: {
      async load() {
        const refresh = refreshCurrentUser();
        // With a user at hand, the load does not wait, and the empty `catch` keeps a failed
        // refresh from becoming an unhandled rejection. Without one there is nothing to show, so
        // the caller waits and gets the error.
        if (data.currentUser.get()) refresh.catch(() => {});
        else await refresh;
        return data.currentUser.get();
      },
      // Unlike `load`, this waits for the server even if a user is stored, and fails when the
      // request does.
      reload: () => refreshCurrentUser().then(() => data.currentUser.get()),
      loadMatchingAccesses: (_, { userId }) =>
        rest('GET users/me/matching-accesses/:userAllId', { params: { userAllId: userId } }),
      loadNewsletterStatus: () => rest('GET users/me/newsletterStatus'),
      loadUserCalendarView: () => rest('GET users/me/calendar/preferred'),
      loadUserTagsView: () => rest('GET users/me/views/tags/preferred'),
      loadUserAssignmentsView: () => rest('GET users/me/views/user-assignments/preferred'),
      loadActivities: feeds.ofUser,
    },
    USER: {
      load: ({ id }) => data.users.get(id) ?? rest('GET users/:userAllId/public', { params: { userAllId: id } }),
    },
    USERS: {
      load: () => data.users.all(),
      async search(_, params) {
        const query = params ?? {};
        if (connection.isOnline()) return takeIn((await rest('GET users', { query })).users);
        // A missing query becomes the empty text, which every name includes, so nobody is filtered
        // out by it.
        const text = query.query?.toLowerCase() ?? '';
        // Only an explicit `false` leaves the person out; otherwise this is undefined and equals
        // no user's id.
        const leftOut = query.includeSelf === false ? data.currentUser.get()?.id : undefined;
        return data.users.all().filter(user => user.id !== leftOut && user.fullname.toLowerCase().includes(text));
      },
      // A request that fails while online falls back to the people in the copy, just as being
      // offline does.
      loadSuggestionsForAssignmentsView: () =>
        connection.isOnline()
          ? rest('GET users/me/views/user-assignments/suggested-users').then(takeIn, () => data.users.all())
          : data.users.all(),
    },
    GROUP: { load: ({ id }) => data.groups.get(id) ?? notFound() },
    GROUPS: { load: () => data.groups.all() },
  };
}
