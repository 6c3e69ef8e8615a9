/*
 * Checks the REST client against a mocked `fetch`: how it builds URLs from names, parameters and
 * queries, which headers it sends and what its failures carry. No network is involved, so the
 * tests look at the arguments that `fetch` received or at what `send` returns.
 */
import { expect, test, vi } from 'vitest';
import { createRestClient, type RequestInput, type RestSettings, type Send } from './createRestClient';

/**
 * Every call gets the same `Response`, whose body can be read only once, so each client is good
 * for one request with a body. The undefined header is there to check that such headers are left
 * out.
 */
function clientAnswering(response = Response.json({})) {
  const fetch = vi.fn<RestSettings['fetch']>(async () => response);
  const getHeaders = () => ({ authorization: 'Bearer secret', 'accept-language': undefined });
  const send = createRestClient({
    serverUrl: 'https://service',
    version: '1',
    appType: 'todos',
    fetch,
    getHeaders,
  }) as Send;
  return { send, fetch };
}

// Slashes inside a parameter are encoded, so they add no path segments. In the query, undefined
// and the empty array vanish, null becomes the text `null`, and `[1, 2]` repeats its key.
test.each<[string, RequestInput, string]>([
  [
    'GET lists/:id/entries/:entry',
    { params: { id: 7, entry: '../../users/me?x#y' } },
    'lists/7/entries/..%2F..%2Fusers%2Fme%3Fx%23y',
  ],
  ['GET users', { query: { a: undefined, b: [], c: null, d: [1, 2], e: 'x y&z' } }, 'users?c=null&d=1&d=2&e=x%20y%26z'],
  ['GET https://elsewhere/steal', {}, 'https://elsewhere/steal'],
])('%s stays below the server’s interface', async (name, input, path) => {
  const { send, fetch } = clientAnswering();
  await send(name, input);
  expect(fetch.mock.calls[0]![0]).toBe(`https://service/api/v1/${path}`);
});

// These values would change or shorten the path, so the call must reject before `fetch` is
// reached.
test.each(['.', '..', '', undefined])('refuses the path value %j', async id => {
  const { send, fetch } = clientAnswering();
  await expect(send('DELETE lists/:id/entries', { params: { id } })).rejects.toThrow('no usable value');
  expect(fetch).not.toHaveBeenCalled();
});

test('sends the caller’s headers over its own, and none without a value', async () => {
  // Status 204 has no body, and the client answers it with null.
  const { send, fetch } = clientAnswering(new Response(null, { status: 204 }));
  expect(await send('DELETE tags', { body: { id: 1 }, headers: { authorization: '' } })).toBeNull();
  const { headers, body } = fetch.mock.calls[0]![1];
  expect([body, headers]).toEqual([
    '{"id":1}',
    expect.objectContaining({ authorization: '', 'voxnik-app-type': 'todos' }),
  ]);
  expect(headers).not.toHaveProperty('accept-language');
});

test.each([
  ['the server’s record', Response.json({ error: { code: 'C2' } }, { status: 404 }), 'C2'],
  ['a proxy’s page', new Response('<html>', { status: 502 }), undefined],
])('a failure with %s has the status, and a code only from the server', async (_, response, code) => {
  // The error is caught and returned as a value, so that its `code` and `statusCode` can be
  // compared together.
  const failure = (await clientAnswering(response)
    .send('GET lists')
    .catch((error: unknown) => error)) as Record<string, unknown>;
  expect([failure.code, failure.statusCode]).toEqual([code, response.status]);
});
