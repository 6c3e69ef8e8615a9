import { expect, test } from 'vitest';
import { startApp } from './testing/startApp';

test('a list and a task are followed, a second device shows it, and both are given up in one place', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  const laptop = await open({ as: account });
  const listMark = laptop.named('button', 'You subscribed to this list.');
  const taskMark = (device: typeof laptop) => device.named('button', 'You subscribed to this task.');

  // A new list is followed from the start.
  await laptop.press('Create List');
  await laptop.send({ Name: 'Trip' });
  await listMark.waitFor();
  await laptop.add('Flights');
  await laptop.hasSaved();
  const phone = await open({ as: account, kind: 'phone', path: new URL(laptop.page.url()).pathname });

  await phone.card('Flights').tap();
  await laptop.card('Flights').click({ button: 'right' });
  await laptop.named('menuitem', 'Subscribe').click();
  await laptop.named('menuitem', 'Unsubscribe').waitFor();
  await laptop.keys('Escape');
  await laptop.card('Flights').click();
  await taskMark(laptop).waitFor();
  await taskMark(phone).tap();
  await phone.named('button', 'Unsubscribe').tap();
  await taskMark(laptop).waitFor({ state: 'detached' });

  // Without a connection nothing seems to work, and what was missed meanwhile is caught up.
  await laptop.goOffline();
  await laptop.fromDetailsMenu('Subscribe');
  await laptop.sees(/not available offline/);
  await phone.fromDetailsMenu('Subscribe');
  await taskMark(phone).waitFor();
  await laptop.goOnline();
  await taskMark(laptop).waitFor();

  await phone.press('Back');
  await phone.press('Trip');
  const isListFollowed = () => expect.poll(() => phone.named('switch', 'Subscribe').isChecked());
  await isListFollowed().toBe(true);

  await laptop.press('Notifications');
  await laptop.press('Settings');
  await laptop.press('Manage Subscriptions');
  const crossOf = (row: string) => laptop.named('button', 'Unsubscribe', laptop.named('group', row));
  await crossOf('Trip, Task: Flights').press('Enter');
  await laptop.named('button', 'Unsubscribe', laptop.page.getByRole('alertdialog')).press('Enter');
  await laptop.hasFocusOn(crossOf('Trip'));
  await laptop.keys('Enter');
  await laptop.answer('Unsubscribe');
  await laptop.sees('No Subscriptions');
  await isListFollowed().toBe(false);
  await listMark.waitFor({ state: 'detached' });

  await phone.named('switch', 'Subscribe').tap();
  await listMark.waitFor();
  expect(await account.call('GET users/me/subscriptions')).toMatchObject([
    { list: { name: 'Trip' }, listEntryId: null },
  ]);
});
