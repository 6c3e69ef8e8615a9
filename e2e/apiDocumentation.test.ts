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
    const backButton = () => document.querySelector<HTMLElement>('.voxnik-ui-dialog__back-button')!;

    /** Whether a click brings another page. */
    async function turns(control: HTMLElement) {
      const before = currentPage();
      const end = Date.now() + 30_000;
      control.click();
      while ((!currentPage() || currentPage() === before) && Date.now() < end)
        await new Promise(resolve => setTimeout(resolve));
      return currentPage() && currentPage() !== before;
    }

    async function readAt(control: HTMLElement, path: string) {
      if (!(await turns(control)) || !currentPage().textContent) return void faults.push(path);
      const place = currentPage();
      for (const link of place.querySelectorAll('a[href^="/docs/api"]')) {
        const row = document.querySelector(`.voxnik-ui-dialog__master a[href="${link.getAttribute('href')}"]`);
        if (!row) faults.push(`${path} links to ${link.getAttribute('href')}`);
      }
      for (const row of place.querySelectorAll<HTMLElement>('button[aria-haspopup=dialog]')) {
        const name = row.querySelector('.voxnik-ui-list__row__title')!.textContent;
        // The rest is the same under the same name: a parameter, an error, or the type of a field.
        const isOwn = path.includes('/overview/') || /Request$|^Response 2/.test(name);
        const next = isOwn ? `${path} > ${name}` : name.replace(/^.* \((.*)\)$/, '$1');
        if (seen.has(next)) continue;
        seen.add(next);
        while (currentPage() !== place && (await turns(backButton())));
        await readAt(row, `${path} > ${name}`);
      }
    }

    const rows = [...document.querySelectorAll<HTMLElement>('.voxnik-ui-dialog__master a')];
    for (const row of rows.toReversed()) await readAt(row, row.getAttribute('href')!);
    return { count: rows.length, faults };
  });

test('a guest reads the API documentation, where every row and link leads to a page', async () => {
  const { open } = await startApp({ serviceWorkers: 'block' });
  const reader = await open({ path: '/docs/api', reducedMotion: 'reduce' });
  await reader.address().toBe('/docs/api/overview/introduction');
  await reader.named('heading', 'Welcome!').waitFor();
  const { count, faults } = await crawl(reader.page);
  expect(faults).toEqual([]);
  expect(count).toBeGreaterThan(9 + 45);
});

test('the help leads to the documentation, which is read with the keyboard and stays through Escape', async () => {
  const { server, open } = await startApp({
    serviceWorkers: 'block',
    outsidePages: { supportUrl: 'https://help.example' },
  });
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

  await reader.named('link', 'get authenticated').press('Enter');
  await reader.named('heading', 'Authentication and Authorization').waitFor();
  await reader.keys('Tab', 'Enter');
  await reader.named('heading', 'API Key').waitFor();
});

test('on a phone the documentation begins with its list, and a page that was left opens again', async () => {
  const { open } = await startApp({ serviceWorkers: 'block' });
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
