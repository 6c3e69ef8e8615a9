import { isNil, omitBy, pick } from 'es-toolkit';
import { expect, test } from 'vitest';
import { getKeysToStore } from '@/controls/fieldValues';
import { viewTypes } from '@/shared/constants/viewTypes';
import { valueKey } from '@/shared/records/entry';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import { onServer } from './testing/onServer';
import { startApp } from './testing/startApp';
import { tableOf } from './testing/tableOf';

/** Links come first: those into a list without a copy on the device need the server. */
const columns = ['Page', 'Status', 'Owner', 'Due', 'Hours', 'Cost', 'Paid', 'Link', 'Notes'] as const;

/** Ann's and Bob's list as a table with a column for every type of value. Its last row, "Go live", has them all. */
async function openTable() {
  const { server, open } = await startApp();
  const register = (name: string) => server.register(name, { appType: 'base' });
  const [annsAccount, bobsAccount] = [await register('Ann'), await register('Bob')];
  const { list, fields } = addGeneralSample(server.context, annsAccount.user.id, [bobsAccount.user.id]);
  const params = { listAllId: list.id };
  const shown = columns.map(name => fields[name]);
  const hidden = Object.values(fields).filter(field => !shown.includes(field));
  const title = (await annsAccount.call('GET lists/:listAllId/elements', { params })).find(field => field.isPrimary)!;
  const view = await annsAccount.call('POST users/me/lists/:listAllId/views', {
    params,
    body: {
      name: 'All',
      type: viewTypes.TABLE,
      settings: {
        ...Object.fromEntries(hidden.map(({ uuid }) => [uuid, { isHidden: true }])),
        elementOrder: [title, ...shown].map(({ uuid }) => uuid),
      },
    },
  });
  const entries = () => onServer(annsAccount).entriesOf(list);
  const find = async (title: string) => (await entries()).find(entry => entry.displayString === title);
  const last = (await find('Go live'))!;
  await annsAccount.call('PUT lists/:listAllId/entries/:entryAllId', {
    params: { ...params, entryAllId: last.id },
    body: {
      [valueKey(fields.Paid, 'checked')]: true,
      [valueKey(fields.Link, 'link')]: 'https://example.com/live',
      [valueKey(fields.Notes, 'text')]: 'At night',
    },
  });
  const path = `/c/${list.shortId}?v=${view.shortId}`;
  const ann = await open({ site: 'base', as: annsAccount, path });
  return {
    ann,
    list,
    table: tableOf(ann),
    bobAdds: (name: string) =>
      bobsAccount.call('POST lists/:listAllId/entries', { params, body: { [valueKey(title, 'text')]: name } }),
    titles: async () => (await entries()).map(entry => entry.displayString),
    /** What a person can store in the shown fields. Null stands for nothing. */
    storedValues: async (name: string) => {
      const keys = shown.filter(field => field !== fields.Cost).flatMap(getKeysToStore);
      return omitBy(pick({ ...(await find(name)) }, keys), isNil);
    },
  };
}

test('a row is filled by copying every kind of value, while a colleague adds rows and the connection is lost', async () => {
  const { ann, list, table, bobAdds, storedValues, titles } = await openTable();
  await ann.page.evaluate(listId => voxnik.activateListSyncForList({ listId }), list.id);
  await ann.isReadyForOffline(list);
  await table.cell('Go live', 0).click();
  await ann.keys('Escape', 'ArrowDown');
  await ann.page.keyboard.type('Celebrate');
  await bobAdds('Rest');
  await table.row('Rest').waitFor();
  await ann.keys('Tab');
  await table.row('Celebrate').waitFor();

  for (const column of columns) {
    if (column === 'Due') await ann.goOffline();
    await ann.keys('ArrowUp', 'ArrowUp', 'ControlOrMeta+c', 'ArrowDown', 'ArrowDown', 'ControlOrMeta+v', 'Tab');
    if (column === 'Link') await bobAdds('Sleep');
  }
  // Tab has begun the next row.
  await ann.page.keyboard.type('Clean up\n');
  await ann.goOnline();
  await ann.hasSaved();

  expect(await storedValues('Celebrate')).toEqual(await storedValues('Go live'));
  expect(await titles()).toEqual(expect.arrayContaining(['Celebrate', 'Clean up', 'Go live', 'Rest', 'Sleep']));
  // The row that was begun last has left no trace.
  expect(await titles()).toHaveLength(16);
});
