/*
 * Plays the first day of a new user from registration on, then repeats the basics with names full
 * of special characters. In the first test Ann fills, sorts, moves, archives and restores tasks
 * and lists; a second device signs in to the same account and must show the same, and from then on
 * changes on one device are looked for on the other. The steps form one long story, in which each
 * expected list follows from the steps before it. In the expected texts ★ marks a starred task, ✓
 * a ticked one, and brackets a folder.
 */
import { expect, test } from 'vitest';
import { settingsOf } from './testing/settingsOf';
import { startApp } from './testing/startApp';

const account = { Email: 'ann@example.com', Name: 'Ann Berg' };
const signIn = { 'Email or username': account.Email, Password: 'abcdefg1' };

test('a newcomer registers, keeps tasks, lists and folders, and finds it all on a second device', async () => {
  const { open } = await startApp();
  const ann = await open({ keepsWorker: true });
  const { page } = ann;

  await ann.address().toBe('/register');
  // This password has no digit and is refused. The next `send` fills in the password alone, so the
  // email and the name have to be still there.
  await ann.send({ ...account, Password: 'abcdefgh' });
  await ann.sees('Please include at least one number');
  await ann.send({ Password: signIn.Password });
  await ann.press("Let's go!");
  await ann.hasLists('Inbox');
  await ann.address().toMatch(/^\/c\/.+\/inbox$/);

  // Typed tasks go to the top, pasted ones keep their order.
  await ann.add('Milk', 'Bread');
  // The text mixes both kinds of line ends and has blank lines, which must not become tasks: three
  // are offered.
  await ann.paste('Eggs\r\nApples\n\nCheese\n');
  await ann.answer('Create 3 Tasks');
  // Milk came first and Bread went above it; the three pasted tasks then went on top in their own
  // order.
  await ann.hasTasks('Eggs', 'Apples', 'Cheese', 'Bread', 'Milk');
  await ann.tick('Milk');
  await ann.rename('Bread', 'Rolls');
  await ann.fromMenuOf(ann.card('Cheese'), 'Mark as Starred');
  await ann.card('Cheese').click();
  await ann.writeNotes('The old one');
  await ann.named('button', 'Close', ann.details).click();
  await ann.hasTasks('Eggs', 'Apples', 'Cheese★', 'Rolls', '✓Milk');

  // Sorting happens once: what is added or dragged afterwards stays where it is put.
  async function sortBy(name: string) {
    await ann.press('Sort');
    await ann.choose(name);
  }
  await sortBy('Title');
  await ann.hasTasks('Apples', 'Cheese★', 'Eggs', 'Rolls', '✓Milk');
  // Sorting by the same field again turns the order around, while the ticked Milk stays at the
  // end.
  await sortBy('Title');
  await ann.hasTasks('Rolls', 'Eggs', 'Cheese★', 'Apples', '✓Milk');
  await ann.add('Dates');
  await ann.hasTasks('Dates', 'Rolls', 'Eggs', 'Cheese★', 'Apples', '✓Milk');
  // The drop is aimed at the lower part of the Eggs card, so Dates lands behind it.
  await ann.drag(ann.card('Dates'), ann.card('Eggs'), 0.8);
  await ann.hasTasks('Rolls', 'Eggs', 'Dates', 'Cheese★', 'Apples', '✓Milk');

  await ann.press('Create List');
  await ann.send({ Name: 'Market' });
  await ann.address().toMatch(/\/market$/);
  await ann.add('Bags');
  await ann.openList('Inbox');

  // The details of a task that leaves the list close, and its old address leads to the new place.
  await ann.card('Cheese').click();
  await ann.address().toMatch(/\/cheese$/);
  // The address is kept from before the move, since it still names the Inbox. Opened later, it has
  // to show the task's notes under the heading of Market.
  const oldAddress = page.url();
  await ann.details.waitFor();
  await ann.drag(ann.card('Cheese'), ann.listRow('Market'));
  await ann.details.waitFor({ state: 'detached' });
  await ann.toggleSelected('Eggs', 'Dates');
  await ann.press('2 selected');
  await ann.choose('Move Tasks to List');
  await ann.press('Move Tasks');
  await ann.sees('Moved 2 Tasks to Market.');
  await ann.hasTasks('Rolls', 'Apples', '✓Milk');
  // `goto` loads the page anew, so the moves have to be saved first.
  await ann.hasSaved();
  await page.goto(oldAddress);
  await ann.details.getByText('The old one').waitFor();
  await ann.named('heading', 'Market').waitFor();
  await ann.keys('Escape');

  // A task is as old as it was before its move.
  await ann.fromMenuOf(ann.card('Eggs'), 'Move to List');
  await ann.press('Move Task');
  await ann.sees('Moved Task to Inbox.');
  await sortBy('Created');
  // The newest comes first. Bags was typed last, Dates before it and Cheese earlier still; had a
  // move counted as creation, Bags would not be on top.
  await ann.hasTasks('Bags', 'Dates', 'Cheese★');
  await ann.fromMenuOf(ann.card('Bags'), 'Copy to List');
  await ann.press('Copy Task');
  await ann.sees('Copied Task to Inbox.');

  // The archive holds what was archived, and nothing of what was moved.
  await ann.openList('Inbox');
  await sortBy('Title');
  await ann.hasTasks('Apples', 'Bags', 'Eggs', 'Rolls', '✓Milk');
  await ann.toggleSelected('Apples', 'Bags', 'Milk');
  await ann.press('3 selected');
  await ann.choose('Archive Tasks');
  await ann.answer('Archive 3 Tasks');
  await ann.hasTasks('Eggs', 'Rolls');
  await ann.press('Inbox');
  await ann.press('Archive');
  await ann.hasArchived('Apples', 'Bags', '✓Milk');
  await ann.press('Filters: 3 Tasks');
  // The filter ignores case: "bag" finds Bags. Deleting then takes this one task, and the other
  // two are left to be restored.
  await ann.send({ Title: 'bag' });
  await ann.hasArchived('Bags');
  await ann.press('Delete 1 Task');
  await ann.answer('Delete');
  await ann.sees('Your filter does not match any Tasks.');
  await ann.press('Clear Filter');
  await ann.press('Restore 2 Tasks');
  await ann.answer('Restore');
  await ann.sees('There are no archived Tasks in this list.');
  await ann.press('Done');
  // Milk comes back from the archive still ticked.
  await ann.hasTasks('Apples', 'Eggs', 'Rolls', '✓Milk');

  await ann.fromMenuOf(ann.listRow('Market'), 'Move to new Folder');
  await ann.named('dialog', 'New Folder').getByRole('textbox').fill('Errands');
  await ann.keys('Enter');
  await ann.hasLists('Inbox [Errands] Market');
  await ann.openSettingsOf('Market');
  await ann.send({ 'List name': 'Saturday' });
  await ann.press('Done');
  await ann.openList('Saturday');
  await ann.fromMenuOf(ann.listRow('Saturday'), 'Archive');
  await ann.answer('Archive');
  // The folder stays when its only list is archived.
  await ann.hasLists('Inbox [Errands]');
  await ann.sees('List archived successfully.');
  // The count is read once, after the message of success: archiving one's own list must not be
  // reported as a lost share.
  expect(await page.getByText('no longer shared').count()).toBe(0);
  await ann.press('Open');
  await ann.press('Restore');
  await ann.send({ 'Folder Name': 'Shopping' });
  await ann.press('Done');
  await ann.hasLists('Inbox [Shopping] Saturday');

  await settingsOf(ann).open('Theme');
  await ann.named('switch', 'Dark Mode').click();
  await page.locator('body.voxnik-dark-theme').waitFor();
  await ann.keys('Escape');
  // The theme has to be saved before the second device signs in, as that device is expected to
  // start in the dark.
  await ann.hasSaved();

  const laptop = await open({ path: '/login', keepsWorker: true });
  await laptop.send(signIn);
  await laptop.hasLists('Inbox [Shopping] Saturday');
  await laptop.hasTasks('Apples', 'Eggs', 'Rolls', '✓Milk');
  await laptop.page.locator('body.voxnik-dark-theme').waitFor();
  await laptop.openList('Saturday');
  await laptop.hasTasks('Bags', 'Dates', 'Cheese★');
  await laptop.card('Cheese').click();
  await laptop.details.getByText('The old one').waitFor();

  // Settings follow when the other window gets the focus, and when its connection is back.
  for (const [theme, comeBack] of [
    ['light', () => laptop.page.evaluate(() => dispatchEvent(new Event('focus')))],
    ['dark', () => laptop.goOffline().then(laptop.goOnline)],
  ] as const) {
    // The page remembers this answer, which must not stand in the way.
    await laptop.page.evaluate(() => voxnik.currentUser().load());
    // One click flips the switch, so the order of the rows matters: the theme is dark from before,
    // the first round makes it light and the second dark again.
    await settingsOf(ann).open('Theme');
    await ann.named('switch', 'Dark Mode').click();
    await page.locator(`body.voxnik-${theme}-theme`).waitFor();
    await ann.keys('Escape');
    // Coming back makes the laptop ask for the settings, so the new theme has to be saved by then.
    await ann.hasSaved();
    await comeBack();
    await laptop.page.locator(`body.voxnik-${theme}-theme`).waitFor();
  }

  await ann.fromUserMenu('Logout');
  await ann.field('Email or username').waitFor();
  // Bags is ticked while Ann is logged out. She can learn of it only by signing in again.
  await laptop.tick('Bags');
  await ann.send(signIn);
  await ann.openList('Saturday');
  await ann.hasTasks('Dates', 'Cheese★', '✓Bags');

  // Notes that are being written follow a task that is moved on the other device.
  await laptop.card('Cheese').click();
  await laptop.writeNotes(', from');
  await ann.drag(ann.card('Cheese'), ann.listRow('Inbox'));
  // The laptop must have heard of the move before the rest is typed; otherwise the notes would not
  // be written across it.
  await laptop.hasTasks('Dates', '✓Bags');
  await laptop.page.keyboard.type(' the farm');
  await laptop.keys('Control+Enter');
  await laptop.details.waitFor({ state: 'detached' });
  await ann.openList('Inbox');
  await ann.card('Cheese').click();
  // The three pieces typed before and after the move have to form one text: "The old one", ",
  // from" and " the farm".
  await ann.details.getByText('The old one, from the farm').waitFor();
});

