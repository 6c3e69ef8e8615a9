import { expect, test } from 'vitest';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import { addSampleGantt } from '../server/sample/addSampleGantt';
import { ganttOf } from './testing/ganttOf';
import { startApp } from './testing/startApp';

test('a plan is scrolled through the years, arranged by rows, and takes in what lies beside it', async () => {
  const { server, open } = await startApp();
  const ann = await server.register('Ann', { appType: 'base' });
  const { folder } = addGeneralSample(server.context, ann.id);
  const { list } = addSampleGantt(server.context, ann.id, folder.id);
  const screen = await open({ as: ann, site: 'base', path: `/c/${list.shortId}` });
  const { page } = screen;
  const plan = ganttOf(screen);
  const title = (name: string) => plan.row(name).getByRole('gridcell').filter({ hasText: name }).first();

  // New entries come to the end, and what is dropped on the chart too. Both begin today.
  await page.locator('.voxnik-gantt-view').getByRole('textbox', { name: 'Add Task' }).click();
  await page.keyboard.type('Order a cake\n');
  await plan.hasNumber('Order a cake', '8.');
  await plan.bar('Order a cake').waitFor();
  await screen.press('Unconnected');
  const card = page.locator('.voxnik-entries-panel .voxnik-badge', { hasText: 'Sell gift cards' });
  await screen.drag(card, page.locator('.voxnik-gantt-view__scroller'));
  await plan.hasNumber('Sell gift cards', '9.');
  await plan.bar('Sell gift cards').waitFor();
  await screen.keys('Escape');

  // A row goes to another place, and sideways into the one above it.
  await screen.drag(title('Order a cake'), title('Sell gift cards'), 0.9);
  await plan.hasNumber('Sell gift cards', '8.');
  await title('Order a cake').hover();
  await page.mouse.down();
  const { x, y } = (await title('Order a cake').boundingBox())!;
  await page.mouse.move(x + 140, y + 20, { steps: 10 });
  await page.mouse.up();
  await plan.hasNumber('Order a cake', '8.1.');
  await plan.row('Sell gift cards').getByRole('button', { name: 'Collapse branch' }).click();
  await plan.row('Order a cake').waitFor({ state: 'detached' });

  // A column goes to another place by its name, and time stands still below it.
  const scroller = page.locator('.voxnik-gantt-view__scroller');
  const headers = page.getByRole('columnheader');
  const scrollLeft = await scroller.evaluate(pane => pane.scrollLeft);
  await screen.drag(headers.filter({ hasText: 'Title' }).locator('button').first(), headers.first());
  await expect.poll(() => headers.nth(1).innerText()).toMatch('Title');
  expect(await scroller.evaluate(pane => pane.scrollLeft)).toBe(scrollLeft);

  // Alt selects further rows, and edits none.
  for (const name of ['Research', 'Design']) await title(name).click({ modifiers: ['Alt'] });
  for (const name of ['Research', 'Design'])
    await expect.poll(() => plan.row(name).getAttribute('aria-selected')).toBe('true');
  expect(await page.locator('.voxnik-collection-cell--edit').count()).toBe(0);

  // A dialog over a cell is called after its field.
  await plan.row('Research').getByRole('gridcell', { name: 'Done', exact: true }).click();
  await screen.named('dialog', 'Status').waitFor();
  await screen.keys('Escape');

  // Without room for columns, the title of a bar that is out of sight stands in the timeline.
  const size = page.viewportSize()!;
  await page.setViewportSize({ width: 310, height: size.height });
  await page.getByRole('button', { name: 'Research' }).getByText('Research').waitFor();
  await page.setViewportSize(size);

  // Time has no end, and today is always one press away.
  const backgroundTop = async () => (await page.locator('.voxnik-gantt-view__background').boundingBox())!.y;
  await scroller.evaluate(pane => pane.scrollTo({ top: 0 }));
  const top = await backgroundTop();
  await scroller.evaluate(pane => pane.scrollTo({ top: 100 }));
  expect(await backgroundTop()).toBe(top);
  const year = new Date().getFullYear();
  await screen.press('Weeks');
  await screen.named('option', 'Months').click();
  const far = page.getByText(`January ${year + 6}`, { exact: true });
  await expect
    .poll(async () => {
      await scroller.evaluate(pane => pane.scrollBy(2000, 0));
      return far.count();
    })
    .toBe(1);
  await screen.press('Today');
  await expect.poll(() => plan.bar('Sell gift cards').isVisible()).toBe(true);
  await screen.hasSaved();
  await screen.reload();
  await screen.named('button', 'Months').waitFor();
  await expect.poll(() => headers.nth(1).innerText()).toMatch('Title');
});
