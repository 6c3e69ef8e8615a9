import { RESOURCE_DID_NOT_CHANGE } from '../facade/Subscriptions';
import type { ById } from '../protocol/resources';
import { builders } from './builders';
import { changedRecords } from './changedRecord';
import type { Reads } from './Reads';

/** In the order of the known records; ids that the device does not know are left out. */
const byIds =
  <T extends ById>(load: () => Promise<T[]>) =>
  async (ids: readonly number[]) => {
    const wanted = new Set(ids);
    return (await load()).filter(record => wanted.has(record.id));
  };

/** The users and groups that the device knows. */
export function peopleObjects({ loaders, makeSubscribe }: Reads) {
  const users = loaders('USERS', {}, 'load', 'search', 'loadSuggestionsForAssignmentsView');
  const groups = loaders('GROUPS', {}, 'load');

  return {
    users: () => ({
      ...users,
      loadByIds: byIds(users.load),
      subscribe: makeSubscribe('USERS', {}, event => event.users),
    }),
    user: ({ id }: ById) => ({
      ...loaders('USER', { id }, 'load'),
      ...builders({ id }, { invite: 'INVITE_UNREGISTERED_USER' }),
    }),
    groups: () => ({
      ...groups,
      loadByIds: byIds(groups.load),
      subscribe: makeSubscribe('GROUPS', {}, event => event.changes),
    }),
    group: ({ id }: ById) => ({
      ...loaders('GROUP', { id }, 'load'),
      subscribe: makeSubscribe(
        'GROUPS',
        {},
        event => changedRecords(event.changes).find(group => group.id === id) ?? RESOURCE_DID_NOT_CHANGE,
      ),
    }),
  };
}

export type PeopleObjects = ReturnType<typeof peopleObjects>;
