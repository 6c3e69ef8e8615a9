/*
 * Types faster than the app can answer and checks that no keystroke lands in the wrong text. The
 * first test sends raw input over the DevTools protocol without waiting between the keys. The
 * second holds back the server's answers while tasks are renamed and mind map nodes added by
 * keyboard, checks the screen, then lets the answers through and waits until everything is saved.
 */
import { expect, test } from 'vitest';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import { addSampleMindmap } from '../server/sample/addSampleMindmap';
import { addSampleOutline } from '../server/sample/addSampleOutline';
import { addTasks } from './testing/addTasks';
import { mindmapOf } from './testing/mindmapOf';
import { onServer } from './testing/onServer';
import { startApp } from './testing/startApp';

test('what follows an Enter faster than its card comes never joins the text that was sent', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const { page } = await open({ kind: 'desktop', as: await server.register('Ann') });
  const box = page.locator('.voxnik-add-item-control').getByRole('textbox');
  await box.click();
  expect(await page.locator('.voxnik-add-item-control').getByRole('button').count()).toBe(0);

  // Like a scanner, these do not wait for the page to take the one before.
  const input = await page.context().newCDPSession(page);
  // A key event types what its `text` says. For a letter that is the key itself, but Enter has to
  // carry a carriage return.
  const press = (key: string, text = key) => input.send('Input.dispatchKeyEvent', { type: 'keyDown', key, text });
  const enter = () => press('Enter', '\r');
  const insert = (text: string) => input.send('Input.insertText', { text });
  // The commands leave in this order, none waiting for the one before. "one", "two" and "a" are
  // each sent by an Enter, the second Enter after "two" meets an empty box and adds nothing, and
  // "rest" stays unsent. New cards go on top, hence a, two, one.
  await Promise.all([insert('one'), enter(), insert('two'), enter(), enter(), press('a'), enter(), insert('rest')]);

  await expect.poll(() => page.locator('.voxnik-badge').allTextContents()).toEqual(['a', 'two', 'one']);
  expect(await box.textContent()).toBe('rest');
});

test('whoever types without a pause renames one task after the other, and grows a mind map node by node', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const as = await server.register('Ann', { appType: 'base' });
  const { folder } = addGeneralSample(server.context, as.user.id);
  const outline = addSampleOutline(server.context, as.user.id, folder.id);
  const view = addSampleMindmap(server.context, as.user.id, outline);
  const trip = await as.createList('Trip');
  addTasks(server, trip.id, ['Pack', 'Book', 'Pay']);

  const list = await open({ as, site: 'base', path: `/c/${trip.shortId}` });
  await list.hasTasks('Pack', 'Book', 'Pay');
  let letAnswersThrough = list.holdAnswers();
  await list.keys('ArrowDown');
  // Spreading a string gives single key presses. Typing adds to the title, so "Pack" becomes "Pack
  // bags". The last ArrowDown has no task to go to, and the exclamation marks below still reach
  // "Pay taxes".
  for (const words of [' bags', ' hotel', ' taxes']) await list.keys('Enter', ...words, 'Enter', 'ArrowDown');
  // Before the save is answered, the title is opened once more.
  await list.keys('Enter', '!', 'Enter', 'Enter', '!', 'Enter');
  await list.hasTasks('Pack bags', 'Book hotel', 'Pay taxes!!');
  letAnswersThrough();
  await list.hasSaved();
  await onServer(as).hasTasks(trip, 'Pack bags', 'Book hotel', 'Pay taxes!!');

  const map = await open({ as, site: 'base', path: `/c/${outline.list.shortId}?v=${view.shortId}` });
  const { node, isNextSelected } = mindmapOf(map);
  await node('Go live').click({ modifiers: ['Alt'] });
  await isNextSelected('Go live');
  letAnswersThrough = map.holdAnswers();
  await map.keys(
    'Tab',
    ...'Party',
    'Enter',
    'Space',
    ...'Press',
    'Enter',
    'Tab',
    ...'Local',
    'Enter',
    'Space',
    ...'Radio',
    'Enter',
  );
  // The nodes have to show up while the answers are still held.
  for (const title of ['Party', 'Press', 'Local', 'Radio']) await node(title).waitFor();
  letAnswersThrough();
  await map.hasSaved();
});
