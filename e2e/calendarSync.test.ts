import { expect, test } from 'vitest';
import { calendarStandIn } from '../server/calendarSync/testing/calendarStandIn';
import { elementCategoryIds } from '../src/shared/constants/elementCategoryIds';
import { valueKey } from '../src/shared/records/entry';
import { startApp } from './testing/startApp';

test('a list is connected with a calendar, moves its events, and lets it go again', async () => {
  const service = await calendarStandIn();
  // 36 hours ahead, so the event is in the future at whatever hour the test runs.
  const tomorrow = new Date(Date.now() + 36 * 3_600_000).toISOString();
  service.put('trip', { summary: 'Trip', start: { dateTime: tomorrow }, end: { dateTime: tomorrow } });
  const { server, open } = await startApp({
    serviceWorkers: 'block',
    googleCalendar: { clientId: 'us', secret: 'hush', url: service.url },
  });
  const account = await server.register('Anna', { appType: 'base' });
  const list = await account.createList('Plans');
  const ann = await open({ as: account, site: 'base' });
  const { named, press, answer, page } = ann;
  const choose = (row: RegExp, option: string) => press(row).then(() => named('option', option).click());

  await named('link', 'Plans').click();
  await press('Plans');
  await press('Manage Add-Ons');
  for (const addon of ['iCalendar Subscription', 'Calendar Synchronization']) {
    await press(`Add: ${addon}`);
    const dialog = named('dialog', addon);
    // Counting does not wait, so the hint has to be there first; otherwise a count of zero could
    // just mean that the dialog was still empty.
    await dialog.getByText('You need a date field').waitFor();
    expect(await dialog.getByRole('button', { name: /^(Enable|Next)$/, disabled: false }).count()).toBe(0);
    await press('Cancel');
  }
  const [date] = await account.call('POST lists/:listAllId/elements', {
    params: { listAllId: list.id },
    body: [{ elementcategory: elementCategoryIds.Date, name: 'When' }],
  });

  await press('Add: Calendar Synchronization');
  // The wait is set up before the press, because a popup that opens at once would otherwise be
  // missed.
  const popup = page.waitForEvent('popup');
  await press('Next');
  await popup;
  await page.getByText('Connected to profile cleo@example.com').waitFor();
  await choose(/^Synchronized calendar/, 'Work');
  await press('Next');
  await press('Connect');
  await named('button', 'Add: Calendar Synchronization').waitFor({ state: 'detached' });
  await expect.poll(() => page.getByText('Trip', { exact: true }).count()).toBeGreaterThan(0);

  const [entry] = await account.call('POST lists/:listAllId/entries/filter', {
    params: { listAllId: list.id },
    body: {},
  });
  await account.call('PUT lists/:listAllId/entries/:entryAllId', {
    params: { listAllId: list.id, entryAllId: entry!.id },
    body: { [valueKey(date!, 'hasTime')]: true, [valueKey(date!, 'date')]: '2031-01-01T10:00:00.000Z' },
  });
  // The change travels to the service after the request has been answered, hence the poll.
  await expect.poll(() => service.events.get('trip')!.start!.dateTime).toBe('2031-01-01T10:00:00.000Z');

  await press(/^Calendar Synchronization/);
  await page.getByText('Title, When').waitFor();
  await press('Remove Add-On');
  await answer('Remove');
  await named('button', 'Add: Calendar Synchronization').waitFor();
  // Removing the add-on ends the connection but leaves the event at the service: it is still
  // confirmed, not cancelled.
  expect(service.events.get('trip')!.status).toBe('confirmed');
});
