import { expect, test } from 'vitest';
import { useTestServer } from '../testing/useTestServer';
import { entriesOf } from './HeldEntries';
import { largeList } from './testing/largeList';

test('a text that one of many tasks cannot take is added to none of them', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const home = await largeList(server, ann);
  await home.add('x'.repeat(65_535));
  const titles = () =>
    entriesOf(server.context, home.list.id)
      .all()
      .map(entry => entry.displayString);
  const before = titles();
  const outcome = await ann.outcome('PUT lists/:listAllId/elements/:elementAllId/entries/filter/:bulkAction', {
    params: { ...home.atField(home.tagged('title')), bulkAction: 'add' },
    body: { selectAll: true, value: '!' },
  });
  expect(outcome).not.toBe('ok');
  expect(titles()).toEqual(before);
});
