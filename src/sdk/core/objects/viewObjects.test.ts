import { expect, test } from 'vitest';
import { heldOperation, scriptedFacade } from '../facade/testing/scriptedFacade';

test('the live views follow every change, also one that overtakes the first load', async () => {
  const held = heldOperation();
  const { voxnik, publish, roundTrip } = await scriptedFacade({ loaders: { VIEWS: { load: held.run } } });
  const change = (changes: object) => publish('VIEWS', { listId: 5 }, { changes });
  const [a, b, c] = ['a', 'b', 'c'].map((uuid, sortOrder) => ({ uuid, sortOrder }));
  const seen: string[] = [];
  voxnik.listViews({ listId: 5 }).stream(views => seen.push(views.map(view => view.uuid).join('')));

  await change({ added: [c] });
  await roundTrip();
  held.calls[1]!.resolve([b, c]);
  held.calls[0]!.resolve([b]);
  await roundTrip();

  await change({ added: [a] });
  await change({ changed: [{ ...a, sortOrder: 9 }] });
  await change({ changed: [{ ...b, deprecated_at: 'now' }] });
  await change({ removed: [c] });
  expect(seen).toEqual(['bc', 'abc', 'bca', 'ca', 'a']);
});
