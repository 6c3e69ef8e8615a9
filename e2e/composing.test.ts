import type { Locator } from 'playwright-core';
import { expect, test } from 'vitest';
import { detailsOf } from './testing/detailsOf';
import { feedOf } from './testing/feedOf';
import { startApp } from './testing/startApp';

test('while a Korean word is composed, Enter ends the word and nothing else', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const ann = await server.register('Ann');
  const trip = await ann.createList('Trip');
  const laptop = await open({ as: ann, path: `/c/${trip.shortId}` });
  const { page, named, details } = laptop;
  const method = await page.context().newCDPSession(page);
  const keyboard = { key: 'Enter', code: 'Enter', windowsVirtualKeyCode: 229 };

  /** As an input method does it: the key is only told about, and the word stays. */
  async function compose(word: string) {
    await method.send('Input.imeSetComposition', {
      text: word,
      selectionStart: word.length,
      selectionEnd: word.length,
    });
    await method.send('Input.dispatchKeyEvent', { type: 'rawKeyDown', ...keyboard });
    await method.send('Input.insertText', { text: word });
    await method.send('Input.dispatchKeyEvent', { type: 'keyUp', ...keyboard });
  }
  const focusedText = () =>
    page.evaluate(() => {
      const field = document.activeElement as HTMLInputElement;
      return field.value ?? field.textContent;
    });
  async function write(field: Locator, word: string) {
    await field.click();
    await laptop.keys('ControlOrMeta+a');
    await compose(word);
    expect(await focusedText()).toBe(word);
    await laptop.keys('Enter');
  }

  await write(laptop.box, '호텔');
  await laptop.hasTasks('호텔');
  await laptop.card('호텔').click({ button: 'right' });
  await write(named('textbox', 'Title'), '숙소');
  await laptop.hasTasks('숙소');
  await laptop.hasMenu();
  await laptop.keys('ControlOrMeta+Shift+Space');
  await write(named('textbox', 'What would you like to do today?'), '식당');
  // The new task's details open by themselves.
  await write(named('textbox', 'Add subtask...', details), '예약');
  await detailsOf(laptop).hasSubtasks('예약');
  const { box, has } = feedOf(laptop);
  await write(box, '좋아요');
  await has('좋아요');
});
