import type { Entry, RelatedEntry } from '@/shared/records/entry';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import type { FollowedEntries } from './FollowedEntries';

const asEntry = (link: RelatedEntry) => ({ displayString: '', checklists: [], comment_count: 0, ...link }) as Entry;

/**
 * The complete records of linked entries, including archived ones, in the order of the links. Each is loaded once and
 * followed from then on. Until it is loaded, the short copy from the link is shown. Without a `listId`, because the
 * person cannot read that list, only the short copies are shown.
 */
export function followLinkedEntries(
  scope: Scope,
  listId: number | undefined,
  links$: ReadOnlyObservableValue<readonly RelatedEntry[]>,
): FollowedEntries {
  const source = listId === undefined ? undefined : VoxnikStore().entries({ listId });
  const entries$ = new ObservableValue<readonly Entry[]>([]);
  const state$ = new ObservableValue<'loading' | 'loaded' | 'failed'>('loading');
  const known = new Map<string, Entry>();
  const asked = new Set<string>();
  const show = () => entries$.setValue(links$.getValue().map(link => known.get(link.uuid) ?? asEntry(link)));

  async function loadMissing() {
    const missing = links$.getValue().flatMap(({ uuid }) => (asked.has(uuid) ? [] : uuid));
    if (!source || links$.getValue().length === 0) return state$.setValue('loaded');
    if (missing.length === 0) return;
    missing.forEach(uuid => asked.add(uuid));
    const before = new Map(known);
    try {
      const loaded = await source.loadViaUUID({ uuids: missing, allowDeprecated: true });
      // A version that was published while the request was running is newer than the answer.
      for (const entry of loaded) if (known.get(entry.uuid) === before.get(entry.uuid)) known.set(entry.uuid, entry);
      show();
      state$.setValue('loaded');
    } catch (error) {
      console.warn('Could not load references', error);
      missing.forEach(uuid => asked.delete(uuid));
      state$.setValue('failed');
    }
  }

  function reload() {
    asked.clear();
    return loadMissing();
  }

  if (source) {
    scope.add(source.onReloadNeeded(() => void reload()));
    scope.add(
      source.subscribe(({ added = [], changed = [], removed = [] }) => {
        const ours = [...removed, ...changed, ...added].filter(({ uuid }) => asked.has(uuid));
        for (const entry of ours) known.set(entry.uuid, entry);
        if (ours.length > 0) show();
      }),
    );
  }
  scope.add(
    links$.stream(() => {
      show();
      void loadMissing();
    }),
  );
  return { entries$, state$, reload };
}
