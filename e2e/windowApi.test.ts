import { expect, test } from 'vitest';
import { startApp } from './testing/startApp';

test('an outside script reads the user, steers and holds the router, uses the helpers and signs out', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const ann = await server.register('Ann');
  const { page } = await open({ as: ann, kind: 'phone' });
  const path = () => new URL(page.url()).pathname;
  const inboxPath = `/c/${ann.inbox.shortId}`;

  expect(await page.evaluate(() => voxnikApi.auth.getCurrentUser()?.fullname)).toContain('Ann');
  expect(await page.evaluate(() => voxnikApi.store.getSharedLists())).toEqual([]);
  expect(await page.evaluate(() => voxnikApi.store.checkConnection())).toBe(true);
  // The helpers come unasked, so that no script has to wait for them.
  await page.waitForFunction(() => performance.getEntriesByType('resource').some(({ name }) => /helpers-/.test(name)));
  await expect.poll(() => page.evaluate(() => 'hexToRgba' in voxnikApi.utils)).toBe(true);
  expect(await page.evaluate(async () => (await voxnikApi.utils).getListEntryNameForList({ amount: 2 }))).toBe('Tasks');

  await page.evaluate(url => voxnikApi.router.openUrl(url), `https://elsewhere.example${inboxPath}?hide=all#top`);
  await page.locator('body:not(.voxnik-is-on-homescreen)').waitFor({ state: 'attached' });
  await expect.poll(path).toContain(inboxPath);
  expect(page.url()).not.toMatch(/elsewhere|hide|#top/);

  const heard = await page.evaluate(async () => {
    const { onStateChangeStart, openHomescreen } = voxnikApi.router;
    const heard: string[] = [];
    const release = onStateChangeStart({ callback() {}, preventStateChange: true });
    onStateChangeStart({ callback: () => JSON.parse('a script that fails') });
    onStateChangeStart({
      callback: (event, to, _, from) => heard.push(`${from.name} to ${to.name}: ${event.defaultPrevented}`),
    });
    await openHomescreen().catch(() => heard.push(`stayed at ${location.pathname.slice(0, 3)}`));
    release();
    await openHomescreen();
    return heard;
  });
  expect(heard).toEqual(['list to index: true', 'stayed at /c/', 'list to index: false']);
  await expect(page.evaluate(() => voxnikApi.router.onStateChangeStart({} as never))).rejects.toThrow('callback');

  await page.evaluate(shortId => voxnikApi.router.openList({ shortId }), ann.inbox.shortId);
  expect(path()).toContain(inboxPath);

  await page.evaluate(() => void voxnikApi.auth.logout());
  await expect.poll(path).toBe('/login');
  await expect.poll(() => page.evaluate(() => voxnikApi.auth.requestCurrentUser()).catch(String)).toBeNull();
});
