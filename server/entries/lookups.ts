import type { FileRecord } from '@/shared/records/entry';
import type { UserTagAssignment } from '@/shared/records/userTag';
import { type Context, type Part, perServer } from '../core/Context';

/** A question about records that another feature keeps. Without that feature there are none. */
function lookup<Key, Found>() {
  type Find = (c: Context, key: Key) => Found | undefined;
  const finder = perServer((): { find?: Find } => ({}));
  return {
    answeredBy:
      (find: Find): Part =>
      server =>
        void (finder(server).find = find),
    find: (c: Context, key: Key) => finder(c).find?.(c, key),
  };
}

/** A file by its id. */
export const fileLookup = lookup<number, FileRecord>();

/** A person's own tags in a list, for filters. */
export const tagLookup = lookup<{ userId: number; listId: number }, UserTagAssignment[]>();
