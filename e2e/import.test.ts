/*
 * Takes a CSV file and a Wunderlist export through the import dialogs of a running app and looks
 * for the tasks in the list that results. Both tests hand over their files from memory through
 * chooseFile, so the content stands next to what is expected of it. The CSV test compares the
 * preview before it imports; the Wunderlist test sends a refused file first.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { startApp } from './testing/startApp';

/** Chooses a file where a click on the button asks for one. */
async function chooseFile(page: Page, click: Promise<unknown>, name: string, text: string) {
  // The caller's click is already under way, but no event can come in before the first await, so
  // the listener is there in time. Awaiting the click first could miss the chooser.
  const chooser = page.waitForEvent('filechooser');
  await click;
  await (await chooser).setFiles({ name, mimeType: '', buffer: Buffer.from(text) });
}

test('a CSV file becomes a list with the columns that its preview shows', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann', { appType: 'base' });
  const ann = await open({ as: account, site: 'base' });
  const { named, page, press, dialog } = ann;
  await press('Create List');
  await press(/^Import/);
  await press('CSV');
  await chooseFile(
    page,
    press('Choose a .csv file'),
    'Fleet.csv',
    'Ship;Fuel;Launch\nOne;1,5;31.12.2030\nTwo;2;01.01.2031',
  );

  const cells = () => dialog.locator('th, td').allTextContents();
  await expect
    .poll(cells)
    .toEqual(['Ship', 'Fuel', 'Launch', 'One', '1.50', '12/31/2030', 'Two', '2.00', '01/01/2031']);
  await ann.sees('Semicolon');
  await press(/^Delimiter to separate columns/);
  await named('option', 'Comma (,)').click();
  // The header row has no comma, so with that delimiter it stays one single cell.
  await expect.poll(cells).toContain('Ship;Fuel;Launch');
  await press(/^Delimiter to separate columns/);
  await named('option', 'Automatic').click();
  await expect.poll(cells).toContain('Launch');
  await press('Import CSV');
  await ann.hasNoDialog();

  await press('Navigation');
  await ann.openList('Fleet');
  await ann.hasTasks('One', 'Two');
});

test('the chosen lists of a Wunderlist export come with their folders, without what is done', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const ann = await open({ as: await server.register('Ann') });
  const { page, press, named } = ann;
  const list = (id: number, title: string, tasks: object[]) => ({
    id,
    title,
    folder: { title: 'Home', directoryPath: 'home' },
    tasks,
  });
  const exported = [
    list(1, 'Garden', [
      { title: 'Plant a tree', completed: false },
      { title: 'Buy a spade', completed: true },
      { title: 'Nobody knows' },
    ]),
    list(2, 'Kitchen', [{ title: 'Paint the wall', completed: false }]),
  ];
  await press('Import from other apps');
  await ann.choose('Wunderlist Import');
  // An object is valid JSON but no array of lists; the refusal has to leave the button there for
  // the next choice.
  await chooseFile(page, press(/^Click here to select/), 'Tasks.json', '{}');
  await ann.sees('Invalid data, must be an array of wunderlist lists.');
  await chooseFile(page, press(/^Click here to select/), 'Tasks.json', JSON.stringify(exported));
  await press('Garden');
  await press('Import');
  await ann.hasNoDialog();
  await named('button', 'Home', ann.panel).waitFor();
  await ann.openList('Garden');
  await ann.hasTasks('Plant a tree');
  // count() looks once without waiting, so it has to come after Garden has been opened.
  expect(await ann.listRow('Kitchen').count()).toBe(0);
});
