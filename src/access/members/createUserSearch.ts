import { debounce } from 'es-toolkit';
import type { PublicUser } from '@/shared/records/user';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';

const TYPING_PAUSE = 100;

export interface SearchOptions {
  initialSearch?: string;
  includeCurrentUserInSearch?: boolean;
}

/** The people whom the user knows, by name; anybody else only by their whole address. */
export function createUserSearch(
  scope: Scope,
  { initialSearch = '', includeCurrentUserInSearch = false }: SearchOptions,
) {
  const searchQuery$ = new ObservableValue(initialSearch.trim());
  /** The newest answer, with the text that it answers. Null until the first has come. */
  const found$ = new ObservableValue<{ query: string; users: PublicUser[]; error?: unknown } | null>(null);
  const begin = scope.newestOnly();

  async function search() {
    const isNewest = begin();
    const query = searchQuery$.getValue();
    const answer = await VoxnikStore()
      .users()
      .search({ query, includeSelf: includeCurrentUserInSearch })
      .then(
        users => ({ users }),
        (error: unknown) => ({ users: [], error }),
      );
    if (isNewest()) found$.setValue({ query, ...answer });
  }

  const searchSoon = debounce(() => void search(), TYPING_PAUSE);
  scope.add(searchQuery$.onChange(() => searchSoon()));
  scope.add(searchSoon.cancel);
  // Without a connection the search only finds people whom this device knows, so it runs again when the connection is
  // back.
  scope.add(VoxnikStore().onConnectionChanged(({ onLine }) => onLine && searchSoon()));
  void search();

  return { searchQuery$, found$: found$.readOnly(), search };
}

export type UserSearch = ReturnType<typeof createUserSearch>;
