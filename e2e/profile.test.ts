/*
 * Goes through a person's account page twice: once changing what it holds, once giving the account
 * up. Changes are made on screen and then read back from the server, so a field that merely looks
 * right is not enough. The second test needs its preparations in place before the deletion starts:
 * a list shared with an heir, an unshared one, and an Inbox in which somebody else works. The
 * heir's screen stays open throughout and must show the handed-over list with its tasks.
 */
import { readFile } from 'node:fs/promises';
import { expect, test } from 'vitest';
import { testPassword } from '../server/testing/startTestServer';
import { addTasks } from './testing/addTasks';
import { onServer } from './testing/onServer';
import type { Screen } from './testing/screenOf';
import { startApp } from './testing/startApp';

/**
 * Opens a row's choices, takes one and waits until the list of options is gone; otherwise the next
 * press could meet the list still closing. The option may be a pattern, for rows whose options are
 * samples.
 */
async function pick({ press, named, page }: Screen, row: string, option: string | RegExp) {
  await press(row);
  await named('option', option).click();
  await page.getByRole('listbox').waitFor({ state: 'detached' });
}

test('somebody changes their names, picture, language and formats, and moves to a new address', async () => {
  const { server, open } = await startApp();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bobby')];
  // Starts a new poll at each use, so the server is asked again until the expected values arrive.
  const stored = () => expect.poll(() => ann.call('GET users/me'));
  const screen = await open({ as: ann });
  const { page, answer, dropFiles, field, fromUserMenu, keys, named, press, sees, send } = screen;
  await fromUserMenu(`Ann ${ann.email}`);

  await send({ 'Full name': 'Ann Berg', Username: 'Jörg' });
  // The username is stored without its umlaut: Jörg becomes Jorg, and that is what the field
  // returns to below.
  await stored().toMatchObject({ fullname: 'Ann Berg', username: 'Jorg' });
  // Two characters where four are needed. Escape drops the message and the attempt, and the field
  // shows the stored name again.
  await send({ Username: 'Jo' });
  await sees('Please use min. 4 characters.');
  await keys('Escape');
  await expect.poll(() => field('Username').inputValue()).toBe('Jorg');
  await send({ Username: bob.user.username });
  await sees('This username is already taken.');
  await answer('Cancel');
  await expect.poll(() => field('Username').inputValue()).toBe('Jorg');

  // Formats are offered as samples, so a pattern picks them: 31.12.2030 would match here, and
  // 14:00 in the row below.
  await pick(screen, 'Date Format', /^\d\d\.\d\d\.\d{4}$/);
  await pick(screen, 'Time Format', /^\d\d:00$/);
  await pick(screen, 'Start of the week', 'Monday');
  await pick(screen, 'Decimal Format', '123.456,789');
  await pick(screen, 'Language', 'Deutsch');
  // The language changes at once, so from here the labels are German until English is chosen
  // again.
  await named('heading', 'Profil').waitFor();
  await press('Später');
  // The sample 123.456,789 is stored as the number 1, the other formats as text.
  await stored().toMatchObject({
    settings: {
      language: 'de',
      dateFormat: 'DD.MM.YYYY',
      timeFormat: 'HH:mm',
      startOfTheWeek: 'monday',
      decimalFormat: 1,
    },
  });
  await pick(screen, 'Sprache', 'English');
  await press('Later');

  // The hint is dismissed through the server first, so that the button has something to undo.
  await ann.call('PUT users/me/settings', { body: { userTagsInfoDismissed: true } });
  await press('Show help messages again');
  await sees('You will see tips throughout the app again.');
  await stored().toMatchObject({ settings: { userTagsInfoDismissed: false } });

  const picture = named('button', 'Change Profile Picture');
  await dropFiles(picture, 'me.png');
  // `naturalWidth` is 0 until a picture has really loaded, so an `img` with a broken address would
  // not pass.
  await page.waitForFunction(() => document.querySelector<HTMLImageElement>('.voxnik-profile-head img')?.naturalWidth);
  await picture.click();
  await press('Initials (no avatar)');
  // Preferring initials keeps the picture and just stops showing it. Clearing it afterwards is
  // what removes the link.
  await stored().toMatchObject({ imageLink: expect.any(String), isImagePreferred: false });
  await press('Clear image');
  await stored().toMatchObject({ imageLink: null });

  await press('Profile');
  await send({ 'Add email': 'berg@' });
  await sees('Please enter a valid email address.');
  await send({ 'Add email': 'berg@example.com' });
  await press('berg@example.com');
  await press('Resend confirmation');
  await answer('OK');
  // Takes the latest mail to the new address, as the confirmation was sent again. Its link loads
  // the app anew, where the address is opened once more.
  await page.goto(server.mails().findLast(mail => mail.to === 'berg@example.com')!.link);
  await press('berg@example.com');
  // The new address becomes the primary one before the old one is deleted, so the account is never
  // without one.
  await press('Set as primary');
  await press(ann.email);
  await press('Delete');
  await answer('Delete');
  await stored().toMatchObject({ emails: [{ email: 'berg@example.com', isPrimary: true }] });
});

