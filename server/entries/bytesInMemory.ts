const isBeyondLatin = /[^\0-\xff]/;

/**
 * Node holds equal short texts once. Those of up to three letters, such as answers and grades, mostly are equal; longer
 * ones may be codes that all differ. It takes two bytes for each letter of a text with any beyond Latin-1.
 */
const bytesOfText = (text: string) => (text.length > 3 ? 20 + text.length * (isBeyondLatin.test(text) ? 2 : 1) : 0);

/** What an entry, or a part of one, takes of the memory that Node may use, within a tenth. */
export function bytesInMemory(value: unknown): number {
  if (typeof value === 'string') return bytesOfText(value);
  if (typeof value === 'number') return 8;
  if (typeof value !== 'object' || value === null) return 0;
  let bytes = 32;
  if (Array.isArray(value)) {
    if (value.length) bytes += 16;
    for (const item of value) bytes += 8 + bytesInMemory(item);
  } else
    for (const key in value) {
      const item = (value as Record<string, unknown>)[key];
      bytes += 8;
      // Held once, with the text that it repeats.
      if (typeof item !== 'string') bytes += bytesInMemory(item);
      else if (!key.endsWith('_searchText')) bytes += bytesOfText(item);
    }
  return bytes;
}
