import { setImmediate } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { createMoveKeys } from './createMoveKeys';

test('every press of a key moves in its turn, but a held key does not run ahead of the moves', async () => {
  const inTurn = createMoveKeys();
  const press = (repeat = false) => ({ repeat, preventDefault() {} }) as KeyboardEvent;
  const done: string[] = [];
  let save = () => {};
  const saved = new Promise<void>(resolve => (save = resolve));

  inTurn(press(), () => saved.then(() => void done.push('down')));
  inTurn(press(true), async () => void done.push('down again'));
  inTurn(press(), async () => void done.push('right'));
  await setImmediate();
  expect(done).toEqual([]);

  save();
  await expect.poll(() => done).toEqual(['down', 'right']);
  inTurn(press(true), async () => void done.push('down again'));
  await expect.poll(() => done).toEqual(['down', 'right', 'down again']);
});
