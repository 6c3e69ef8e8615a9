import { expect, test } from 'vitest';
import { newUuid } from '@/shared/uuid';
import type { Device } from './testing/openDevice';
import { startApp } from './testing/startApp';

test('a task made without a connection survives a restart and reaches the other device', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann');
  const listId = ann.inbox.id;
  const [phone, desktop] = await Promise.all([open({ kind: 'phone', as: ann }), open({ as: ann })]);
  const uuidsOn = ({ page }: Device) =>
    page.evaluate(async listId => {
      const { listEntries } = await voxnik.entries({ listId }).loadForListView({});
      return listEntries.map(entry => entry.uuid);
    }, listId);

  await phone.page.evaluate(listId => voxnik.ensureListSynchronizations({ listIds: [listId] }), listId);
  await expect.poll(() => phone.page.evaluate(listId => voxnik.isListAvailableOffline({ listId }), listId)).toBe(true);
  await phone.isInstalled();
  await phone.goOffline();

  const uuid = newUuid();
  await phone.page.evaluate(entry => voxnik.dispatch(voxnik.entry(entry).create({ uuid: entry.uuid })), {
    listId,
    uuid,
  });
  await phone.reload();
  expect(await phone.page.locator('body.voxnik-is-user.voxnik-mobile-phone').count()).toBe(1);
  expect(await uuidsOn(phone)).toEqual([uuid]);
  expect(await uuidsOn(desktop)).toEqual([]);

  await phone.goOnline();
  await phone.hasSaved();
  await desktop.reload();
  expect(await uuidsOn(desktop)).toEqual([uuid]);
});
