import { createTransport, type SendMailOptions } from 'nodemailer';
import { expect, onTestFinished, test } from 'vitest';
import { emailFields, listAddons } from '@/shared/constants/addons';
import { HOUR } from '@/shared/dates/zonedTime';
import { valueOf } from '@/shared/records/entry';
import { rooms } from '@/shared/requests/socketMessages';
import { newUuid } from '@/shared/uuid';
import { openList } from '../entries/testing/openList';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';

const hash = '0123456789abcdefghijklmnop';
const { SUBJECT, BODY, SENDER, ATTACHMENTS, DATE, ASSIGN_TO } = emailFields;

async function start() {
  const clock = new TestClock();
  const server = await useTestServer({ clock, inboundMail: { domain: 'in.example', port: 0 } });
  const [ann, bob] = [await server.register('Anna'), await server.register('Bert')];
  await server.register('Evan');
  const party = await openList(ann, 'Party');
  await ann.share(party.list, bob);
  const elementIds = {
    [SUBJECT]: party.tagged('title').id,
    [BODY]: party.tagged('notes').id,
    [ATTACHMENTS]: party.tagged('files').id,
    [DATE]: party.tagged('dueDate').id,
    [ASSIGN_TO]: party.tagged('assignments').id,
    [SENDER]: (await party.addField('Link', 'From')).id,
  };
  const set = (settings: object | null) =>
    ann.call('PUT lists/:listAllId', {
      params: party.params,
      body: { settings: { [listAddons.EMAILS.key]: settings } },
    });
  await set({ hash, position: 'top', elementIds });

  const { port } = server.settings.inboundMail!;
  const transport = createTransport({ pool: true, host: '127.0.0.1', port, ignoreTLS: true });
  onTestFinished(() => transport.close());
  const addressOf = (...people: string[]) => `${people.join('+')}+${party.list.id}+${hash}@in.example`;
  /** "ok", or what the sender is told. */
  const send = (to: string | string[], mail: SendMailOptions = {}) =>
    transport
      .sendMail({
        from: 'Cleo <cleo@example.com>',
        subject: 'Cake',
        text: 'Lemon',
        ...mail,
        envelope: { from: '', to },
      })
      .then(
        ({ rejected }) => (rejected.length ? 'rejected' : 'ok'),
        (error: { response: string }) => error.response,
      );
  return { clock, server, ann, bob, party, elementIds, set, addressOf, send };
}

test('a mail becomes a task at the chosen end, with its text, its files and the named member', async () => {
  const { ann, bob, party, elementIds, set, addressOf, send } = await start();
  await party.add('Music');
  const live = ann.listen(rooms.listEntries(party.list.id));
  const mail = {
    date: new Date('2026-02-01T08:30:00Z'),
    text: undefined,
    html: '<style>p{}</style><p>Lemon &amp; <b>sugar</b></p><p>See you</p><script>alert(1)</script>',
    attachments: [{ filename: '../recipe.txt', content: 'Mix it all' }],
  };
  expect(await send(addressOf('ANNA', 'bert').replace('in.', 'IN.'), mail)).toBe('ok');
  expect(live.takePushes('entries')).not.toEqual([]);

  const [cake] = await party.entries();
  const fields = await party.fields();
  const read = (part: keyof typeof elementIds, name: Parameters<typeof valueOf>[2]) =>
    valueOf(
      cake!,
      fields.find(({ id }) => id === elementIds[part])!,
      name,
    );
  expect(cake).toMatchObject({ displayString: 'Cake', created_by: ann.id });
  expect(read(BODY, 'text')).toBe('Lemon & sugar\n\nSee you');
  expect(read(SENDER, 'link')).toBe('mailto:cleo@example.com');
  expect(read(DATE, 'date')).toBe('2026-02-01T08:30:00.000Z');
  expect(read(ASSIGN_TO, 'persons')).toEqual([bob.id]);
  expect(read(ATTACHMENTS, 'filesData')).toMatchObject([{ fileName: 'recipe.txt', size: 10, uploaderId: ann.id }]);

  await set({ hash, position: 'bottom', elementIds });
  expect(await send(addressOf('anna'), { subject: '' })).toBe('ok');
  expect(await party.titles()).toEqual(['Cake', 'Music', 'Lemon']);
});

