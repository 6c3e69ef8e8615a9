import { expect, onTestFinished, test } from 'vitest';
import { Scope } from '@/shell/Scope';
import { createChangePosition } from './createChangePosition';
import { openBoard } from './testing/openBoard';

test('a card is put at a position of its own column or of another', async () => {
  const { work, labelled, home, urgent, start, shows } = await openBoard(({ labels }) => ({ sortByX: labels.shortId }));
  const add = (title: string, label: number) => work.add(title, { ...labelled(label), sortOrder: 'highest' });
  const [, second] = [await add('A', home), await add('B', home), await add('C', home), await add('D', home)];
  for (const title of ['P', 'Q']) await add(title, urgent);
  const board = await start();
  await shows(['Home: A, B, C, D (4/4)', 'Urgent: P, Q (2/2)']);

  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const change = () => createChangePosition(scope, { board, listEntry: board.find(second.uuid)!.entry });
  const down = change();
  expect([down.selected().position, down.availablePositions(), down.positionChanged()]).toEqual([
    2,
    [1, 2, 3, 4],
    false,
  ]);
  down.selectPosition(3);
  await down.changePosition();
  await shows(['Home: A, C, B, D (4/4)', 'Urgent: P, Q (2/2)']);

  const across = change();
  across.selectX([urgent]);
  expect([across.selected().position, across.availablePositions()]).toEqual([1, [1, 2, 3]]);
  across.selectPosition(2);
  await across.changePosition();
  await shows(['Home: A, C, D (3/3)', 'Urgent: P, B, Q (3/3)']);
});
