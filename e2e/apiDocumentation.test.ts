import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { screenOf } from './testing/screenOf';
import { startApp } from './testing/startApp';

/** Follows every row of the list, and every row and link of each page. What it returns are faults. */
const crawl = (page: Page) =>
  page.evaluate(async () => {
    const faults: string[] = [];
    const seen = new Set<string>();
    const currentPage = () => document.querySelector<HTMLElement>('.voxnik-ui-dialog__page--current')!;
    const rowsIn = (place: Element) => [...place.querySelectorAll<HTMLElement>('button[aria-haspopup=dialog]')];

    async function until(isTrue: () => boolean) {
      const end = Date.now() + 5000;
      while (!isTrue() && Date.now() < end) await new Promise(resolve => setTimeout(resolve));
      return isTrue();
    }

    /** The page that a click brings. */
    async function follow(control: HTMLElement, path: string) {
      const before = currentPage();
      control.click();
      const hasOpened = await until(() => currentPage() && currentPage() !== before);
      if (!hasOpened || !currentPage().innerText.trim()) faults.push(path);
      return hasOpened;
    }

    async function readPage(path: string) {
      const place = currentPage();
      for (const link of place.querySelectorAll('a[href^="/docs/api"]')) {
        const row = document.querySelector(`.voxnik-ui-dialog__master a[href="${link.getAttribute('href')}"]`);
        if (!row) faults.push(`${path} links to ${link.getAttribute('href')}`);
      }
      for (const row of rowsIn(place)) {
        const name = row.innerText;
        // The rest is the same under the same name, and types lead to types without end.
        const isOwn = path.includes('/overview/') || (!path.includes(' > ') && /Request$|^Response 2/.test(name));
        const next = isOwn ? `${path} > ${name}` : name;
        if (seen.has(next)) continue;
        seen.add(next);
        if (!(await follow(row, `${path} > ${name}`))) continue;
        await readPage(`${path} > ${name}`);
        document.querySelector<HTMLElement>('.voxnik-ui-dialog__back-button')!.click();
        await until(() => currentPage() === place);
      }
    }

    const rows = [...document.querySelectorAll<HTMLElement>('.voxnik-ui-dialog__master a')];
    for (const row of rows.toReversed()) if (await follow(row, row.innerText)) await readPage(location.pathname);
    return { count: rows.length, faults };
  });

test('a guest reads the API documentation, where every row and link leads to a page', async () => {
  const { open } = await startApp();
  const reader = await open({ path: '/docs/api', reducedMotion: 'reduce' });
  await reader.address().toBe('/docs/api/overview/introduction');
  await reader.named('heading', 'Welcome!').waitFor();
  const { count, faults } = await crawl(reader.page);
  expect(faults).toEqual([]);
  expect(count).toBeGreaterThan(9 + 45);
}, 120_000);

test('the help leads to the documentation, which is read with the keyboard and stays through Escape', async () => {
  const { server, open } = await startApp();
  const ann = await open({ as: await server.register('Ann') });
  await ann.fromUserMenu('Help');
  const opening = ann.context.waitForEvent('page');
  await ann.press('API Documentation');
  const reader = screenOf(await opening);
  await reader.address().toBe('/docs/api/overview/introduction');

  await reader.page.getByRole('searchbox').fill('errorc');
  await reader.keys('Enter');
  await reader.address().toBe('/docs/api/type/errorcode');
  await reader.sees('Something went wrong, sorry about that.');
  await reader.keys('Escape', 'Escape');
  await reader.page.goBack();
  await reader.named('heading', 'Welcome!').waitFor();
});

test('on a phone the documentation begins with its list, and a page that was left opens again', async () => {
  const { open } = await startApp();
  const reader = await open({ kind: 'phone', path: '/docs/api' });
  const row = reader.named('link', 'Naming Conventions');
  await row.waitFor();
  await reader.address().toBe('/docs/api');
  for (const _ of ['first', 'again']) {
    await row.tap();
    await reader.address().toBe('/docs/api/overview/naming-convention');
    await reader.named('button', 'API Documentation').tap();
    await reader.address().toBe('/docs/api');
  }
  await reader.named('button', 'Done').tap();
  await reader.address().toBe('/register');
});
