import { createServer } from 'node:http';
import { once } from 'node:events';
import type { AddressInfo } from 'node:net';
import { expect, onTestFinished, test } from 'vitest';
import { createHttpApp } from '../http/createHttpApp';
import { slowRoute } from '../http/route';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';
import { authorizeAddress, type OAuthClient, redeemCode, secretOfHandle, tokenHandle } from './oauthPopup';

/** Gives the token "for <code>" to whoever knows the client's secret. */
async function outsideService(): Promise<OAuthClient> {
  const service = createServer(async (request, response) => {
    const sent = new URLSearchParams(Buffer.concat(await request.toArray()).toString());
    const isKnown = sent.get('client_secret') === 'hush' && sent.get('code_verifier')!.length >= 43;
    response.statusCode = isKnown && sent.get('code') !== 'stale' ? 200 : 400;
    response.end(JSON.stringify({ access_token: `for ${sent.get('code')}` }));
  }).listen(0, '127.0.0.1');
  await once(service, 'listening');
  onTestFinished(() => void service.close());
  const address = `http://127.0.0.1:${(service.address() as AddressInfo).port}`;
  return {
    name: 'Elsewhere',
    authorizeUrl: `${address}/ask`,
    tokenUrl: `${address}/token`,
    clientId: 'me',
    secret: 'hush',
  };
}

test('a popup comes back to the session that sent it away, and nobody else can use its answer', async () => {
  const clock = new TestClock();
  const server = await useTestServer({ clock });
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const client = await outsideService();
  slowRoute(
    'GET users/me/oauth/asana',
    async call => {
      const answer = Object.fromEntries(new URL(call.http.request.url, 'http://x').searchParams);
      if (!answer.state) return { text: '', redirectTo: authorizeAddress(call, client, { scope: 'read' }) };
      return { text: 'Done', messageToOpener: (await redeemCode(call, client, answer)).access_token };
    },
    { acceptsCookie: true },
  )(server.context);
  const app = await createHttpApp(server.context);
  const open = (url: string, { token }: { token: string }) =>
    app.inject({ url, headers: { host: 'base.localhost:3000' }, cookies: { access_token: token } });

  const begun = new URL((await open('/api/v1/users/me/oauth/asana?from=here', ann)).headers.location as string);
  expect(begun.href).toContain(`${client.authorizeUrl}?response_type=code&client_id=me&`);
  expect(begun.searchParams.get('scope')).toBe('read');
  const state = encodeURIComponent(begun.searchParams.get('state')!);
  const { pathname } = new URL(begun.searchParams.get('redirect_uri')!);
  const answered = (code: string) => open(`${pathname}?state=${state}&code=${code}`, { token: '' });

  const back = (await answered('c1')).headers.location as string;
  expect(back).toMatch(/^http:\/\/base\.localhost:3000\/api\/v1\/users\/me\/oauth\/asana\?from=here&state=/);
  const path = back.slice('http://base.localhost:3000'.length);
  expect((await open(path, ann)).body).toContain('data-message="for c1"');
  expect((await open(path, bob)).statusCode).toBe(403);
  expect((await open(path.replace('c1', 'stale'), ann)).statusCode).toBe(403);
  expect((await open(`${path}x`.replace('state=', 'state=x'), ann)).statusCode).toBe(403);
  clock.advance(16 * 60_000);
  expect([(await open(path, ann)).statusCode, (await answered('c1')).statusCode]).toEqual([403, 403]);
});

test("a token's stand-in shows nothing of it, and serves its owner alone for an hour", async () => {
  const clock = new TestClock();
  const { context } = await useTestServer({ clock });
  const [ann, bob] = [1, 2].map(id => ({ ...context, user: { id } }));
  const handle = tokenHandle(ann!, 'refresh-me');
  expect(Buffer.from(handle, 'base64').toString()).not.toContain('refresh');
  expect(secretOfHandle(ann!, handle)).toBe('refresh-me');
  expect(() => secretOfHandle(bob!, handle)).toThrow('connect again');
  clock.advance(61 * 60_000);
  expect(() => secretOfHandle(ann!, handle)).toThrow('connect again');
});
