import { expect, test } from 'vitest';
import { useTestServer } from '../../../../server/testing/useTestServer';
import { startHost } from '../../testing/startHost';
import { watchedDevice } from '../../testing/watchedDevice';

test('a tag that is made while the others are being saved stays, and a deleted one does not', async () => {
  const server = await useTestServer();
  const { device, intercept } = watchedDevice(server);
  const { voxnik, context } = await startHost(device, await server.register('Ada'));
  const tag = (name: string) => voxnik.userTags().create({ name, colorHex: '#00ff00' });
  await context.userResources.syncAll();
  await voxnik.dispatch(tag('Old'));

  intercept(async ({ line }, passOn) => {
    const answer = await passOn();
    if (line === 'PUT users/me/tags') await voxnik.dispatch(tag('New'));
    return answer;
  });
  const from = await voxnik.userTags().load();
  const changed = from.map(each =>
    each.isPrimary ? { ...each, name: 'Star' } : { ...each, deprecated_at: each.updated_at },
  );
  await voxnik.dispatch(voxnik.userTags().update(changed, { from }));
  expect((await voxnik.userTags().load()).map(each => each.name)).toEqual(['Star', 'New']);
});
