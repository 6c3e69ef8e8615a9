import { getEntryDefaultsForElement } from '@/shared/entries/getEntryDefaultsForElement';
import { isFilterEmpty } from '@/shared/filters/getAllFilterTerms';
import { valueKey, type Entry } from '@/shared/records/entry';
import type { FilterTree } from '@/shared/records/view';
import { newUuid } from '@/shared/uuid';
import type { ListWithFields } from '@/collection/entries/EntrySource';
import { AuthenticationService, VoxnikStore } from '@/shell/services';

/**
 * An unsaved entry for the new row, with values that pass the filter if possible. It gets its sort order when it is
 * saved.
 */
export async function getFakeListEntry({ list, listElements }: ListWithFields, filter: FilterTree): Promise<Entry> {
  const author = AuthenticationService().currentUser$.getValue();
  const now = new Date().toISOString();
  const blank = {
    uuid: newUuid(),
    listId: list.id,
    displayString: '',
    comment_count: 0,
    checklists: [],
    created_at: now,
    updated_at: now,
    deprecated_at: null,
    created_by: author?.id ?? null,
    updated_by: author?.id ?? null,
    deprecated_by: null,
    created_by_displayname: author?.displayname,
    updated_by_displayname: author?.displayname,
  };
  const fitted = isFilterEmpty(filter)
    ? blank
    : await VoxnikStore().entries({ listId: list.id }).tryToMatchFilter({ listEntry: blank, filter });
  const defaults = Object.assign({}, ...listElements.map(field => getEntryDefaultsForElement(field, { now })));
  const primary = listElements.find(({ isPrimary }) => isPrimary);
  const entry = { ...defaults, ...fitted };
  return { ...entry, displayString: (primary && entry[valueKey(primary, 'text')]) ?? '' };
}
