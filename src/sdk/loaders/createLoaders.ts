import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import type { HostContext } from '../core/HostContext';
import type { Host } from '../core/protocol/Host';
import { loadReminders } from './loadReminders';

/** Every read, by resource and function. */
export function createLoaders(host: HostContext): Host['loaders'] {
  const { data } = host;
  return {
    ACCESS_TOKEN: { load: () => data.accessToken.get() },
    ACCESSES: { load: () => data.accesses.all() },
    GROUP: { load: ({ id }) => data.groups.get(id) ?? Promise.reject(VoxnikErrorCodes.NOT_FOUND) },
    GROUPS: { load: () => data.groups.all() },
    REMINDERS: { load: () => loadReminders(host) },
    USER_TAGS: { load: () => data.userTags.all() },
    USER_TAG_ASSIGNMENTS: { load: () => data.userTagAssignments.all() },
  };
}
