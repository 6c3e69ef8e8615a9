/*
 * Watches what a page shows while its language is detected, chosen, or cannot be loaded. noteTexts
 * runs inside the page and collects its texts on window, where englishIn later picks out those
 * with common English words; an empty result means that none was seen. The second test cuts the
 * connection or holds back a single file instead and waits for the language to come afterwards by
 * itself.
 */
import type { BrowserContext } from 'playwright-core';
import { beforeAll, expect, test } from 'vitest';
import { decimalFormats } from '@/shared/constants/formats';
import { learnLanguages } from '../server/core/speech';
import { startApp } from './testing/startApp';

beforeAll(learnLanguages);

/** Notes every text that a page shows, however briefly. */
function noteTexts() {
  const texts = new Set<string>();
  Object.assign(window, { textsOfPage: texts });
  // Each change leads to a walk through the whole document, so texts that another change has made
  // visible are noted too.
  new MutationObserver(() => {
    const walker = document.createTreeWalker(document, NodeFilter.SHOW_TEXT);
    while (walker.nextNode()) {
      const { parentElement, nodeValue } = walker.currentNode;
      // Until the style sheet is there, nothing is painted, but what is for paper counts as visible.
      if (parentElement?.checkVisibility() && !parentElement.closest('.voxnik-print-warning')) texts.add(nodeValue!);
    }
  }).observe(document, { childList: true, subtree: true, characterData: true });
}

const englishIn = () =>
  [...(window as unknown as { textsOfPage: Set<string> }).textsOfPage].filter(text =>
    /\b(the|and|your|password|register|add|tasks?|lists?|folder|settings|search|inbox|today|done|share)\b/i.test(text),
  );

test.each(['todos', 'base'] as const)('an Austrian browser speaks German from the first frame on: %s', async app => {
  const { open } = await startApp();
  // An init script runs in each new document before the page's own scripts, so the first frame is
  // covered as well.
  const prepare = (context: BrowserContext) => context.addInitScript(noteTexts);
  const site = app === 'base' ? app : undefined;
  const jan = await open({ locale: 'de-AT', site, keepsWorker: true, prepare });
  await jan.sees('Kostenloses Voxnik Konto erstellen');
  expect(await jan.page.evaluate(englishIn)).toEqual([]);

  // A mark on window does not survive a reload, so finding it later proves that the language
  // changed within the page.
  await jan.page.evaluate(() => Object.assign(window, { isSamePage: true }));
  for (const [language, heading] of [
    ['English', 'Create free account'],
    ['Deutsch', 'Kostenloses Voxnik Konto erstellen'],
  ] as const) {
    await jan.page.locator('.voxnik-language-picker__toggle').click();
    await jan.named('option', language).click();
    await jan.sees(heading);
  }
  expect(await jan.page.evaluate(() => 'isSamePage' in window)).toBe(true);

  // The reload also starts a new set of texts; the English chosen above would otherwise spoil the
  // check at the end.
  await jan.reload();
  await jan.send({ 'E-Mail': 'jan@example.com', Name: 'Jan', Passwort: 'abcdefg1' });
  if (app === 'todos') await jan.named('button', 'Los geht’s!').click();
  await jan.named('button', 'Mitteilungen').waitFor();
  await jan.hasSaved();
  await jan.goOffline();
  await jan.reload();
  await jan.named('button', 'Mitteilungen').waitFor();
  expect(await jan.page.evaluate(englishIn)).toEqual([]);
});

test('a language whose files cannot be had comes as soon as they can', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  const ann = await open({ as: account, path: '/profile' });
  const choose = async (row: string, language: string) => {
    await ann.press(row);
    await ann.named('option', language).click();
  };
  await ann.goOffline();
  for (const _ of ['first', 'again']) {
    await choose('Language', 'Deutsch');
    await ann.press(/^An error occurred when switching languages/);
  }
  // Nothing is chosen again from here on: German has to come from the choice that failed.
  await ann.goOnline();
  await ann.named('button', 'Sprache').waitFor();

  // Somebody who has chosen no language yet is not given English for good.
  const jan = await server.register('Jan');
  let isCutOff = true;
  const later = await open({
    as: jan,
    locale: 'de-AT',
    serviceWorkers: 'block',
    // The variable is read at each request, so the file can be released without a new page.
    // Requests handled by a service worker would not pass here, hence the block.
    prepare: context => context.route('**/de-laterTexts*', route => (isCutOff ? route.abort() : route.continue())),
  });
  await later.sees('Nothing to do here yet');
  expect(await later.dialog.count()).toBe(0);
  await later.hasSaved();
  await later.goOffline();
  isCutOff = false;
  await later.goOnline();
  await later.sees('Noch nichts zu tun');
  const settings = async () => (await jan.call('GET auth/currentuser'))?.settings;
  await expect.poll(settings).toMatchObject({ language: 'de', decimalFormat: decimalFormats.DECIMAL_COMMA });
});
