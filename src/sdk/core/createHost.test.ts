import { expect, test } from 'vitest';
import { useTestServer } from '../../../server/testing/useTestServer';
import { deviceOf, startHost } from '../testing/startHost';

test('a start without a connection answers from the store, and a sign-out leaves nothing for the next one', async () => {
  const server = await useTestServer();
  const ada = await server.register('Ada');
  const device = deviceOf(server);
  const first = await startHost(device, ada);
  await first.context.ensureCatalogue('elementcategories');
  first.kill();

  device.setOnline(false);
  const second = await startHost(device);
  expect(await second.host.loaders.ACCESS_TOKEN!.load!({})).toBe(ada.token);
  await second.context.ensureCatalogue('elementcategories');
  await second.voxnik.internalLogout();
  second.kill();

  const { data } = (await startHost(device)).context;
  expect([data.accessToken.get(), data.currentUser.get()]).toEqual([null, null]);
});
