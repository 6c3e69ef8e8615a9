/** With its leading "?"; the empty text for an empty record. */
export function stringifyQuery(query: Record<string, string | number | boolean>): string {
  const pairs = Object.entries(query).map(pair => pair.map(encodeURIComponent).join('='));
  return pairs.length > 0 ? `?${pairs.join('&')}` : '';
}
