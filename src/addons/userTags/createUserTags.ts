import { userAddons } from '@/shared/constants/addons';
import { entryIdOf } from '@/shared/entries/entryIdOf';
import type { Entry } from '@/shared/records/entry';
import type { UserTag, UserTagAssignment } from '@/shared/records/userTag';
import { followRead } from '@/shell/followRead';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { getUserAddon } from '../getUserAddon';

type Tagged = Pick<Entry, 'id' | 'uuid' | 'listId'>;

interface Source<T> {
  load(): Promise<T[]>;
  subscribe(observer: (records: T[]) => void): () => void;
}

/** What the signed-in person keeps; nothing for a guest. */
function follow<T>(scope: Scope, source: Source<T>) {
  const { currentUser$ } = AuthenticationService();
  const { value$ } = followRead(scope, {
    load: async () => (currentUser$.getValue() ? source.load() : []),
    subscribe(onChange) {
      const ends = [
        source.subscribe(onChange),
        currentUser$.onChange((user, former) => user?.id !== former?.id && onChange()),
      ];
      return () => ends.forEach(end => end());
    },
  });
  return scope.ComputedObservableValue([value$], records => records ?? []);
}

/** The user's personal tags, of which the star is the primary one. Called in markup, the getters follow them. */
export function createUserTags(scope: Scope) {
  const voxnik = VoxnikStore();
  const tags$ = follow<UserTag>(scope, voxnik.userTags());
  const tagAssignments$ = follow<UserTagAssignment>(scope, voxnik.userTagAssignments());

  const sortedTags$ = scope.ComputedObservableValue([tags$], tags =>
    tags.toSorted((a, b) => a.sortOrder - b.sortOrder || a.id - b.id),
  );
  const tagIdsByEntry$ = scope.ComputedObservableValue(
    [tagAssignments$],
    assignments => new Map(assignments.map(({ listId, listEntryId, tagIds }) => [`${listId} ${listEntryId}`, tagIds])),
  );
  const isEnabled$ = scope.ComputedObservableValue(
    [AuthenticationService().currentUser$],
    user => !!user && getUserAddon(userAddons.USER_TAGS.id).enabled,
  );
  const isMultiple$ = scope.ComputedObservableValue(
    [AuthenticationService().currentUser$],
    user => (user?.settings[userAddons.USER_TAGS.key] as { multiple?: boolean } | null)?.multiple === true,
  );

  const getTags = () => sortedTags$.getValue();
  const getSingleModeTag = () => getTags().find(tag => tag.isPrimary);

  function getTagsForListEntry(entry: Tagged): UserTag[] {
    const tagIds = tagIdsByEntry$.getValue().get(`${entry.listId} ${entryIdOf(entry)}`);
    return tagIds ? getTags().filter(tag => tagIds.includes(tag.id)) : [];
  }

  async function setTag(entry: Tagged, tag: UserTag, isAssigned: boolean): Promise<void> {
    const { assign, remove } = voxnik.userTagAssignments();
    const on = { listId: entry.listId, listEntryId: entryIdOf(entry), tagId: tag.id };
    await (isAssigned ? voxnik.dispatch(assign(on)) : voxnik.dispatch(remove(on)));
  }

  return {
    tags$,
    tagAssignments$,
    isEnabled$,
    /** The user keeps several tags. Otherwise an entry is starred or not. */
    isMultiple$,
    onTagsChanged: sortedTags$.onChange.bind(sortedTags$),
    onTagAssignmentsChanged: tagIdsByEntry$.onChange.bind(tagIdsByEntry$),
    getTags,
    getSingleModeTag,
    getTagsForListEntry,
    getIconForAssignedTag: () => 'vx vx-favorites',
    getIconForUnassignedTag: () => 'vx vx-favorites-o',
    /** The lone star has the theme's colour. */
    colorOf: (tag: UserTag | undefined) => (tag?.isPrimary && !isMultiple$.getValue() ? 'var(--star)' : tag?.colorHex),
    setTag,

    /** Stars an entry without tags, and takes all tags off one that has any. */
    async toggleSingleModeTag(entry: Tagged): Promise<void> {
      const [held, star] = [getTagsForListEntry(entry), getSingleModeTag()];
      if (held.length > 0) await Promise.all(held.map(tag => setTag(entry, tag, false)));
      else if (star) await setTag(entry, star, true);
    },
  };
}

export type UserTags = ReturnType<typeof createUserTags>;
