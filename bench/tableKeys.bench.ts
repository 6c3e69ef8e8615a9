import { range } from 'es-toolkit';
import type { CDPSession } from 'playwright-core';
import { test } from 'vitest';
import { viewTypes } from '@/shared/constants/viewTypes';
import { addTasks } from '../e2e/testing/addTasks';
import { startApp } from '../e2e/testing/startApp';
import { holdAgainst, median } from './measure';

const ROUNDS = 7;
const PRESSES = 40;

async function openTable(count: number) {
  const { server, open } = await startApp();
  const account = await server.register('Ann', { appType: 'base' });
  const list = await account.createList('Long');
  addTasks(
    server,
    list.id,
    range(count).map(number => `Task ${number}`),
  );
  const view = await account.call('POST users/me/lists/:listAllId/views', {
    params: { listAllId: list.id },
    body: { name: 'Table', type: viewTypes.TABLE },
  });
  const { page, context } = await open({ site: 'base', as: account, path: `/c/${list.shortId}?v=${view.shortId}` });
  const first = page.locator('[list-entry-uuid] [list-element-uuid]').first();
  await first.click();
  await page.keyboard.press('Escape');
  // Every row is loaded, as after a long day in the table.
  await page.keyboard.press('ControlOrMeta+Shift+ArrowDown');
  await page.getByText(`${count} selected`).waitFor();
  const session = await context.newCDPSession(page);
  await session.send('Performance.enable');
  return { page, session };
}

/** Milliseconds in which the page's main thread was at work. */
async function timeAtWork(session: CDPSession): Promise<number> {
  const { metrics } = await session.send('Performance.getMetrics');
  return metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000;
}

test('a cursor key takes as long among 10,000 entries as among 500', async () => {
  const tables = { long: await openTable(10_000), short: await openTable(500) };
  for (const key of ['ArrowDown', 'ArrowRight', 'Shift+ArrowUp']) {
    const samples = { long: [] as number[], short: [] as number[] };
    // They take turns, so that a busy moment of the machine hits both alike.
    for (let round = -1; round < ROUNDS; round++)
      for (const name of ['long', 'short'] as const) {
        const { page, session } = tables[name];
        await page.bringToFront();
        await page.keyboard.press('ControlOrMeta+ArrowUp');
        const before = await timeAtWork(session);
        for (let press = 0; press < PRESSES; press++) await page.keyboard.press(key);
        if (round >= 0) samples[name].push(((await timeAtWork(session)) - before) / PRESSES);
      }
    holdAgainst(`${key} in a table, 10,000 entries against 500`, {
      value: median(samples.long),
      floor: median(samples.short),
      atMost: 2,
    });
  }
});
