import { expect, test, vi } from 'vitest';
import { useTestServer } from '../../../../server/testing/useTestServer';
import { startHost } from '../../testing/startHost';
import { watchedDevice } from '../../testing/watchedDevice';
import type { CommandName } from '../protocol/commands';

async function start() {
  const watched = watchedDevice(await useTestServer());
  const host = await startHost(watched.device);
  const run = (name: CommandName, params: unknown) => host.voxnik[name](params as never);
  return { ...watched, ...host, run };
}

const webhook = { provider: 'chat', userId: 1, listId: 2, triggerType: 0, url: 'https://example.com' };

test.each<[CommandName, unknown, string, unknown]>([
  [
    'updateOAuthClient',
    { clientId: 3, name: 'A', url: null },
    'PUT oauth/clients/3',
    { clientName: 'A', clientUrl: null },
  ],
  ['createThirdPartyWebhook', webhook, 'POST webhooks', { ...webhook, locale: 'en' }],
  ['getExternalOembedSnippet', { url: null }, 'POST oembed', { url: null }],
  [
    'verifyEmail',
    { emailAllId: '../x', timestamp: 't', hash: 'h', didRegister: true },
    'PUT emails/..%2Fx/verify',
    { timestamp: 't', hash: 'h' },
  ],
  [
    'getOrganizationAcquisition',
    { organizationId: 4, hash: 'a?b' },
    'GET users/me/organization-acquisition/4/a%3Fb',
    undefined,
  ],
])('%s with %j', async (name, params, line, body) => {
  const { run, intercept, takeRequests } = await start();
  intercept(() => Response.json({ user: { id: 1 } }));
  await run(name, params);
  expect(takeRequests()).toEqual([{ line, body, authorization: '' }]);
});

test.each<[CommandName, unknown, string]>([
  ['getWebhooksForList', '12', 'Invalid listId'],
  ['deleteThirdPartyWebhook', undefined, 'Invalid webhookId.'],
  ['getExternalOembedSnippet', {}, 'Missing resource url.'],
  ['loginViaToken', {}, 'token is required'],
  ['getBackground', { backgroundId: 1.5 }, 'backgroundId did not pass'],
  ['ensureListSynchronizations', { listIds: [1, undefined] }, 'listIds did not pass'],
])('%s refuses %j before it sends anything', async (name, params, words) => {
  const { run, takeRequests } = await start();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const error = (await run(name, params).catch(error => error)) as { description?: string; message?: string };
  expect(error.description ?? error.message).toContain(words);
  expect(takeRequests()).toEqual([]);
});

test.each<[CommandName, unknown, unknown]>([
  ['getOrganizations', undefined, { myOrganizationId: 4, organizations: [{ id: 4, name: 'Guild' }] }],
  ['getBackground', { backgroundId: 900 }, { id: 900, targetId: 1, resourceTags: [] }],
])('%s answers offline with what an earlier run has fetched, and else fails', async (name, params, answer) => {
  const { run, intercept, device, context, kill } = await start();
  intercept(() => Promise.reject(new TypeError('Failed to fetch')));
  await expect(run(name, params)).rejects.toMatchObject({ message: 'Failed to fetch' });

  intercept(() => Response.json(answer));
  await run(name, params);
  await context.closeStore();
  kill();
  device.setOnline(false);
  expect(await (await startHost(device)).voxnik[name](params as never)).toEqual(answer);
});

test('the default background is the one tagged so, else the first', async () => {
  const watched = watchedDevice(await useTestServer());
  watched.device.setOnline(false);
  const { voxnik, context } = await startHost(watched.device);
  expect(await voxnik.getDefaultBackground()).toBeUndefined();
  const backgrounds = ['visible', 'dark-default'].map((tag, id) => ({ id, resourceTags: [{ appType: 'todos', tag }] }));
  await context.write(draft => draft.backgrounds.replace(backgrounds as never));
  expect((await voxnik.getDefaultBackground({ dark: true }))?.id).toBe(1);
  expect((await voxnik.getDefaultBackground({ dark: false }))?.id).toBe(0);
});
