import { expect, test } from 'vitest';
import { Partition } from './Partition';

test('a waiting record is found by its present value, without a walk over all of them', () => {
  const partition = new Partition('entries', 1);
  let reads = 0;
  const put = (uuid: string, id: number) =>
    partition.putOver(uuid, {
      uuid,
      get id() {
        reads++;
        return id;
      },
    });
  const find = (id: number) => (partition.find('id', id, true) as { uuid: string } | undefined)?.uuid;

  const ids = Array.from({ length: 1000 }, (_, id) => id);
  for (const id of ids) put(`entry ${id}`, id);
  expect(ids.map(find)).toEqual(ids.map(id => `entry ${id}`));
  expect(reads).toBeLessThan(5000);

  put('entry 7', 7000);
  expect([7, 7000].map(find)).toEqual([undefined, 'entry 7']);
  partition.emptyOver();
  expect(find(7000)).toBeUndefined();
});
