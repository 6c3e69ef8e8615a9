import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { addSampleData } from '../server/sample/addSampleData';
import { startApp } from './testing/startApp';

const axeSource = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');

/** What the rules of accessibility call serious or worse, on the page as it is now. */
async function faultsOf(page: Page) {
  await page.evaluate(axeSource);
  return page.evaluate(async () => {
    // Counts, initials and days of the month stand inside buttons that are named after what they do.
    const rules = { 'label-content-name-mismatch': { enabled: false } };
    const { violations } = await (globalThis as unknown as { axe: typeof import('axe-core') }).axe.run({ rules });
    return violations
      .filter(({ impact }) => impact === 'serious' || impact === 'critical')
      .flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`));
  });
}

/** An address or the name of a list, and what is read there. */
const screens: Record<'todos' | 'base', [place: string, text: string][]> = {
  todos: [
    ['/', 'Recipes to try'],
    ['/agenda', 'Fix the dripping tap'],
    ['/calendar', 'Wed'],
    ['/profile', 'Integrations'],
    ['Groceries', 'Sourdough bread'],
  ],
  base: [
    ['/', 'Recipes to try'],
    ['/calendar', 'Wireframes'],
    ['/templates', 'Travel'],
    ['Relaunch', 'Interview three clients'],
    ['Website plan', 'Icon set'],
    ['Handbook', 'Who does what'],
    ['Party ideas', 'Invitations'],
    ['Work packages', 'Research'],
  ],
};

test.each([
  ['todos', 'phone', 'light'],
  ['todos', 'desktop', 'dark'],
  ['base', 'phone', 'dark'],
  ['base', 'desktop', 'light'],
] as const)('the main screens can be read and used by everybody: %s, %s, %s', async (app, kind, colorScheme) => {
  const { server, open } = await startApp();
  const [anna] = await addSampleData(server.context);
  const site = app === 'base' ? app : undefined;
  const as = await server.signIn(anna!.address, anna!.password, site);
  const { page, sees } = await open({ as, site, kind, colorScheme, bypassCSP: true });
  const lists = await page.evaluate(() => voxnik.getWorkspacesWithListsForMe());
  const faults: Record<string, string[]> = {};
  for (const [place, text] of screens[app]) {
    const list = lists.flatMap(folder => folder.lists).find(({ name }) => name === place);
    await page.goto(list ? `/c/${list.shortId}` : place);
    await sees(text);
    const found = await faultsOf(page);
    if (found.length) faults[place] = found;
  }
  expect(faults).toEqual({});
});
