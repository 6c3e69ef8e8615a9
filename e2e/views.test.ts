import { range } from 'es-toolkit';
import { expect, test } from 'vitest';
import { addTasks } from './testing/addTasks';
import { startApp } from './testing/startApp';

test('Back returns to the place in a long list, and a click on the list begins at its top', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const account = await server.register('Ann');
  const trip = await account.createList('Trip');
  addTasks(
    server,
    trip.id,
    range(1000).map(number => `Task ${number}`),
  );
  const ann = await open({ as: account, path: `/c/${trip.shortId}` });
  await ann.card('Task 0').waitFor();

  const pane = ann.page.locator('main .voxnik-virtual-list');
  const topOf = async (title: string) => Math.round((await ann.card(title).boundingBox())!.y);
  await pane.evaluate(element => (element.scrollTop = element.scrollHeight * 0.6));
  await ann.card('Task 605').waitFor();
  const before = await topOf('Task 605');

  await ann.openList('Inbox');
  await ann.page.goBack();
  await expect.poll(() => topOf('Task 605')).toBe(before);

  await ann.openList('Inbox');
  await ann.openList('Trip');
  await ann.card('Task 0').waitFor();
  expect(await pane.evaluate(element => element.scrollTop)).toBe(0);
});