test('whatever people call themselves, their folders, lists and tasks is shown as they typed it', async () => {
  // Each piece means something to some layer that handles text: a tag and an entity to HTML, the
  // braces to templates and plural messages, `$&` to a string replacement, the quotes to
  // attributes. Any layer that takes them as code changes the text, and the exact comparisons
  // below fail.
  const hostile = (word: string) => `${word} <img src=x onerror=boom()> &quot; {{a}} {n, plural} $& "'`;
  const [folder, list, task, notes] = [hostile('Folder'), hostile('List'), hostile('Task'), hostile('Notes')];
  const { open } = await startApp();
  const eve = await open({ keepsWorker: true });

  await eve.send({ ...account, Name: hostile('Eve'), Password: signIn.Password });
  await eve.sees(`Welcome, ${hostile('Eve')}!`);
  await eve.press("Let's go!");
  await eve.press('Create List');
  await eve.send({ Name: list });
  await eve.fromMenuOf(eve.listRow(list), 'Move to new Folder');
  await eve.named('dialog', 'New Folder').getByRole('textbox').fill(folder);
  await eve.keys('Enter');
  await eve.hasLists(`Inbox [${folder}] ${list}`);

  await eve.openList('Inbox');
  await eve.add(task);
  await eve.card(task).click();
  await eve.writeNotes(`${notes} javascript:boom() www.example.com`);
  await eve.keys('Control+Enter');
  await eve.details.getByText(notes).waitFor();
  // Only the web address may become a link; "javascript:boom()" has to stay plain text.
  expect(await eve.details.getByRole('link').allInnerTexts()).toEqual(['www.example.com']);
  await eve.fromDetailsMenu('Move to List');
  await eve.press('Move Task');
  await eve.sees(`Moved Task to ${list}.`);

  await eve.hasSaved();
  // After the reload the names come back from storage and are shown a second time, also in the
  // question before the deletion.
  await eve.reload();
  await eve.openList(list);
  await eve.hasTasks(task);
  await eve.fromMenuOf(eve.listRow(list), 'Delete');
  await eve.sees(`Do you want to delete "${list}"?`);
  // A name taken as HTML would have put an image with this source on the page.
  expect(await eve.page.locator('img[src=x]').count()).toBe(0);
});
