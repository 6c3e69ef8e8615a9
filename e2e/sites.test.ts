import { expect, test } from 'vitest';
import { addTasks } from './testing/addTasks';
import { startApp } from './testing/startApp';

test('a visitor reads a published list, and changes nothing', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  const party = await ann.createList('Party');
  addTasks(server, party.id, ['Cake', 'Music']);
  await ann.call('PUT lists/:listAllId/publish', { params: { listAllId: party.id } });

  const visitor = await open({ site: 'public', path: `/c/${party.shortId}` });
  await visitor.hasTasks('Cake', 'Music');
  expect(await visitor.box.count()).toBe(0);
});

test('the general app answers at its own host', async () => {
  const { server, open } = await startApp();
  const ann = await open({ site: 'base', as: await server.register('Ann', { appType: 'base' }) });
  await ann.named('heading', 'My Workspace').waitFor();
});
