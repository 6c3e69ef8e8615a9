export interface EntryNameRequest {
  list?: { itemName?: string | null; itemNamePlural?: string | null } | null;
  amount?: number;
  plural?: boolean;
  defaultName?: string;
  defaultNamePlural?: string;
}

/** What a list calls its items. */
export function getListEntryNameForList(request: EntryNameRequest = {}): string {
  const { list, amount = 1, plural, defaultName = 'Item', defaultNamePlural = 'Items' } = request;
  return plural || amount > 1 ? list?.itemNamePlural || defaultNamePlural : list?.itemName || defaultName;
}