test('a mail in HTML keeps the letters of its headings, and is read only where the sender wrote no plain text', async () => {
  const { party, addressOf, send } = await start();
  const html = (heading: string, length = 0) => `<h1>${heading}</h1><p>${'a '.repeat(length)}</p>`;
  const mails = [
    { text: undefined, html: html('Alone') },
    // Read in a thread of its own.
    { text: undefined, html: html('Long', 20_000) },
    { text: undefined, html: html('With a file'), attachments: [{ filename: 'a.txt', content: 'a' }] },
    { text: 'Plain text', html: html('In HTML') },
    {
      raw: `Content-Type: multipart/mixed; boundary=b\r\n\r\n--b\r\nContent-Type: text/html\r\n\r\n${html('Above')}\r\n--b\r\n\r\nFrom the mailing list\r\n--b--`,
    },
  ];
  for (const mail of mails) expect(await send(addressOf('anna'), { subject: '', ...mail })).toBe('ok');
  expect((await party.titles()).sort()).toEqual(['Above', 'Alone', 'Long', 'Plain text', 'With a file']);
});

test('a recipient is refused unless secret, people and their present rights fit', async () => {
  const { party, set, addressOf, send } = await start();
  const address = addressOf('anna');
  const cases = [
    [address.replace('in.example', 'else.example'), 'not a collection email address'],
    ['ann@in.example', 'not a collection email address'],
    [address.replace(hash, `${hash.slice(1)}0`), 'hash does not match'],
    [address.replace(`+${party.list.id}+`, '+999999+'), 'hash does not match'],
    [addressOf('nobody'), 'user does not exist'],
    [addressOf('evan'), 'does not have access'],
    [addressOf('anna', 'evan'), 'does not have access'],
  ] as const;
  for (const [to, reason] of cases) expect(await send(to), to).toMatch(new RegExp(`^550 .*${reason}`));
  await set({ hash, elementIds: {} });
  expect(await send(address)).toMatch(/^550 .*not been matched/);
  await set(null);
  expect(await send(address)).toMatch(/^550 .*hash does not match/);
  expect(await party.titles()).toEqual([]);
});

test('a mail that is too large or has too many parts leaves nothing behind, and an hour has a limit', async () => {
  const { clock, server, addressOf, send } = await start();
  const big = { attachments: [{ filename: 'film', content: Buffer.alloc(27 * 1024 * 1024) }] };
  expect(await send(addressOf('anna'), big)).toMatch(/^550 .*too large/);
  expect(server.context.db.column('SELECT id FROM files')).toEqual([]);
  const parts = '--b\r\n\r\nx\r\n'.repeat(100_000);
  const raw = `Content-Type: multipart/mixed; boundary=b\r\n\r\n${parts}--b--\r\n`;
  expect(await send(addressOf('anna'), { raw })).toMatch(/^550 .*too many parts/);

  for (let sent = 0; sent < 100; sent++) expect(await send(addressOf('anna'))).toBe('ok');
  expect(await send(addressOf('anna'))).toMatch(/^451 .*maximum number/);
  clock.advance(HOUR);
  expect(await send(addressOf('anna'))).toBe('ok');
  expect(server.context.db.column('SELECT count(*) FROM entries')).toEqual([101]);
});

test('only a server with a mail domain offers addresses, and mails examples of them', async () => {
  const { ann, party, server } = await start();
  expect(await ann.call('GET setup')).toMatchObject({ inboundMailDomain: 'in.example' });
  const body = { listId: party.list.id, hash };
  await ann.call('POST users/me/sendListAddress', { body });
  expect(server.mails().at(-1)!.text).toContain(`anna+bert+${party.list.id}+${hash}@in.example`);

  const without = await useTestServer();
  const cleo = await without.register(`Cleo ${newUuid()}`);
  expect(await cleo.call('GET setup')).not.toHaveProperty('inboundMailDomain');
  expect(await cleo.outcome('POST users/me/sendListAddress', { body: { ...body, listId: cleo.inbox.id } })).not.toBe(
    'ok',
  );
});
