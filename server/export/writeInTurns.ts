import { setImmediate } from 'node:timers/promises';

/**
 * What `write` gives for each item, one after another. The text of a long list leaves the memory for objects part by part,
 * since that has no room for it beside the lists, and other people's requests go on in between.
 */
export async function writeInTurns<Item>(
  items: Iterable<Item>,
  write: (item: Item, index: number) => string,
): Promise<Buffer[]> {
  const parts: Buffer[] = [];
  let text = '';
  let index = 0;
  let lastPause = performance.now();
  for (const item of items) {
    text += write(item, index++);
    if (performance.now() - lastPause < 10) continue;
    parts.push(Buffer.from(text));
    text = '';
    await setImmediate();
    lastPause = performance.now();
  }
  return [...parts, Buffer.from(text)];
}
