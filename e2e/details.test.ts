import { expect, test } from 'vitest';
import { addTasks } from './testing/addTasks';
import { detailsOf } from './testing/detailsOf';
import { fingerOn, hideEscapeOnRequest } from './testing/finger';
import { richTextOf } from './testing/richTextOf';
import { screenOf } from './testing/screenOf';
import { startApp } from './testing/startApp';

/** Ann's task "Flights" in a list that she shares with Bob, open on her desktop. */
async function openFlights() {
  const { server, open } = await startApp();
  const accounts = { ann: await server.register('Ann'), bob: await server.register('Bob') };
  const trip = await accounts.ann.createList('Trip');
  addTasks(server, trip.id, ['Flights', 'Hotel']);
  await accounts.ann.share(trip, accounts.bob);
  const path = `/c/${trip.shortId}`;
  const [ann, bob] = await Promise.all([
    open({ as: accounts.ann, path }),
    open({ as: accounts.bob, path, kind: 'phone' }),
  ]);
  await Promise.all([ann.card('Flights').click(), bob.card('Flights').tap()]);
  return { ann, bob, trip, annsTask: detailsOf(ann), bobsTask: detailsOf(bob), finger: await fingerOn(bob.page) };
}

const upload = (name: string, mimeType: string, text: string) => ({ name, mimeType, buffer: Buffer.from(text) });

test('a task gets a date, people, subtasks and files, by keys and by a finger, and its files are previewed', async () => {
  const { ann, bob, annsTask, bobsTask, finger } = await openFlights();
  await expect.poll(() => ann.page.title()).toBe('Flights | Trip | Voxnik');

  await ann.press('Due Date');
  await ann.send({ 'Start date...': '3/25/2040' });
  await bob.named('button', 'Due Date 03/25/2040').waitFor();

  await ann.press('Assigned To');
  await ann.named('button', /Bob/, ann.dialog).waitFor();
  await ann.field('Search...').fill('bo');
  await ann.named('button', /Ann/, ann.dialog).waitFor({ state: 'detached' });
  await ann.keys('Enter');
  await annsTask.hasPeople('Bob');
  await ann.press('Add a member...');
  await ann.field('Search...').fill('Cleo');
  await ann.press('Add "Cleo" to Collection');
  await ann.press('Invite "Cleo" to Voxnik');
  await ann.send({ Email: 'cleo@example.org' });
  await annsTask.hasPeople('Bob', 'Cleo');
  await finger.swipeLeft(bobsTask.person('Cleo'));
  await finger.tap(bob.named('button', 'Remove Cleo'));
  await annsTask.hasPeople('Bob');

  // The focus stays with a subtask that is reworded or moved, and goes on when it is deleted.
  await annsTask.addSubtasks('Seats', 'Bags', 'Taxi');
  await annsTask.writeOn('Seats', ' together\n');
  await ann.hasFocusOn(ann.named('button', 'Seats together'));
  await ann.keys('Alt+ArrowDown');
  await annsTask.hasSubtasks('Bags', 'Seats together', 'Taxi');
  await ann.keys('Tab', 'Enter');
  await ann.hasFocusOn(ann.named('checkbox', 'Taxi'));
  await ann.keys('Space');
  await bobsTask.hasSubtasks('Bags', '✓Taxi');
  await finger.dragAbove(bobsTask.subtask('Taxi'), bobsTask.subtask('Bags'));
  await annsTask.hasSubtasks('✓Taxi', 'Bags');

  await ann.press('Attachments');
  const chooser = ann.page.waitForEvent('filechooser');
  await ann.choose('Select file');
  const page = '<p>Plan</p><script>document.write("Stolen")</script>';
  await (await chooser).setFiles([upload('plan.html', 'text/html', page), upload('costs.csv', 'text/csv', 'Taxi,<b>')]);
  await annsTask.hasFiles('plan.html', 'costs.csv');
  await ann.dropFiles(ann.details.getByText('Bags'), 'map.png');
  await annsTask.hasFiles('plan.html', 'costs.csv', 'map.png');
  await ann.reload();
  await annsTask.file('map.png').waitFor();
  await ann.page.evaluate(() => {
    const clipboardData = new DataTransfer();
    clipboardData.items.add(new File(['Gate 4'], 'note.txt', { type: 'text/plain' }));
    document.body.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true }));
  });
  await ann.named('button', 'Rename', annsTask.file('note.txt')).click();
  await ann.named('textbox', 'Name').fill('my note?.txt');
  await ann.keys('Enter');
  await annsTask.hasFiles('plan.html', 'costs.csv', 'map.png', 'my_note_.txt');
  await ann.drag(annsTask.file('costs.csv'), annsTask.file('plan.html'), 0.1);
  await bobsTask.hasFiles('costs.csv', 'plan.html', 'map.png', 'my_note_.txt');

  await finger.tap(bobsTask.file('costs.csv'));
  await bob.sees('Taxi,<b>');
  await finger.tap(bob.named('button', 'Next'));
  const frame = bob.page.frameLocator('iframe[title="plan.html"]');
  await frame.getByText('Plan').waitFor();
  expect(await frame.locator('body').innerText()).toBe('Plan');
  await finger.tap(bob.named('button', 'Next'));
  await bob.named('img', 'map.png').waitFor();
  await finger.tap(bob.named('button', 'Next'));
  await bob.sees('No preview available');
  await finger.tap(bob.named('button', 'Delete', bob.dialog));
  await bob.answer('Delete');
  await annsTask.hasFiles('costs.csv', 'plan.html', 'map.png');

  await ann.add('Pack');
  await ann.card('Pack').click();
  await ann.named('button', 'Pack', ann.details).waitFor();
  await ann.named('link', 'Next').press('Enter');
  await annsTask.hasPeople('Bob');
  await ann.hasFocusOn(ann.named('link', 'Next'));
});

