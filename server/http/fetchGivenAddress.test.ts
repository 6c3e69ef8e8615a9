import { lookup } from 'node:dns/promises';
import { once } from 'node:events';
import { createServer, type RequestListener } from 'node:http';
import type { AddressInfo } from 'node:net';
import { expect, onTestFinished, test, vi } from 'vitest';
import { readSettings } from '../settings';
import { fetchGivenAddress, resolveGivenAddress } from './fetchGivenAddress';

vi.mock('node:dns/promises', { spy: true });

const allowing = (hosts: string) => ({ settings: readSettings({ ALLOWED_PRIVATE_HOSTS: hosts }) });
const nextNameMeans = (...addresses: string[]) =>
  vi.mocked(lookup).mockResolvedValueOnce(addresses.map(address => ({ address, family: 4 })) as never);

async function portOf(answer: RequestListener) {
  const site = createServer(answer).listen(0, '127.0.0.1');
  onTestFinished(() => void site.close().closeAllConnections());
  await once(site, 'listening');
  return (site.address() as AddressInfo).port;
}

test.each([
  'file:///etc/passwd',
  'example.com',
  'http://localhost',
  'http://0x7f.1',
  'http://0.0.0.0',
  'http://example.com@10.0.0.1',
  'http://169.254.169.254',
  'http://100.64.0.1',
  'http://[::1]',
  'http://[fd00::1]',
  'http://[::ffff:192.168.0.1]',
  'http://[::10.0.0.1]',
  'http://[64:ff9b::10.0.0.1]',
])('%s is refused', address => expect(resolveGivenAddress(allowing('intranet'), address)).rejects.toThrow(/address/));

test('a name passes only if all of its addresses are public', async () => {
  nextNameMeans('93.184.216.34', '2606:2800:220:1::1');
  expect((await resolveGivenAddress(allowing(''), 'https://site.invalid')).addresses).toHaveLength(2);
  nextNameMeans('93.184.216.34', '127.0.0.1');
  await expect(fetchGivenAddress(allowing(''), 'https://site.invalid')).rejects.toThrow('cannot be reached');
});

test('the connection goes to the address that was checked, and follows no redirect', async () => {
  const port = await portOf((request, response) =>
    request.pipe(response.writeHead(302, { location: '/next', asked: `${request.method} ${request.headers.host}` })),
  );
  await expect(fetchGivenAddress(allowing(''), `http://127.0.0.1:${port}`)).rejects.toThrow('cannot be reached');

  nextNameMeans('127.0.0.1');
  const options = { method: 'POST', body: 'news' } as const;
  const answer = await fetchGivenAddress(allowing('nas, Hooks.invalid'), `http://hooks.invalid:${port}`, options);
  expect([answer.status, answer.headers.asked, `${answer.body}`]).toEqual([302, `POST hooks.invalid:${port}`, 'news']);
});

test.each<[string, RequestListener, string]>([
  ['never begins', () => {}, 'cannot be reached'],
  ['never ends', (_, response) => response.write('a'), 'cannot be reached'],
  [
    'changes the protocol',
    ({ socket }) => socket.write('HTTP/1.1 101 x\r\nconnection: upgrade\r\nupgrade: x\r\n\r\n'),
    'cannot be reached',
  ],
  ['is too large', (_, response) => response.end('a'.repeat(101)), 'too large'],
])('an answer that %s is given up', async (_, answer, words) => {
  const address = `http://127.0.0.1:${await portOf(answer)}`;
  const limits = { timeLimit: 1000, sizeLimit: 100 };
  await expect(fetchGivenAddress(allowing('127.0.0.1'), address, limits)).rejects.toThrow(words);
});
