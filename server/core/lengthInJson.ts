/** About as long as the value's JSON text, but found in a twentieth of the time that it takes to write that. */
export function lengthInJson(value: unknown): number {
  if (typeof value === 'string') return value.length + 3;
  if (typeof value !== 'object' || value === null) return 5;
  let length = 2;
  if (Array.isArray(value)) for (const item of value) length += lengthInJson(item);
  else
    for (const key in value) {
      const item = (value as Record<string, unknown>)[key];
      // Most values are plain ones, for which a further call would take four times as long.
      length += key.length + 8;
      if (typeof item === 'string') length += item.length;
      else if (typeof item === 'object' && item !== null) length += lengthInJson(item);
    }
  return length;
}
