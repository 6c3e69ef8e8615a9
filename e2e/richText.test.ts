import { expect, test } from 'vitest';
import { valueKey, valueOf } from '@/shared/records/entry';
import { addTasks } from './testing/addTasks';
import { onServer } from './testing/onServer';
import { richTextOf } from './testing/richTextOf';
import { screenOf } from './testing/screenOf';
import { startApp } from './testing/startApp';

test('a note with a table, a picture and a card is written in both apps, and opening it changes nothing', async () => {
  const { server, open } = await startApp();
  const account = await server.register('Ann');
  const trip = await account.createList('Trip');
  addTasks(server, trip.id, ['Plan', 'Pack <b>']);
  const fields = await account.call('GET lists/:listAllId/elements', { params: { listAllId: trip.id } });
  const field = fields.find(({ name }) => name === 'Notes')!;
  const plan = async () => (await onServer(account).entriesOf(trip)).find(entry => entry.displayString === 'Plan')!;
  const stored = async () => valueOf(await plan(), field, 'text');
  const path = `/i/${trip.shortId}/${(await plan()).shortId}`;

  async function showsAll({ shown }: ReturnType<typeof richTextOf>) {
    await shown.getByRole('columnheader', { name: 'Column 2' }).waitFor();
    await shown.locator('.voxnik-badge', { hasText: 'Pack <b>' }).waitFor();
    await expect.poll(() => shown.locator('p > img').evaluate((img: HTMLImageElement) => img.naturalWidth)).toBe(40);
  }

  // In the to-do app a plain note moves to the large editor, and there becomes Markdown.
  const ann = await open({ as: account, path });
  const todo = richTextOf(ann);
  await ann.dropFiles(todo.notes, 'map.png');
  await ann.sees('map.png');
  await ann.writeNotes('Route {{x}}');
  await todo.enlarge();
  await todo.chooseType('Markdown');
  await ann.press('Draw table');
  await todo.insertFromApp('Files');
  await ann.dialog.getByText('map.png').click();
  await todo.isWriting();
  await ann.keys('Enter', 'Enter');
  await todo.insertFromApp('Tasks');
  await ann.dialog.locator('input').last().fill('Pack');
  await ann.dialog.locator('.voxnik-badge', { hasText: 'Pack' }).click();
  await todo.isWriting();
  await ann.page.keyboard.type(' End');
  expect(await stored()).toBeFalsy();

  // The page dies with the editor open.
  await ann.reload();
  await showsAll(todo);
  await expect.poll(stored).toMatch(/^Route {{x}}\n\n\| Column 1.*\/api\/v1\/files\/.*voxnik-inline.* End$/s);

  // The general app shows the same, and turns it into HTML.
  await ann.context.addInitScript(
    token => location.hostname === 'base.localhost' && localStorage.setItem('jwt', token),
    account.token,
  );
  const desk = screenOf(await ann.openWindow(ann.url.replace('127.0.0.1', 'base.localhost') + path));
  await desk.answer('Install');
  await desk.press('Connect');
  const general = richTextOf(desk);
  await showsAll(general);
  await general.enlarge();
  await general.chooseType('HTML');
  await desk.answer('Switch');
  await desk.press('Underline');
  await desk.page.keyboard.type('now');
  await desk.press('Align center');
  await desk.press('Embed external link');
  await desk.send({ 'Link address': 'example.org/film' });
  await general.isWriting();
  await general.save();
  await showsAll(general);
  await general.shown.getByRole('link', { name: 'This address cannot be embedded.' }).waitFor();
  await expect.poll(stored).toMatch(/<table>.*text-align: center.*Pack.* End<u>now.*example.org\/film/s);

  // Markup that the sanitiser would change is neither run nor saved by looking at it, in either editor.
  for (const textType of ['html', 'markdown']) {
    const text = `${await stored()}<img src="/x" onerror="boom()"><p class="a">${textType}</p><script>boom()</script>`;
    const body = { [valueKey(field, 'text')]: text, [valueKey(field, 'textType')]: textType };
    const params = { listAllId: trip.id, entryAllId: (await plan()).uuid };
    await account.call('PUT lists/:listAllId/entries/:entryAllId', { params, body });
    for (const [device, app] of [
      [ann, todo],
      [desk, general],
    ] as const) {
      await app.shown.getByText(textType, { exact: true }).waitFor();
      await app.shown.getByText('Route').click();
      await app.isWriting();
      await device.keys('ControlOrMeta+Enter');
      await app.enlarge();
      await app.save();
      await showsAll(app);
      await expect.poll(() => device.page.evaluate(() => voxnik.isQueueEmpty())).toBe(true);
    }
    expect(await stored()).toBe(text);
  }

  // The second wall: markup that came past the sanitiser would run no script.
  const violated = await desk.page.evaluate(() => {
    document.body.insertAdjacentHTML('beforeend', '<img src="data:," onerror="boom()">');
    return new Promise(resolve =>
      addEventListener('securitypolicyviolation', event => resolve(event.effectiveDirective)),
    );
  });
  expect(violated).toBe('script-src-attr');

  // Another site's snippet runs its script, in a frame that cannot reach the page.
  const html = '<script>try { parent.localStorage } catch { document.body.append("Locked out") }</script>';
  await ann.page.evaluate(html => void (voxnik.getExternalOembedSnippet = async () => ({ html })), html);
  await todo.shown.getByText('Route').click();
  await todo.isWriting();
  await ann.keys('Escape');
  await todo.shown.frameLocator('iframe').getByText('Locked out').waitFor();

  await todo.shown.locator('.voxnik-badge').getByText('Pack <b>').click();
  await ann.address().toMatch(/^\/i\/.*pack/i);
});
