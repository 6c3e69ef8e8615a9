/** What can be subscribed to: a saved filter, an entry, or with neither the whole list. */
export interface Followed {
  listId: number;
  filterId?: number | null;
  listEntryId?: number | null;
}

export const kindOf = ({ filterId, listEntryId }: Followed) => (filterId ? 'filter' : listEntryId ? 'entry' : 'list');
