import type { Entry } from '@/shared/records/entry';

/** Counts the items of all checklists of the entry. */
export function checklistProgress({ checklists }: Pick<Entry, 'checklists'>): { total: number; checked: number } {
  const items = checklists?.flatMap(checklist => checklist.items) ?? [];
  return { total: items.length, checked: items.filter(item => item.checked).length };
}
