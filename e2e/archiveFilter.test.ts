import { expect, test } from 'vitest';
import { findByTag } from '@/shared/entries/getTaskData';
import { valueKey } from '@/shared/records/entry';
import { addTasks } from './testing/addTasks';
import { onServer } from './testing/onServer';
import { startApp } from './testing/startApp';

test('the archive of a list that is not open is filtered by its own fields, and the filter is saved', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  const trip = await account.createList('Trip');
  const params = { listAllId: trip.id };
  addTasks(server, trip.id, ['Train', 'Hotel', 'Bags', 'Map']);
  const fields = await account.call('GET lists/:listAllId/elements', { params });
  const [due, assigned] = [findByTag(fields, 'todos', 'dueDate')!, findByTag(fields, 'todos', 'assignments')!];
  const dueAt = (time: string) => ({ [valueKey(due, 'date')]: time, [valueKey(due, 'hasTime')]: true });
  const values = [
    dueAt('2027-01-05T22:30:00.000Z'),
    dueAt('2027-01-05T23:30:00.000Z'),
    { [valueKey(assigned, 'persons')]: [account.id] },
  ];
  for (const [index, { uuid }] of (await onServer(account).entriesOf(trip)).slice(0, 3).entries())
    await account.call('PUT lists/:listAllId/entries/:entryAllId', {
      params: { ...params, entryAllId: uuid },
      body: values[index]!,
    });
  await account.call('POST lists/:listAllId/entries/delete/filter', { params, body: { shouldDeleteAll: true } });
  const savedFilters = () => expect.poll(() => account.call('GET users/me/lists/:listAllId/filters', { params }));

  const ann = await open({ as: account });
  const { press, named, keys } = ann;
  const pick = (name: string) => named('option', name).click();
  async function openFilter() {
    await ann.openSettingsOf('Trip');
    await press('Archive');
    await press('Filters: 4 Tasks');
  }
  await ann.add('Stays');
  await openFilter();

  // The last day counts to its end, in Ann's zone.
  await press('Add Condition');
  await pick('Due Date');
  await press('Anytime');
  await pick('Custom');
  await press('To None');
  await ann.send({ 'Start date...': '01/05/2027' });
  await ann.hasArchived('Train');
  await press('Add Condition');
  await pick('Assigned To');
  await press('Add a member...');
  await press('Ann');
  await ann.sees('Your filter does not match any Tasks.');
  await named('tab', 'and').press('ArrowRight');
  await ann.hasArchived('Train', 'Bags');
  await press('Save as...');
  await ann.send({ Name: 'Urgent' });
  await ann.hasFocusOn(named('button', 'Edit'));

  await ann.reload();
  await openFilter();
  await named('tab', 'Saved').click();
  await press('Urgent');
  await ann.hasArchived('Train', 'Bags');
  await press('Edit');
  await named('switch', 'Subscribe').click();
  await named('switch', 'Subscribe').and(ann.page.locator(':checked')).waitFor();
  await ann.field('Name').fill('Soon');
  await named('button', 'To 01/05/2027').waitFor();
  await named('button', 'Remove Ann').press('Enter');
  await ann.hasFocusOn(named('button', 'Add a member...'));
  await keys('Escape');
  await savedFilters().toMatchObject([
    { name: 'Soon', filterTree: { OR: { TERMS: [{}, {}, { filterPersons: [] }] } } },
  ]);
  expect(await account.call('GET users/me/subscriptions')).toContainEqual(
    expect.objectContaining({ filter: { name: 'Soon' } }),
  );
  await named('button', 'Soon').waitFor();
  await keys('Escape');
  await press('Restore 1 Task');
  await ann.answer('Restore');
  await onServer(account).hasTasks(trip, 'Train');

  await press('Filters: 0 of 3 Tasks');
  await press('Edit');
  await press('Delete');
  await ann.answer('Delete');
  await savedFilters().toEqual([]);
  await ann.hasArchived('Hotel', 'Bags', 'Map');
  await press('Add Condition');
  await pick('Stage');
  await named('button', 'Done', named('group', 'Stage')).click();
  await ann.hasArchived();
  await press('Stage contains');
  await pick('does not contain');
  await ann.hasArchived('Hotel', 'Bags', 'Map');
  await ann.hasTasks('Stays');
});
