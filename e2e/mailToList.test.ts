/*
 * Sends real mails over SMTP to a list's address and follows them to the task on the page. The
 * address goes through three states: shown but not yet enabled, in use, and replaced by a new one;
 * mailTo tells them apart by whether the server takes the mail. A second member then uses an
 * address of his own for the same list. The order matters, since the same address for Bert is used
 * in all three states.
 */
import { createTransport } from 'nodemailer';
import { expect, onTestFinished, test } from 'vitest';
import { startApp } from './testing/startApp';

test("a mail to the list's address arrives as an assigned task, until the address is renewed", async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block', inboundMail: { domain: 'in.example', port: 0 } });
  const [account, bert] = [await server.register('Anna'), await server.register('Bert')];
  const list = await account.createList('Party');
  await account.share(list, bert, 'listUser');
  const ann = await open({ as: account });
  const { named, press, answer, page } = ann;
  // Port 0 in the settings lets the system choose a free one, so the actual port is read from the
  // running server.
  const transport = createTransport({ host: '127.0.0.1', port: server.settings.inboundMail!.port, ignoreTLS: true });
  onTestFinished(() => transport.close());
  // Turns a rejected sending into the word "refused", so that a refusal can be expected like a
  // result and doesn't end the test.
  const mailTo = (to: string, subject: string) =>
    transport
      .sendMail({ from: 'cleo@example.com', to, subject, attachments: [{ filename: 'recipe.txt', content: 'Mix' }] })
      .then(
        () => 'taken',
        () => 'refused',
      );

  await ann.openList('Party');
  await press('Party');
  await press('Manage Add-Ons');
  await press('Add: Email to List');
  await press('Show more examples');
  const forBert = await page.getByLabel('Assigned to Bert').inputValue();
  // The parts are the owner, the person to assign, the list's id and 26 characters from 0-9 and
  // a-v.
  expect(forBert).toMatch(new RegExp(`^anna\\+bert\\+${list.id}\\+[\\da-v]{26}@in\\.example$`));
  // The address can be read before the add-on is enabled, but it doesn't work until then.
  expect(await mailTo(forBert, 'Too early')).toBe('refused');
  await press('Send me these examples via email');
  await expect.poll(() => server.mails().at(-1)?.text).toContain(forBert);
  await press('Create as last Task');
  await press('Enable');
  await named('button', 'Add: Email to List').waitFor({ state: 'detached' });
  expect(await mailTo(forBert, 'Bake a cake')).toBe('taken');
  await ann.keys('Escape');
  // The name of the link holds the title, the number of attachments and the assigned person, so
  // one wait checks the three.
  await named('link', 'Bake a cake Attachments 1 Bert').waitFor();

  // Other members have an address of their own, and nothing to change.
  const bertsPhone = await open({ as: bert, kind: 'phone' });
  await bertsPhone.openList('Party');
  await bertsPhone.press('Party');
  await bertsPhone.press('Email to List');
  const fromBert = await bertsPhone.named('textbox', 'Email to List').inputValue();
  // Bert's own address has his name in place of "anna+bert"; the list id and the ending are the
  // same.
  expect(fromBert).toBe(forBert.replace('anna+bert', 'bert'));
  expect(await bertsPhone.named('button', 'Generate new email address').count()).toBe(0);
  await bertsPhone.press('Party');
  expect(await mailTo(fromBert, 'Buy candles')).toBe('taken');

  await press('Party');
  await press('Manage Add-Ons');
  await press(/^Email to List/);
  await press('Generate new email address');
  await answer('OK');
  // The new address may have been copied already, so it counts however the page is left.
  await ann.keys('Escape');
  // The renewal may take effect a moment after the dialog is closed, so the mail is sent again
  // until it is refused.
  await expect.poll(() => mailTo(forBert, 'Too late')).toBe('refused');
});
