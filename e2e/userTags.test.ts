import { expect, test } from 'vitest';
import { addTasks } from './testing/addTasks';
import { smartListsOf } from './testing/smartListsOf';
import { startApp } from './testing/startApp';

test('in the general app a person keeps several tags, and finds their entries by one', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann', { appType: 'base' });
  const trip = await account.createList('Trip');
  addTasks(server, trip.id, ['Flights', 'Hotel']);
  await account.call('PUT users/me/settings', { body: { userTagsSettings: { multiple: true } } });
  const storedNames = async () => (await account.call('GET users/me/tags-and-assignments')).tags.map(tag => tag.name);
  const ann = await open({ as: account, site: 'base', path: `/c/${trip.shortId}` });

  for (const title of ['Flights', 'Hotel']) {
    await ann.fromMenuOf(ann.card(title), 'Edit Tags');
    await ann.named('checkbox', 'Favorite').click();
    await ann.keys('Escape');
    await ann.hasNoDialog();
  }
  await ann.hasSaved();
  await ann.page.goto('/my-favorites?filterByTagId=none');
  await smartListsOf(ann).shows('[Trip] Flights Hotel');

  await ann.card('Flights').click();
  // The details are the general ones, as in the list itself.
  await ann.named('tab', 'Changes', ann.details).waitFor();
  await ann.press('Edit Tags');
  await ann.send({ 'Enter a new tag...': 'Work' });
  await ann.details.locator('[tag-id]').getByText('Work').waitFor();

  await ann.press('Options');
  await ann.field('Name').first().waitFor();
  await ann.field('Enter a new tag...').last().fill('Home');
  await ann.keys('Enter');
  await ann.field('Name').nth(1).fill('Office');
  await ann.named('button', 'Drag and drop labels around to change their order').press('Alt+Home');
  await ann.press('Done');
  await expect.poll(storedNames).toEqual(['Home', 'Favorite', 'Office']);

  await ann.named('checkbox', 'Office').hover();
  await ann.named('link', 'Show in favorites view').click();
  await ann.address().toBe('/my-favorites');
  await smartListsOf(ann).shows('[Trip] Flights');

  await ann.goOffline();
  await ann.sees('Not available offline: Trip');
});
