import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { service } from '@/shell/service';
import { VoxnikStore } from '@/shell/services';

function followList(scope: Scope, listId: number, known: readonly Element[] | null) {
  const voxnik = VoxnikStore();
  const elements$ = new ObservableValue<readonly Element[] | null>(known);
  const cards = new Map<string, Set<(entry: Entry) => void>>();
  let state: 'unsure' | 'loading' | 'current' = 'unsure';

  function setElements(elements: readonly Element[]) {
    state = 'current';
    if (elements !== elements$.getValue()) elements$.setValue(elements);
  }

  scope.add(voxnik.elements({ listId }).subscribe(({ elements }) => setElements(elements)));
  scope.add(
    voxnik.entries({ listId }).subscribe(({ added = [], changed = [], removed = [] }) => {
      for (const entry of [...removed, ...changed, ...added]) cards.get(entry.uuid)?.forEach(show => show(entry));
    }),
  );

  // When the fields cannot be loaded, cards show their titles alone, and the next card that appears tries again.
  async function loadElements() {
    if (state !== 'unsure') return;
    state = 'loading';
    const loaded = await voxnik.elements({ listId }).load().catch(console.warn);
    if (state !== 'loading') return;
    if (loaded) setElements(loaded);
    else state = 'unsure';
  }

  return {
    elements$: elements$.readOnly(),

    followEntry(uuid: string, show: (entry: Entry) => void): () => void {
      void loadElements();
      const observers = cards.get(uuid) ?? new Set();
      cards.set(uuid, observers.add(show));
      return () => void (observers.delete(show) && observers.size === 0 && cards.delete(uuid));
    },
  };
}

/**
 * The store's data for all cards. There is one subscription for each list, and a further card only adds an entry to a
 * map.
 */
export function createCardSources(scope: Scope) {
  const lists = new Map<number, ReturnType<typeof followList>>();

  return {
    /**
     * `known` are the list's fields, if the first card has them: then the cards need not be drawn again after loading.
     */
    ofList(listId: number, known: readonly Element[] | null = null) {
      if (!lists.has(listId)) lists.set(listId, followList(scope, listId, known));
      return lists.get(listId)!;
    },
  };
}

export const CardSources = service<ReturnType<typeof createCardSources>>('CardSources');
