import { debounce } from 'es-toolkit';
import { getListEntryUpdateOrCreateParams } from '@/shared/entries/getListEntryUpdateOrCreateParams';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';

const TYPING_PAUSE = 100;
const MOST_ENTRIES = 25;

export interface EntrySearchInput {
  listId: number;
  /** Loaded when they are not given. */
  childListElements?: readonly Element[];
  excludedUUIDs?: readonly string[];
}

/** Finds entries of a list by their titles, or creates one with the typed text. */
export function createEntrySearch(scope: Scope, { listId, childListElements, excludedUUIDs = [] }: EntrySearchInput) {
  const voxnik = VoxnikStore();
  const query$ = new ObservableValue('');
  const found$ = new ObservableValue<{ query: string; entries?: Entry[]; error?: unknown } | null>(null);
  const isCreating$ = new ObservableValue(false);
  const begin = scope.newestOnly();
  const loadFields = async () => (childListElements?.length ? childListElements : voxnik.elements({ listId }).load());

  async function find(query: string) {
    const elementId = (await loadFields()).find(field => field.isPrimary)!.id;
    // Asks for more entries than are shown, since some of them may be excluded.
    const limit = MOST_ENTRIES + Math.min(excludedUUIDs.length, 3 * MOST_ENTRIES);
    const entries = await voxnik.entries({ listId }).search({ elementId, query, limit });
    return entries.filter(({ uuid }) => !excludedUUIDs.includes(uuid)).slice(0, MOST_ENTRIES);
  }

  async function search() {
    const isNewest = begin();
    const query = query$.getValue().trim();
    const found = await find(query).then(
      entries => ({ query, entries }),
      (error: unknown) => ({ query, error }),
    );
    if (isNewest()) found$.setValue(found);
  }

  const searchSoon = debounce(() => void search(), TYPING_PAUSE);
  scope.add(query$.onChange(() => searchSoon()));
  scope.add(searchSoon.cancel);
  void search();

  return {
    query$,
    found$: found$.readOnly(),
    isCreating$: isCreating$.readOnly(),
    search,

    /** Undefined while another entry is still being created, so that a double click creates only one. */
    async create(): Promise<Entry | undefined> {
      if (isCreating$.getValue()) return undefined;
      isCreating$.setValue(true);
      try {
        const text = query$.getValue().trim();
        const values = getListEntryUpdateOrCreateParams({ text, listElements: await loadFields() });
        return await voxnik.dispatch(voxnik.entry({ listId, uuid: newUuid() }).create(values));
      } finally {
        isCreating$.setValue(false);
      }
    },
  };
}
