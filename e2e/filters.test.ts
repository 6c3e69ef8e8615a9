/*
 * Filters a sample list of twelve tasks by one field after another and reads the count in the
 * filter bar. It then narrows the list to three tasks, changes several of their fields in bulk,
 * and finds the changes again by filtering after a reload. At last a filter is saved, renamed and
 * deleted through the API while its details are open. The steps build on each other: later counts
 * hold only because of the earlier changes.
 */
import { expect, test } from 'vitest';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import { filtersOf } from './testing/filtersOf';
import { startApp } from './testing/startApp';

test('a list is filtered by every type of field, and all that pass are changed at once', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann', { appType: 'base' });
  const { list, folder } = addGeneralSample(server.context, account.id);
  const { user: bo } = await server.register('Bo');
  await account.call('POST workspaces/:workspaceAllId/accesses', {
    params: { workspaceAllId: folder.id },
    body: { userId: bo.id, userUuid: bo.uuid },
  });
  const ann = await open({ as: account, site: 'base', path: `/c/${list.shortId}` });
  const { named, press, page } = ann;
  const filters = filtersOf(ann);
  const passes = (count: number) => filters.says(`${count} of 12 Tasks`);
  const hours = named('textbox', 'Hours');
  // Starts over with one field. Waiting for the plain "12 Tasks" makes sure that the old filter is
  // gone, so a count read next cannot stem from it.
  async function only(field: string) {
    await filters.clear();
    await filters.says('12 Tasks');
    await filters.add(field);
  }

  await filters.says('12 Tasks');
  await ann.keys('Control+Alt+F');
  await named('textbox', 'Title').fill('the new');
  await passes(1);
  expect(await page.locator('main .voxnik-highlight-match').allInnerTexts()).toEqual(['the', 'new']);

  // Docked, it stays while the bar clears the filter, and follows.
  await press(/^Dock/);
  await only('Link');
  await named('textbox', 'Link').fill('example.com/');
  await passes(4);
  await only('Paid');
  // Paid filters as soon as it is added: 9 tasks are unpaid, and "Selected" turns to the other 3
  // of the 12.
  await passes(9);
  await filters.term('Paid').getByText('Selected').click();
  await passes(3);
  await only('Cost');
  await named('textbox', 'Cost').fill('480');
  await passes(4);
  await only('Page');
  await named('button', 'Add Task', filters.term('Page')).click();
  await named('button', 'Blog').click();
  await passes(2);
  await only('Dependencies');
  await named('button', 'Add Task', filters.term('Dependencies')).click();
  await named('button', 'Test with a screen reader').click();
  await ann.hasTasks('Go live');
  await only('Hierarchy');
  // Hierarchy lets everything pass until something is chosen in it.
  await passes(12);
  await only('Subitems');
  await named('slider', 'From').press('ArrowRight');
  await passes(3);
  await press('Select a parent');
  await named('button', 'Move the old blog posts').click();
  await ann.hasTasks('Redirect the old addresses');

  await only('Hours');
  // A comma is taken as the decimal sign, here and in the bulk change to "100,5".
  await hours.fill('6,5');
  await passes(4);
  await hours.fill('many');
  await ann.sees('Not a valid number');
  await hours.fill('12');
  await passes(10);
  await filters.compare('Hours', 'is greater or equal');
  // These three tasks, with 12 hours or more, are the ones that the bulk changes work on. Adding
  // to their hours keeps them above 12, so the filter still holds them for the changes that
  // follow.
  await passes(3);

  await page.locator('.voxnik-list-name').click();
  await press('Settings');
  await filters.beginBulkChange('Hours');
  await named('heading', 'Change Values of 3 Tasks').waitFor();
  await named('tab', 'Add').click();
  await named('textbox', 'Value to add').fill('100x');
  // "100x" is no number, so the button has to be disabled before a proper value is filled in.
  await named('button', 'Change').and(page.locator(':disabled')).waitFor();
  await named('textbox', 'Value to add').fill('100,5');
  await filters.confirmBulkChange();
  await filters.beginBulkChange('Paid');
  await named('checkbox', 'Paid').check();
  await filters.confirmBulkChange();
  await filters.beginBulkChange('Link');
  await named('textbox', 'Value to set').fill('https://example.org/long');
  await filters.confirmBulkChange();
  await filters.beginBulkChange('Page');
  await named('button', 'Add Task').click();
  await named('button', 'Work').click();
  await filters.confirmBulkChange();
  // Bo is no member of the list itself, but of its folder.
  await filters.beginBulkChange('Owner');
  await press('Add a member...');
  await named('button', 'Bo').click();
  await filters.confirmBulkChange();
  await ann.hasSaved();

  // The panel is docked again after a restart.
  await page.reload();
  await filters.add('Hours');
  await filters.compare('Hours', 'is equal');
  // The contact form had 12 hours, and 12 + 100.5 makes 112.5.
  await hours.fill('112.5');
  await ann.hasTasks('Build the contact form');
  await only('Paid');
  await filters.term('Paid').getByText('Selected').click();
  // Three tasks were paid before and the bulk change paid three more, none of which was paid
  // already.
  await passes(6);
  await only('Link');
  await named('textbox', 'Link').fill('example.org/long');
  await passes(3);
  await only('Page');
  await named('button', 'Add Task', filters.term('Page')).click();
  await named('button', 'Work').click();
  // The change linked three tasks to "Work", and one more passes this filter.
  await passes(4);
  await ann.card('Build the contact form').getByRole('img', { name: 'Bo' }).waitFor();

  await press('Save as...');
  await ann.send({ Name: 'Our work' });
  await filters.says('Our work (4 of 12 Tasks)');
  await press('Edit');
  await ann.send({ Name: 'Their work' });
  await filters.says('Their work (4 of 12 Tasks)');
  await press('Edit');
  // This button shows that the details are open and hold the saved value, before the filter is
  // deleted behind them.
  await named('button', 'Remove Work').waitFor();

  // Its details close although they can no longer be saved.
  await named('textbox', 'Name').fill('My work');
  const at = { params: { listAllId: list.id } };
  // The filter is deleted through the API while the page holds a changed name for it. Cancel still
  // has to close the details, which the wait for the missing text box proves.
  const [filter] = await account.call('GET users/me/lists/:listAllId/filters', at);
  await account.call('DELETE lists/:listAllId/filters/:filterAllId', {
    params: { ...at.params, filterAllId: filter!.uuid },
  });
  await ann.answer('Cancel');
  await named('textbox', 'Name').waitFor({ state: 'detached' });
});
