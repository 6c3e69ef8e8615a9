import type { Checklist } from '@/shared/records/entry';

export type KeyedItem = Checklist['items'][number] & { key: number };
export type KeyedChecklist = Omit<Checklist, 'items'> & { items: KeyedItem[] };

let lastKey = 0;

/**
 * Gives items a key. Stored items have no ids, but a row needs a key to keep the focus or to be dragged. An item gets
 * the key of the earlier item with the same text, or else of the one at the same place.
 */
export function withItemKeys(checklist: Checklist, earlier: readonly KeyedItem[] = []): KeyedChecklist {
  const free = new Set(earlier);
  const byText = new Map(earlier.map(item => [item.text, [] as KeyedItem[]]));
  for (const item of earlier) byText.get(item.text)!.push(item);
  const take = (item: KeyedItem | undefined) => (item && free.delete(item) ? item.key : undefined);
  const keys = checklist.items.map(({ text }) => take(byText.get(text)?.shift()));
  const items = checklist.items.map((item, index) => ({
    ...item,
    key: keys[index] ?? take(earlier[index]) ?? ++lastKey,
  }));
  return { ...checklist, items };
}
