import { atOnce } from '../core/atOnce';
import type { Context } from '../core/Context';
import { nextTurn } from '../core/turns';

/**
 * What `write` gives for each item, one after another. The text of a long list leaves the memory for objects part by part,
 * since that has no room for it beside the lists, and other people's requests go on in between.
 */
export async function* writeInTurns<Item>(
  server: Context,
  items: Iterable<Item>,
  write: (item: Item, index: number) => string,
): AsyncGenerator<Buffer> {
  let [text, index, turnEnds] = ['', 0, 0];
  for (const item of items) {
    if (performance.now() > turnEnds) {
      if (text) yield Buffer.from(text);
      text = '';
      await nextTurn(server);
      turnEnds = performance.now() + atOnce.time;
    }
    text += write(item, index++);
  }
  yield Buffer.from(text);
}
