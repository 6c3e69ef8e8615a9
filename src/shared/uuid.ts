/** A random (version 4) uuid. `crypto.randomUUID` is much the fastest, but missing on pages served over plain http. */
export function newUuid(): string {
  const quick = (crypto as Partial<Crypto>).randomUUID?.();
  if (quick) return quick;
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  bytes[6] = (bytes[6]! & 0x0f) | 0x40;
  bytes[8] = (bytes[8]! & 0x3f) | 0x80;
  let uuid = '';
  for (const [index, byte] of bytes.entries()) {
    if (index === 4 || index === 6 || index === 8 || index === 10) uuid += '-';
    uuid += byte.toString(16).padStart(2, '0');
  }
  return uuid;
}

/** For many new records. They begin alike, and so lie side by side in an index, of which they then change few pages. */
export function newUuids(count: number): string[] {
  const beginning = newUuid().slice(0, 8);
  return Array.from({ length: count }, () => beginning + newUuid().slice(beginning.length));
}