test('subtasks edited without a connection and those of a colleague all stay, and so does what was being typed', async () => {
  const { ann, bob, trip, annsTask, bobsTask, finger } = await openFlights();
  const bothHave = (...texts: string[]) => Promise.all([annsTask, bobsTask].map(task => task.hasSubtasks(...texts)));

  // Both add their first subtasks before they see the other's.
  await ann.isReadyForOffline(trip);
  await ann.goOffline();
  await annsTask.addSubtasks('Seats', 'Bags');
  await bobsTask.addSubtasks('Taxi', 'Visa');
  await bob.hasSaved();
  await ann.dropFiles(annsTask.newSubtask, 'ticket.txt');
  await ann.sees(/ticket\.txt: .*offline/);
  await ann.goOnline();
  await bothHave('Taxi', 'Visa', 'Seats', 'Bags');

  await ann.goOffline();
  await ann.named('checkbox', 'Taxi').click();
  await annsTask.writeOn('Seats', ' together\n');
  await annsTask.newSubtask.fill('Insur');
  await annsTask.writeOn('Bags', ' weighed');
  await ann.reload();
  await annsTask.hasSubtasks('✓Taxi', 'Visa', 'Seats together', 'Bags weighed');
  await annsTask.newSubtask.press('End');
  await ann.page.keyboard.type('ance\n');
  await finger.swipeLeft(bobsTask.subtask('Visa'));
  await finger.tap(bob.named('button', 'Delete Visa'));
  await finger.tap(bob.named('checkbox', 'Seats'));
  await bobsTask.addSubtasks('Snacks');
  await bob.hasSaved();
  await ann.goOnline();
  await bothHave('✓Taxi', '✓Seats together', 'Bags weighed', 'Snacks', 'Insurance');
});

test("what is being typed outlasts a colleague's new title, and Android's back gesture", async () => {
  const { ann, bob, finger } = await openFlights();
  async function bobRenames(title: string, newTitle: string) {
    await bob.named('button', title, bob.details).tap();
    await bob.named('textbox', 'Title').fill(newTitle);
    await bob.keys('Enter');
  }

  await ann.named('button', 'Flights', ann.details).click();
  await ann.page.keyboard.type(' out');
  await bobRenames('Flights', 'Trains');
  await ann.hasTasks('Trains', 'Hotel');
  await ann.keys('Enter');
  await ann.hasTasks('Trains / Flights out', 'Hotel');

  await ann.card('Hotel').click({ button: 'right' });
  await ann.named('textbox', 'Title').fill('Hostel');
  await bob.page.goBack();
  await bob.card('Hotel').tap();
  await bobRenames('Hotel', 'Tent');
  await ann.named('checkbox', 'Tent').waitFor();
  await ann.keys('Enter');
  await ann.hasTasks('Trains / Flights out', 'Tent / Hostel');

  await bob.context.addInitScript(hideEscapeOnRequest);
  await bob.reload();
  await bob.writeNotes('Two nights');
  await richTextOf(bob).enlarge();
  await finger.goBack();
  await richTextOf(bob).dialog.waitFor({ state: 'detached' });
  await ann.card('Tent / Hostel').click();
  await ann.details.getByText('Two nights').waitFor();
});

test('a text that one person types in several windows is kept once, also when one of them dies', async () => {
  const { server, open } = await startApp();
  const ann = await open({ as: await server.register('Ann') });
  await ann.add('Party');
  await ann.card('Party').click();
  await ann.writeNotes('');
  await ann.hasSaved();
  const second = screenOf(await ann.openWindow(ann.page.url()));
  await second.writeNotes('Bread');
  await second.keys('Control+Enter');
  await expect.poll(() => ann.field('Notes').inputValue()).toBe('Bread');
  await ann.page.keyboard.type(', wine');
  await ann.keys('Control+Enter');
  await second.details.getByText('Bread, wine', { exact: true }).waitFor();

  await ann.card('Party').click({ button: 'right' });
  await ann.named('textbox', 'Title').fill('Party on Friday');
  const third = screenOf(await ann.openWindow());
  await third.card('Party').waitFor();
  await ann.named('textbox', 'Title').fill('Party on Sunday');
  await ann.keys('Enter');
  await third.hasTasks('Party on Sunday');

  await ann.card('Party on Sunday').click({ button: 'right' });
  await ann.named('textbox', 'Title').fill('Dinner');
  await third.page.reload();
  await third.hasTasks('Party on Sunday');
  await ann.page.close();
  await third.hasTasks('Dinner');

  // A page that the browser keeps for its Back button still lives, but nobody types in it.
  await second.card('Dinner').click({ button: 'right' });
  await second.named('textbox', 'Title').fill('Lunch');
  await second.page.evaluate(() => void dispatchEvent(new PageTransitionEvent('pagehide', { persisted: true })));
  await third.page.reload();
  await third.hasTasks('Lunch');
});
