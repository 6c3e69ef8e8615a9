import { expect } from 'vitest';
import type { List } from '@/shared/records/list';
import type { TestPerson } from '../../server/testing/startTestServer';

/** What the server holds for a person, read through its interface and waited for. */
export function onServer({ call }: Pick<TestPerson, 'call'>) {
  const entriesOf = ({ id }: List) =>
    call('POST lists/:listAllId/entries/filter', {
      params: { listAllId: id },
      body: { orderBy: { column: 'sortOrder' } },
    });
  return {
    entriesOf,
    hasTasks: (list: List, ...titles: string[]) =>
      expect.poll(async () => (await entriesOf(list)).map(entry => entry.displayString)).toEqual(titles),
    /** Each folder's lists, the folders parted by "|". */
    lists: () =>
      expect.poll(async () => {
        const folders = await call('GET users/me/workspacesWithLists');
        return folders.map(({ lists }) => lists.map(({ name }) => name).join()).join('|');
      }),
  };
}
