import { expect, test } from 'vitest';
import { apps } from '@/shared/constants/apps';
import { HOUR } from '@/shared/dates/zonedTime';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';

test('a mail leads into the app that it is sent from, and an invitation names what the person will find there', async () => {
  const server = await useTestServer({ publicUrl: 'http://localhost:3000' });
  const lastMail = () => {
    const { text } = server.mails().at(-1)!;
    return { text, app: text.includes('http://base.localhost:3000/') ? 'base' : 'todos' };
  };
  for (const appType of [apps.todos.type, apps.base.type]) {
    const ann = await server.register(`Ann ${appType}`, { appType });
    expect(lastMail()).toMatchObject({ app: appType, text: expect.stringContaining('/emails/verify/') });
    await server.callerWith(null, appType).call('POST auth/passwordreset/init', { body: { email: ann.email } });
    expect(lastMail()).toMatchObject({ app: appType, text: expect.stringContaining('/passwordreset/finish/') });

    const folder = await ann.call('POST workspaces', { body: { name: 'Garden' } });
    const list = await ann.createList('Beds', folder.id);
    const params = { listAllId: list.id, workspaceAllId: folder.id };
    const body = { email: `bo.${appType}@example.com` };
    await ann.call('POST lists/:listAllId/invites', { params, body });
    expect(lastMail()).toMatchObject({ app: appType, text: expect.stringContaining('share Beds with you') });
    await ann.call('POST workspaces/:workspaceAllId/invites', { params, body });
    expect(lastMail()).toMatchObject({ app: appType, text: expect.stringContaining('share Garden with you') });

    // A program names no app.
    await server.callerWith(ann.token).call('POST lists/:listAllId/invites', { params, body });
    expect(lastMail().app).toBe(appType);
  }
});

test("nobody fills a stranger's mailbox with mails that anybody can ask for", async () => {
  const clock = new TestClock();
  const server = await useTestServer({ clock });
  const [ann, eve] = [await server.register('Ann'), await server.register('Eve')];
  const address = 'stranger@example.com';
  async function add() {
    const { emails } = await eve.call('POST users/me/emails', { body: { email: address } });
    const emailAllId = emails.find(({ email }) => email === address)!.id;
    await eve.call('DELETE emails/:emailAllId', { params: { emailAllId } });
  }
  const reset = () => server.guest.call('POST auth/passwordreset/init', { body: { email: ann.email.toUpperCase() } });
  for (const [ask, to] of [
    [add, address],
    [reset, ann.email],
  ] as const) {
    const mails = () => server.mails().filter(mail => mail.to === to).length;
    clock.advance(HOUR);
    const before = mails();
    for (let count = 0; count < 10; count++) await ask();
    await expect(ask()).rejects.toMatchObject({ code: 'D2' });
    expect(mails() - before).toBe(10);
    clock.advance(HOUR);
    await ask();
  }
});
