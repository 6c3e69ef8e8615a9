import { mkdirSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { expect, test } from 'vitest';
import { openList } from '../entries/testing/openList';
import { addWithFile, formWith } from '../files/testing/upload';
import { readSettings } from '../settings';
import { testPassword } from '../testing/startTestServer';
import { useTestServer } from '../testing/useTestServer';
import { addressOfSite, leadsToSite } from './sites';

const open = { HOST: '0.0.0.0' };

test.each<[Record<string, string>, (string | undefined)[], number[]]>([
  [{}, ['http://base.localhost:3000', 'http://public.localhost:3000'], []],
  [open, ['http://localhost:3001', 'http://localhost:3002'], [3001, 3002]],
  [{ ...open, PUBLIC_URL: 'http://10.0.0.5:3000' }, ['http://10.0.0.5:3001', 'http://10.0.0.5:3002'], [3001, 3002]],
  [{ ...open, PUBLIC_URL: 'https://todo.example.org' }, ['https://base.example.org', 'https://public.example.org'], []],
  [{ ...open, PUBLIC_URL: 'https://tasks.example.org' }, [undefined, undefined], []],
  [
    { PUBLIC_URL: 'http://nas:3000', GENERAL_APP_URL: 'http://nas:4000/', PUBLISHED_LISTS_URL: 'http://lists:3000' },
    ['http://nas:4000', 'http://lists:3000'],
    [4000],
  ],
  [
    { PUBLIC_URL: 'http://nas', GENERAL_APP_URL: 'http://nas:81', TRUSTED_PROXIES: '1' },
    ['http://nas:81', undefined],
    [],
  ],
])('with %j the other sites are at %j, and the further ports are %j', (env, addresses, ports) => {
  const settings = readSettings(env);
  expect([addressOfSite(settings, 'base'), addressOfSite(settings, 'public')]).toEqual(addresses);
  expect(Object.values(settings.furtherPorts)).toEqual(ports);
});

const named = { PUBLIC_URL: 'https://todo.example.org' };

test.each<[Record<string, string>, string, boolean]>([
  [{}, 'http://127.0.0.1:3000', true],
  [{}, 'http://public.localhost:3000', true],
  [{}, 'http://nas:3000', false],
  [{}, 'http://localhost:3001', false],
  [open, 'http://nas:3001', true],
  [open, 'http://nas:3003', false],
  [named, 'https://base.example.org', true],
  [named, 'https://example.org', false],
  [named, 'http://todo.example.org', false],
  [{ ...named, GENERAL_APP_URL: 'https://work.example.org' }, 'https://work.example.org', true],
])('with %j, whether %s is ours: %s', (env, origin, isOurs) => {
  expect(leadsToSite(readSettings(env), `${origin}/c/x?y`)).toBe(isOurs);
});

test.each(['http://localhost:3000', 'http://nas/lists'])('published lists cannot be at %s', url => {
  expect(() => readSettings({ PUBLISHED_LISTS_URL: url })).toThrow('of its own');
});

async function serverWithPage(settings: Parameters<typeof useTestServer>[0]) {
  const server = await useTestServer(settings);
  const pageDir = (server.settings.pageDir = path.join(server.settings.dataDir, 'page'));
  mkdirSync(pageDir);
  writeFileSync(path.join(pageDir, 'index.html'), '<meta charset="utf-8" />');
  return server;
}

const sitesIn = async (response: Response) =>
  JSON.parse(/content="(.*?)"/.exec(await response.text())![1]!.replaceAll('&quot;', '"'));

test('the page is told its site by host, and the addresses of the settings', async () => {
  const siteUrls = { base: 'https://work.example', public: 'https://lists.example' };
  const server = await serverWithPage({ publicUrl: 'https://base.example', siteUrls });
  const addresses = { todos: 'https://base.example', ...siteUrls };
  for (const [site, address] of Object.entries(addresses))
    expect(await sitesIn(await server.fetch(`${address}/c/x`))).toEqual({ site, addresses });
});

test('each further port shows its site, and that of published lists neither sets nor accepts a cookie', async () => {
  const server = await serverWithPage({ furtherPorts: { base: 0, public: 0 } });
  const ann = await server.register('Ann');
  const { file } = await addWithFile(ann, await openList(ann, 'Home'), formWith('secret', 'a.txt', 'text/plain'));
  await server.listen();
  const ports = { todos: server.settings.port, ...server.settings.furtherPorts };

  for (const [site, port] of Object.entries(ports)) {
    const at = (name: string, init?: RequestInit) => fetch(`http://127.0.0.1:${port}/${name}`, init);
    const isApp = site !== 'public';
    const page = await at('');
    expect(await sitesIn(page)).toEqual({ site, addresses: ports });
    expect(page.headers.has('x-frame-options'), site).toBe(isApp);

    const signIn = await at('api/v1/auth/login', {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ emailOrUsername: ann.email, password: testPassword }),
    });
    expect(signIn.headers.has('set-cookie'), site).toBe(isApp);
    const withCookie = await at(`api/v1/files/${file.id}`, { headers: { cookie: `access_token=${ann.token}` } });
    expect(withCookie.ok, site).toBe(isApp);
  }
});
