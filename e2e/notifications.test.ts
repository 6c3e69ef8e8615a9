import { expect, test } from 'vitest';
import { addTasks } from './testing/addTasks';
import { notificationsOf } from './testing/notificationsOf';
import { onServer } from './testing/onServer';
import { startApp } from './testing/startApp';

test('a mention leads to its task, reaches Ann in the ways that she chooses, and waits for her while she is offline', async () => {
  const { server, open } = await startApp();
  const [account, bob] = [await server.register('Ann'), await server.register('Bob')];
  const party = await bob.createList('Party');
  addTasks(server, party.id, ['Cake', 'Music']);
  await bob.share(party, account);
  const [cake, music] = await onServer(bob).entriesOf(party);
  const mention = (task: typeof cake, words: string) =>
    bob.call('POST users/me/lists/:listAllId/entries/:entryAllId/activities', {
      params: { listAllId: party.id, entryAllId: task!.id },
      body: { message: `@${account.user.username} ${words}` },
    });
  const addressOf = (task: typeof cake) => `/i/${party.shortId}/${task!.shortId}`;
  const mails = () => server.mails().flatMap(({ subject }) => (subject.includes('mentioned') ? subject : []));

  const [ann, bobAtCake] = await Promise.all([open({ as: account }), open({ as: bob, path: addressOf(cake) })]);
  const news = notificationsOf(ann);
  const desktopNotes: string[] = [];
  await ann.page.exposeFunction('noteShown', (title: string) => desktopNotes.push(title));
  await ann.page.evaluate(
    `Notification = class { static permission = 'granted'; constructor(title) { noteShown(title) } }`,
  );
  await news.hasNew(1);
  await ann.press('Notifications');
  await news.row('wants to share Party').click();
  await ann.hasTasks('Cake', 'Music');
  await news.hasNew(0);
  await ann.openList('Inbox');
  await ann.isReadyForOffline(party);

  await bobAtCake
    .named('textbox', 'Add comment...')
    .pressSequentially(`@${account.user.username} lemon or <b>plum</b>?\n`);
  await news.hasNew(1);
  await expect.poll(() => ann.page.title()).toBe('(1) Inbox | Voxnik');
  await news.toasts.getByText('lemon or <b>plum</b>?').click();
  await ann.details.getByText('Cake').first().waitFor();
  await news.hasNew(0);
  await ann.named('button', 'Close', ann.details).click();
  expect(mails()).toEqual([expect.stringContaining('lemon')]);

  // No more toasts, and no more mails.
  await ann.press('Notifications');
  await ann.press('Settings');
  await ann.press(/^@Mentions/);
  for (const way of ['Toast', 'Email']) await ann.named('switch', way).click();
  await ann.keys('Escape');
  await ann.named('button', '@Mentions Notification, Desktop, Mobile').waitFor();
  await ann.named('button', 'Notifications', ann.dialog).click();
  await ann.named('button', 'Close', ann.dialog).click();
  await ann.hasNoDialog();
  await ann.hasSaved();
  await mention(music, 'jazz?');
  await ann.card('Music').getByRole('img', { name: 'Notifications' }).waitFor();
  await expect.poll(() => desktopNotes).toEqual([expect.stringContaining('lemon'), expect.stringContaining('jazz')]);
  expect([await news.toasts.count(), mails().length]).toEqual([0, 1]);

  // Reading the conversations reads their notifications.
  await news.hasNew(1, 'Conversations');
  await ann.press('Conversations');
  await ann.dialog.locator('[class*=has-new]', { hasText: 'jazz?' }).waitFor();
  await ann.keys('Escape');
  await news.hasNew(0);

  await ann.goOffline();
  await mention(music, 'or folk?');
  await ann.press('Notifications');
  await ann.dialog
    .getByRole('status')
    .getByText(/offline/i)
    .waitFor();
  await ann.goOnline();
  await news.hasRows('•or folk', 'jazz', 'lemon', 'Party');
  await ann.named('button', 'Unread', news.row('lemon')).click();
  await news.hasRows('•or folk', 'jazz', '•lemon', 'Party');
  await news.hasNew(2);

  // A link, such as a mail's, opens the task before the page knows its notifications.
  await ann.page.goto(addressOf(music));
  await ann.details.waitFor();
  await news.hasNew(1);
});
