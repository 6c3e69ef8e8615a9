export interface EntryNameRequest {
  list?: { itemName?: string | null; itemNamePlural?: string | null } | null;
  plural?: boolean;
  defaultName?: string;
  defaultNamePlural?: string;
}

/** What a list calls its items. */
export function getListEntryNameForList(request: EntryNameRequest = {}): string {
  const { list, plural, defaultName = 'Item', defaultNamePlural = 'Items' } = request;
  return plural ? list?.itemNamePlural || defaultNamePlural : list?.itemName || defaultName;
}
