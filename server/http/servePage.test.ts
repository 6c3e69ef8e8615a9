import { mkdirSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { expect, test } from 'vitest';
import { readSettings } from '../settings';
import { useTestServer } from '../testing/useTestServer';

test('an iPhone is offered the phone app, and the search console knows the site', async () => {
  const { pageMetas } = readSettings({ APP_STORE_ID: '42', SITE_VERIFICATION: 'a"b' });
  const server = await useTestServer({ pageMetas });
  server.settings.pageDir = server.settings.dataDir;
  writeFileSync(path.join(server.settings.dataDir, 'index.html'), '<meta charset="utf-8" />');
  const page = await (await server.fetch('/')).text();
  expect(page).toContain('<meta name="apple-itunes-app" content="app-id=42" />');
  expect(page).toContain('<meta name="google-site-verification" content="a&quot;b" />');
});

test('serves the built page, and nothing beside it', async () => {
  const server = await useTestServer();
  const pageDir = (server.settings.pageDir = path.join(server.settings.dataDir, 'page'));
  mkdirSync(path.join(pageDir, 'assets'), { recursive: true });
  const files = {
    'index.html': 'start',
    'assets/app-1a2b.js': 'script',
    'icon.png': 'icon',
    '../private.js': 'private',
  };
  for (const [name, content] of Object.entries(files)) writeFileSync(path.join(pageDir, name), content);
  const address = await server.listen();

  const notFound = expect.stringContaining('"code":"C2"');
  const cases: [string, unknown, Record<string, unknown>?][] = [
    ['/', 'start', { 'cache-control': 'no-cache', 'x-frame-options': 'SAMEORIGIN' }],
    ['/templates/categories/7?x=1', 'start'],
    ['/..%2Fprivate.js', 'start'],
    ['/%00', 'start'],
    ['/icon.png', 'icon', { 'content-type': 'image/png', 'cache-control': 'no-cache' }],
    [
      '/assets/app-1a2b.js',
      'script',
      { 'cache-control': expect.stringContaining('immutable'), 'content-encoding': 'br' },
    ],
    ['/assets/app-old.js', notFound, { 'cache-control': 'no-store' }],
    ['/api/v1/nothing', notFound],
    ['/%zz', expect.stringContaining('"code":"C1"')],
    ['/alive?nostatus=true', '{"alive":true}', { 'access-control-allow-origin': '*' }],
  ];
  for (const [name, body, headers = {}] of cases) {
    const response = await fetch(address + name, { headers: { 'accept-encoding': 'gzip, br' } });
    expect({ body: await response.text(), ...Object.fromEntries(response.headers) }, name).toMatchObject({
      body,
      ...headers,
    });
  }
  expect((await server.fetch('http://public.localhost/')).headers.has('x-frame-options')).toBe(false);

  server.settings.teamsOrigins = ['https://teams.example'];
  const framedByTeams = (await server.fetch('/c/list')).headers;
  expect(framedByTeams.get('content-security-policy')).toBe("frame-ancestors 'self' https://teams.example");
  expect(framedByTeams.has('x-frame-options')).toBe(false);

  const preflight = await fetch(`${address}/api/v1/workspaces/1`, {
    method: 'OPTIONS',
    headers: {
      origin: 'app://phone',
      'access-control-request-method': 'DELETE',
      'access-control-request-headers': 'voxnik-save',
    },
  });
  expect(preflight.headers.get('access-control-allow-methods')).toContain('DELETE');
  expect(preflight.headers.get('access-control-allow-headers')).toBe('voxnik-save');
});
