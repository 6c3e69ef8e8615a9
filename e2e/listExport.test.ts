/*
 * Drives two journeys through a browser against a test server: the export of a filtered list as
 * CSV and PDF, and a webhook from its creation to its deletion. Both start from openSample, which
 * registers two accounts, writes a sample list and returns once a known card is on the page.
 * Preparation goes through API calls, the behaviour in question through buttons. Results are read
 * from downloaded files, from the webhook's receiver or from the API. Within a test the steps
 * share one page, so a dialog or filter left by one step is the starting point of the next.
 */
import { readFile } from 'node:fs/promises';
import { expect, test } from 'vitest';
import { viewTypes } from '@/shared/constants/viewTypes';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import { useReceiver } from '../server/webhooks/testing/useReceiver';
import { filtersOf } from './testing/filtersOf';
import { startApp } from './testing/startApp';
import { textOfPdf } from './testing/textOfPdf';

async function openSample() {
  const { server, open } = await startApp({ serviceWorkers: 'block', allowedPrivateHosts: ['127.0.0.1'] });
  const register = (name: string) => server.register(name, { appType: 'base' });
  // The awaits in the array run in order, so Ann is registered before Bo. The sample needs the ids
  // of both.
  const [account, colleague] = [await register('Ann'), await register('Bo')];
  const sample = addGeneralSample(server.context, account.id, [colleague.id]);
  const ann = await open({ as: account, site: 'base', path: `/c/${sample.list.shortId}` });
  await ann.card('Go live').waitFor();
  return { ...sample, server, account, colleague, ann };
}

test("exactly the filtered items are exported as CSV and PDF, with a table view's columns", async () => {
  const { list, fields, account, ann } = await openSample();
  const { Hours, ...others } = fields;
  // Maps the uuid of the fields other than Hours to a hidden state. With elementOrder naming
  // Hours, the header expected below is "Hours;Title": the column from the view first, the title
  // after it.
  const hidden = Object.fromEntries(Object.values(others).map(({ uuid }) => [uuid, { isHidden: true }]));
  await account.call('POST users/me/lists/:listAllId/views', {
    params: { listAllId: list.id },
    body: { name: 'Effort', type: viewTypes.TABLE, settings: { ...hidden, elementOrder: [Hours.uuid] } },
  });
  const filters = filtersOf(ann);
  await filters.button.click();
  // A part of the title is enough to match: both old-something tasks contain "the old", while "Go
  // live" drops out and so tells filtered from unfiltered exports.
  await ann.named('textbox', 'Title').fill('the old');
  await ann.hasTasks('Move the old blog posts', 'Redirect the old addresses');
  await filters.button.click();
  await ann.hasNoDialog();

  async function download() {
    await ann.press('Generate');
    // The wait for the download begins before the press, because a download that starts at once
    // would be missed by a later wait.
    const [file] = await Promise.all([ann.page.waitForEvent('download'), ann.press('Download file')]);
    return { name: file.suggestedFilename(), bytes: await readFile(await file.path()) };
  }

  await ann.press('Relaunch');
  await ann.press('Export as CSV');
  await ann.sees('Effort');
  for (const name of ['Include comments', 'Include checklists']) await ann.named('switch', name).click();
  await ann.press('Delimiter to separate columns');
  await filters.pick('Semicolon');
  // This first export ignores the filter, so "Go live" must be in it, with its hours in front and
  // the chosen semicolon between.
  expect(String((await download()).bytes)).toContain('3.00;Go live');
  await ann.press('Export with current filter');
  const csv = await download();
  expect(csv.name).toBe('Relaunch.csv');
  // Comparing the whole array also rules out further rows. trimEnd drops a final line break, which
  // would add an empty element, but keeps the leading byte order mark, which trim would remove as
  // white space.
  expect(String(csv.bytes).trimEnd().split(/\r?\n/)).toEqual([
    '\uFEFFHours;Title',
    '14.00;Move the old blog posts',
    '6.00;Redirect the old addresses',
  ]);

  await ann.keys('Escape');
  await ann.press('Print');
  await ann.press('Print with current filter');
  const pdf = await download();
  expect(pdf.name).toBe('Relaunch.pdf');
  // The pattern includes "Go live" so that an unfiltered task would show up as an extra match.
  // Sorting makes the check independent of the order of text in the PDF; "Hours" is expected
  // twice, for two tasks.
  expect(
    textOfPdf(pdf.bytes)
      .match(/Move the old blog posts|Redirect the old addresses|Go live|Hours/g)
      ?.sort(),
  ).toEqual(['Hours', 'Hours', 'Move the old blog posts', 'Redirect the old addresses']);
});

test('a webhook reports new items across a restart, until its creator deletes it under Connectors', async () => {
  const { list, server, account, colleague, ann } = await openSample();
  const receiver = await useReceiver();
  const body = { listId: list.id, triggerType: 0, url: `http://${receiver.host}/secret` };
  await account.call('POST webhooks', { body });
  // Same list and address as the first webhook, but another trigger type and provider. The new
  // task is expected to be reported once.
  await colleague.call('POST webhooks', { body: { ...body, triggerType: 4, provider: 'msteams' } });
  // The restart lies between creating the webhook and adding the task, so the report has to come
  // from what was stored.
  await server.restart();
  await ann.add('Celebrate');
  await expect.poll(() => receiver.heard).toEqual(['/secret Celebrate']);

  await ann.press('Relaunch');
  await ann.press('Connectors');
  await ann.press('Microsoft Teams');
  await ann.sees('Created by Bo');
  // Ann learns who created the Teams webhook, but gets neither its address nor a Delete button.
  // The wait for "Created by Bo" comes first, since innerText and count look at the page as it is.
  expect(await ann.dialog.innerText()).not.toContain('/secret');
  expect(await ann.named('button', 'Delete').count()).toBe(0);
  await ann.keys('Escape');
  await ann.press('Other Providers');
  await ann.sees(body.url);
  await ann.press('Delete');
  await ann.answer('Delete');
  await ann.page.getByText(body.url).waitFor({ state: 'detached' });
  // For arrays toMatchObject also compares the length, so exactly one webhook may remain: the one
  // Bo created.
  await expect
    .poll(() => account.call('GET webhooks/list/:listAllId', { params: { listAllId: list.id } }))
    .toMatchObject([{ provider: 'msteams' }]);
});
