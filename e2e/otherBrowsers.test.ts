import { expect, onTestFinished, test } from 'vitest';
import { startTestServer } from '../server/testing/startTestServer';
import { onServer } from './testing/onServer';
import { openGate } from './testing/openGate';
import { isInstalled, openOtherBrowser, type OtherBrowser } from './testing/otherBrowser';
import { builtPage } from './testing/startApp';

const account = { Email: 'ann@example.com', Name: 'Ann Berg', Password: 'abcdefg1' };

test.for<OtherBrowser>(['Firefox', 'WebKit'])(
  'in %s, too, a newcomer writes a list, goes on without a connection, and loses nothing',
  async (browser, { skip }) => {
    if (!isInstalled(browser)) {
      console.warn(`${browser} is not installed, so its story was left out.`);
      skip();
    }
    const server = await startTestServer({ pageDir: builtPage });
    onTestFinished(() => server.stop());
    const gate = await openGate(Number(new URL(await server.listen()).port));
    onTestFinished(gate.close);
    const { goTo, keys, press, reload, run, sees, send, type } = await openOtherBrowser(browser);

    async function setOnline(isOnline: boolean) {
      gate.setOpen(isOnline);
      await expect.poll(() => run(() => voxnik.checkConnection())).toBe(isOnline);
    }

    await goTo(gate.url);
    await send(account);
    await press("Let's go!");
    await press('Create List');
    await send({ Name: 'Market' });

    // Pasted lines stay lines.
    await press('Add Task...');
    await type('Milk');
    await keys('Shift', 'Enter');
    await type('Bread');
    for (const key of ['a', 'x', 'v']) await keys('Control', key);
    await press('Create 2 Tasks');

    await press('Milk');
    await press('Due Date');
    await send({ 'Start date...': '3/25/2040' });
    await sees('03/25/2040');
    await press('Add comment...');
    await type('Two');
    await keys('Shift', 'Enter');
    for (const key of ['a', 'x', 'v']) await keys('Control', key);
    await type('bottles');
    await press('Send');

    const ann = await server.signIn(account.Email, account.Password);
    const market = ann.folder.lists.find(({ name }) => name === 'Market')!;
    await run(() => navigator.serviceWorker.ready.then(() => {}));
    await expect.poll(() => run(listId => voxnik.isListAvailableOffline({ listId }), market.id)).toBe(true);
    await setOnline(false);
    await press('Add Task...');
    await type('Eggs\n');
    await sees('Eggs');
    await reload();
    await sees('Eggs');

    await setOnline(true);
    await onServer(ann).hasTasks(market, 'Eggs', 'Milk', 'Bread');
    await reload();
    await press('Milk');
    await sees('03/25/2040');
    await sees('Two\nbottles');
  },
);
