import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { service } from '@/shell/service';
import { VoxnikStore } from '@/shell/services';

const TICK = 10_000;

function followList(scope: Scope, listId: number) {
  const voxnik = VoxnikStore();
  const elements$ = new ObservableValue<readonly Element[] | null>(null);
  const cards = new Map<string, Set<(entry: Entry) => void>>();
  let isLoading = false;

  scope.add(voxnik.elements({ listId }).subscribe(({ elements }) => elements$.setValue(elements)));
  scope.add(
    voxnik.entries({ listId }).subscribe(({ added = [], changed = [], removed = [] }) => {
      for (const entry of [...removed, ...changed, ...added]) cards.get(entry.uuid)?.forEach(show => show(entry));
    }),
  );

  // Without the fields a card shows its title alone, and the next card asks again.
  async function loadElements() {
    if (isLoading || elements$.getValue()) return;
    isLoading = true;
    const loaded = await voxnik.elements({ listId }).load().catch(console.warn);
    isLoading = false;
    if (loaded && !elements$.getValue()) elements$.setValue(loaded);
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

/** What all cards share: one clock and, for each list, one subscription. A card that scrolls in adds a line to a map. */
export function createCardSources(scope: Scope) {
  const lists = new Map<number, ReturnType<typeof followList>>();
  const now$ = new ObservableValue(Date.now());
  const clock = setInterval(() => now$.setValue(Date.now()), TICK);
  scope.add(() => clearInterval(clock));

  return {
    now$: now$.readOnly(),
    ofList(listId: number) {
      if (!lists.has(listId)) lists.set(listId, followList(scope, listId));
      return lists.get(listId)!;
    },
  };
}

export const CardSources = service<ReturnType<typeof createCardSources>>('CardSources');
