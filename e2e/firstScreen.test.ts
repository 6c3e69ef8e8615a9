import { expect, test } from 'vitest';
import { startApp } from './testing/startApp';

test.each(['phone', 'desktop'] as const)('a guest on a %s is offered an account', async kind => {
  const { open } = await startApp();
  const { page } = await open({ kind });
  expect(new URL(page.url()).pathname).toBe('/register');
});

test('a user lands in the Inbox, and can start without a connection in a list that was never opened', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  await ann.call('PUT users/me/settings', { body: { welcomeDialogDismissed: true } });
  const { page, isInstalled, goOffline, openWindow } = await open({ as: ann });
  expect(page.url()).toContain(`/c/${ann.inbox.shortId}`);

  const trip = await ann.createList('Trip');
  for (const { id } of [ann.inbox, trip]) {
    await expect.poll(() => page.evaluate(listId => voxnik.isListAvailableOffline({ listId }), id)).toBe(true);
  }
  await isInstalled();
  await goOffline();

  const [home, other] = [await openWindow('/'), await openWindow(`/c/${trip.shortId}`)];
  await expect.poll(() => home.title()).toContain('Inbox');
  await expect.poll(() => other.title()).toContain('Trip');
});
