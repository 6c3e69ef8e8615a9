import { type AddressInfo, createServer } from 'node:net';
import { createInterface } from 'node:readline';
import { expect, onTestFinished, test, vi } from 'vitest';
import { DAY, MINUTE } from '@/shared/dates/zonedTime';
import { change } from '../core/change';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';
import { sendMail } from './sendMail';

/** A mail host that answers each recipient with the next of `refusals`, and then accepts. */
async function setUp(refusals: number[]) {
  const delivered: string[] = [];
  const host = createServer(socket => {
    let content: string[] | null = null;
    const answer = (code: number) => socket.write(`${code} Well\r\n`);
    createInterface(socket)
      .on('error', () => {})
      .on('line', line => {
        if (content && line !== '.') return content.push(line);
        if (content) delivered.push(content.find(each => each.startsWith('Subject: '))!.slice(9));
        content = line === 'DATA' ? [] : null;
        return answer(content ? 354 : (line.startsWith('RCPT') && refusals.shift()) || 250);
      });
    answer(220);
  });
  await new Promise<void>(resolve => host.listen(0, '127.0.0.1', resolve));
  onTestFinished(() => void host.close());

  const logged = vi.spyOn(console, 'error').mockImplementation(() => {});
  logged.mockClear();
  const clock = new TestClock();
  const server = await useTestServer({ clock, smtpUrl: `smtp://127.0.0.1:${(host.address() as AddressInfo).port}` });
  const send = (subject: string) =>
    change(server.context, { user: null, appType: 'todos' }, c =>
      sendMail(c, { to: { name: 'Bob', address: 'bob@example.com' }, subject, paragraphs: ['Secret link'] }),
    );
  const waiting = () => server.context.db.all('SELECT * FROM waitingMails');
  const awaitFailures = (count: number) => expect.poll(() => logged.mock.calls.length).toBe(count);
  return { clock, server, delivered, send, waiting, awaitFailures };
}

test('a mail that is put off holds up no other, waits sealed, and arrives once after a restart', async () => {
  const { clock, server, delivered, send, waiting, awaitFailures } = await setUp([451]);
  send('First');
  await awaitFailures(1);
  send('Second');
  await expect.poll(waiting).toHaveLength(1);
  expect(delivered).toEqual(['Second']);
  expect(JSON.stringify(waiting())).not.toContain('Secret');

  await server.restart();
  clock.advance(MINUTE);
  await expect.poll(waiting).toEqual([]);
  expect(delivered).toEqual(['Second', 'First']);
});

test.each([
  ['at once when it is refused for good', [550]],
  ['when it has been put off for days', Array<number>(9).fill(451)],
])('a mail is given up %s', async (_, refusals) => {
  const { clock, delivered, send, waiting, awaitFailures } = await setUp([...refusals]);
  send('Hello');
  for (let tries = 1; tries <= refusals.length; tries++) {
    await awaitFailures(tries);
    clock.advance(DAY);
  }
  expect([waiting(), delivered]).toEqual([[], []]);
});

test('an address gets three invitations a day, however often it is invited', async () => {
  const clock = new TestClock();
  const server = await useTestServer({ clock });
  const ann = await server.register('Ann');
  const params = { listAllId: (await ann.createList('Plans')).id };
  const invite = () =>
    ann.call('POST lists/:listAllId/invites', { params, body: { name: 'Bo', email: 'bo@example.com' } });
  const received = () => server.mails().filter(mail => mail.to === 'bo@example.com');
  for (let count = 0; count < 60; count++) await invite();
  expect(received()).toHaveLength(3);
  clock.advance(DAY);
  await invite();
  expect(received()).toHaveLength(4);
});
