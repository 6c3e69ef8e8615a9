import type { Checklist } from '@/shared/records/entry';

export type KeyedItem = Checklist['items'][number] & { key: number };
export type KeyedChecklist = Omit<Checklist, 'items'> & { items: KeyedItem[] };

let lastKey = 0;

/**
 * Stored items have no identity, but a row that holds the focus or is dragged needs one. An item keeps the key of the
 * earlier one with its text, else of the one in whose place it stands.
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