test('somebody takes their data, hands a list over and deletes the account; the heir keeps every task', async () => {
  const { server, open } = await startApp();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  // Diary is created too but needs no name here: it is the list nobody else uses.
  const [garden] = [await ann.createList('Garden'), await ann.createList('Diary')];
  addTasks(server, garden.id, ['Mow']);
  await ann.call('POST lists/:listAllId/accesses', {
    params: { listAllId: garden.id },
    body: { userId: bob.id, userUuid: bob.user.uuid },
  });
  // Sharing the Inbox sets up the notice about others working in it, which appears on the way to
  // the deletion.
  await ann.share(ann.inbox, await server.register('Cy'));
  // Opened before the deletion and not reloaded until the end, so the change of owner has to reach
  // a running screen.
  const heir = await open({ as: bob, path: `/c/${garden.shortId}` });
  const screen = await open({ as: ann, path: `/c/${garden.shortId}` });
  const { page, add, answer, field, fromUserMenu, keys, named, press, sees } = screen;
  await add('Water');
  await fromUserMenu(`Ann ${ann.email}`);

  await press('Exercise my rights');
  await press('Request personal data');
  // The wait for the download begins before the press, since the event could otherwise pass
  // unheard.
  const [file] = await Promise.all([page.waitForEvent('download'), press('Download')]);
  expect(JSON.parse(await readFile(await file.path(), 'utf8'))).toMatchObject({ emails: [{ email: ann.email }] });

  await pick(screen, 'Choose the right', 'Right to be forgotten');
  await press('Delete Account');
  await sees('Others work in your Inbox');
  await press(/^Garden/);
  await press('Bob');
  await answer('OK');
  // Diary is still listed while Garden, now Bob's, drops out of what would be deleted.
  await named('button', /^Diary/).waitFor();
  await expect.poll(() => named('button', /^Garden/).count()).toBe(0);
  await press('Go to Deletion');

  await field('Password...').fill('not it');
  await press('Delete My Account');
  await sees('The password is incorrect.');
  // After a wrong password no alert may be left open, and the same form takes the right one.
  await expect.poll(() => page.getByRole('alertdialog').count()).toBe(0);
  await field('Password...').fill(testPassword);
  await keys('ControlOrMeta+Enter');
  await sees('Good bye!');
  await answer('OK');
  await screen.address().toBe('/register');
  // Asks with the session Ann got at registration, which must not outlast the account.
  expect(await ann.outcome('GET auth/currentuser')).toBe('A1');
  // The browser must also forget whose data it was keeping.
  expect(await page.evaluate(() => localStorage.getItem('voxnik-storage-owner'))).toBeNull();

  await onServer(bob).lists().toBe('Inbox,Garden');
  await heir.hasLists('Inbox Garden');
  // Water was added by Ann and Mow was there before; both outlive her account.
  await heir.hasTasks('Water', 'Mow');
  // The reload shows that the heir's tasks are not just left over on the open screen.
  await heir.reload();
  await heir.hasTasks('Water', 'Mow');
});
