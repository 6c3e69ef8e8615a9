/** An estimate of the memory that tree-shaped data takes. */
export function sizeOfObjectInBytes(value: unknown): number {
  if (typeof value === 'string') return 2 * value.length;
  if (typeof value === 'boolean') return 4;
  if (typeof value === 'number') return 8;
  if (typeof value !== 'object' || value === null) return 0;
  return Object.entries(value).reduce((size, [key, item]) => size + 2 * key.length + sizeOfObjectInBytes(item), 0);
}
