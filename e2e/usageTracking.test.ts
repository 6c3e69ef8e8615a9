/*
 * Checks what the browser tells other hosts. watchTheWayOut puts a proxy between the browser and
 * everything but the app's own address and notes the hosts asked for; usageServices provides the
 * services to name and reports what they heard. The first test expects silence, the second the
 * calls about newcomers, the third a chat script fetched on demand. Both records grow during a
 * test, so it matters when they are read.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { expect, onTestFinished, test } from 'vitest';
import { useOpenIdProvider } from '../server/outsideSignIn/testing/useOpenIdProvider';
import { testPassword } from '../server/testing/startTestServer';
import { startApp } from './testing/startApp';
import { usageServices } from './testing/usageServices';

/** Whatever the browser, with all its workers, asks of other machines comes by here. */
async function watchTheWayOut() {
  const asked: string[] = [];
  const proxy = createServer((request, response) => {
    asked.push(request.headers.host!);
    response.writeHead(502).end();
  });
  // Requests over TLS reach a proxy as CONNECT with host and port, not as ordinary requests, so
  // both ways have to be noted.
  proxy.on('connect', (request, socket) => {
    // Chromium itself asks there which fields of a form it could fill in.
    if (request.url !== 'content-autofill.googleapis.com:443') asked.push(request.url!);
    socket.end('HTTP/1.1 502 Bad Gateway\r\n\r\n');
  });
  proxy.listen(0, '127.0.0.1');
  onTestFinished(() => void proxy.close());
  // Port 0 lets the system choose a free one, and address() knows it only once the server is
  // listening.
  await once(proxy, 'listening');
  return { asked, server: `http://127.0.0.1:${(proxy.address() as AddressInfo).port}` };
}

test('unless the settings name other services, the app asks no other host for anything', async () => {
  const { open } = await startApp();
  const { asked, server } = await watchTheWayOut();
  const { page, send, sees, press, add, hasSaved, isInstalled, reload } = await open({
    proxy: { server, bypass: '127.0.0.1' },
  });
  await send({ Email: 'ann@example.com', Name: 'Ann', Password: testPassword });
  await sees('Welcome, Ann!');
  await press("Let's go!");
  await add('Tea');
  await hasSaved();
  await isInstalled();
  await reload();
  await sees('Tea');
  expect(await page.evaluate(() => Object.keys(localStorage).filter(key => key.includes('referrer')))).toEqual([]);
  expect(asked).toEqual([]);
  // Shows that the proxy does take notes: without this request the empty list above could also
  // mean that nothing came by it at all.
  await page.evaluate(() => fetch('http://elsewhere.example/').catch(() => {}));
  expect(asked).toEqual(['elsewhere.example']);
});

test('the services that the settings name hear of newcomers, but never of an address with a secret', async () => {
  const { outsideScripts, install, heardBy } = await usageServices();
  const { server, open } = await startApp({ outsideScripts });
  await useOpenIdProvider(server, { bob: { name: 'Bob', email: 'bob@example.com', email_verified: true } });
  const eve = await server.register('Eve');
  const invitation = { params: { listAllId: eve.inbox.id }, body: { email: 'cy@example.com' } };
  await eve.call('POST lists/:listAllId/invites', invitation);
  const { link } = server.mails().at(-1)!;
  const { page, send, sees } = await open({ prepare: install, path: link });
  // The invitation's address holds a secret. Waiting until the page knows the services makes the
  // later check count: they do get loaded, but no entry about it contains the hash.
  await expect.poll(() => page.evaluate(() => localStorage['voxnik-server-setup'])).toContain('analytics');
  await page.getByRole('link', { name: 'Login' }).click();
  await expect.poll(() => heardBy('loaded').length).toBe(3);
  expect(heardBy('loaded').join()).not.toContain('hash=');

  await page.goto('/register');
  await expect.poll(() => heardBy('counter')).toEqual([[12345678, '1a2b3c4d', '/register']]);
  await send({ Email: 'ann@example.com', Name: 'Ann Arbor', Password: testPassword });
  await sees('Welcome, Ann Arbor!');
  await expect.poll(() => heardBy('errors').at(-1)).toMatchObject(['configure', { userId: '3' }]);
  const app = { Application: 'app' };
  // toEqual fixes the order as well: alias comes before identify, and the registration is tracked
  // before the login.
  expect(heardBy('analytics').slice(1)).toEqual([
    ['init', 'a1', { ip: false }],
    ['track', 'Register with email', app],
    ['track', 'Register', app],
    ['alias', '3'],
    ['track', 'Login', app],
    ['identify', '3'],
    ['people.set', { $name: 'Ann Arbor', $created: expect.stringContaining('T') }],
  ]);

  const bob = await open({ prepare: install, path: '/register' });
  await bob.press('Sign up with Google');
  await bob.named('link', 'bob').click();
  await bob.sees('Welcome, Bob!');
  await expect.poll(() => heardBy('analytics')).toContainEqual(['track', 'Register Complete', app]);
  expect(heardBy('tags')).toContainEqual(['event', 'conversion', { send_to: 'c1' }]);
  expect(await bob.page.evaluate(() => localStorage['voxnik-referrer-before-register'])).toBe('');
});

test('the help offers a chat with the support, which is fetched when it is first wanted', async () => {
  const { outsideScripts, install, heardBy, breakDown } = await usageServices();
  const { supportChatScriptUrl, supportChatToken } = outsideScripts;
  const { server, open } = await startApp({
    serviceWorkers: 'block',
    outsideScripts: { supportChatScriptUrl, supportChatToken },
  });
  const ann = await server.register('Ann Arbor');
  const { fromUserMenu, named, sees, dialog } = await open({ as: ann, prepare: install });
  await fromUserMenu('Help');
  const chat = dialog.getByText('Show support chat');

  // The script fails at the first try, and the switch has to fall back to off, so that the next
  // click tries again instead of hiding a chat that never came.
  breakDown(true);
  await chat.click();
  await sees('Chat could not be loaded');
  expect(await named('switch', 'Show support chat').isChecked()).toBe(false);
  breakDown(false);
  await chat.click();
  await expect.poll(() => named('switch', 'Show support chat').isChecked()).toBe(true);
  expect(heardBy('chat')).toEqual([
    ['init', { token: 's1', host: new URL(supportChatScriptUrl).origin }],
    ['setExternalId', `${ann.id}`],
    ['setFirstName', 'Ann'],
    ['setEmail', 'ann.arbor@example.com'],
    ['show'],
    ['open'],
  ]);
  await chat.click();
  await expect.poll(() => heardBy('chat').at(-1)).toEqual(['hide']);
  // Showing and hiding use the script that is already there; the failed try does not count as
  // loaded.
  expect(heardBy('loaded')).toHaveLength(1);
});
