import { expect, test } from 'vitest';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import { valueKey } from '@/shared/records/entry';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import { addSampleWiki } from '../server/sample/addSampleWiki';
import { onServer } from './testing/onServer';
import { startApp } from './testing/startApp';
import { wikiOf } from './testing/wikiOf';

test('two people write a wiki, find its pages, and lose no text on any way out', async () => {
  const { server, open } = await startApp();
  const accounts = {
    ann: await server.register('Ann', { appType: 'base' }),
    bob: await server.register('Bob', { appType: 'base' }),
  };
  const general = addGeneralSample(server.context, accounts.ann.id, [accounts.bob.id]);
  const { list } = addSampleWiki(server.context, accounts.ann.id, general);
  const at = { site: 'base', path: `/c/${list.shortId}` } as const;
  const [ann, bob] = await Promise.all([open({ as: accounts.ann, ...at }), open({ as: accounts.bob, ...at })]);
  const [anns, bobs] = [wikiOf(ann), wikiOf(bob)];

  // By search, which narrows the table of contents too, and by group.
  await anns.search.fill('week');
  await anns.offers('[Launch], The first week');
  await ann.sees('1 of 3 Groups shown');
  await anns.search.fill('nowhere');
  await ann.sees('No results');
  await anns.search.fill('');
  await anns.go('Plan for launch day');
  await anns.isOn('Plan for launch day');
  await anns.reads('Save a full copy of the old site');
  await ann.page.locator('.voxnik-wiki-view__text .voxnik-badge').getByText('Test with a screen reader').waitFor();

  // Esc and another page both ask. Staying keeps the text, saving goes on.
  await anns.go('The first week');
  await anns.isOn('The first week');
  await anns.write(' Then rest.');
  await ann.keys('Escape');
  await ann.answer('Cancel');
  await anns.editor.getByText('Then rest.').waitFor();
  await anns.go('Old addresses');
  await ann.answer('Save');
  await anns.isOn('Old addresses');
  await bobs.go('The first week');
  await bobs.reads('Then rest.');

  // Two people write the same page at once, and one of their windows dies.
  await bobs.write(' Bob was here.');
  await anns.go('The first week');
  await anns.isOn('The first week');
  await anns.write(' So was Ann.');
  await ann.keys('ControlOrMeta+Enter');
  await anns.reads('So was Ann.');
  await bob.reload();
  await bobs.reads('So was Ann.');
  await bobs.reads('Bob was here.');
  await anns.reads('Bob was here.');

  // A page that is archived under the writer's hands stays open.
  await bobs.write(' One more thing.');
  await ann.press('Show details');
  await ann.fromDetailsMenu('Archive Task');
  await ann.keys('Escape');
  await bob.sees('This page was archived or moved');
  await bobs.editor.getByText('One more thing.').waitFor();
  await bob.press('Save');
  await bobs.reads('Everything that the team has agreed on');

  // The home text and a new page, both written without a connection.
  await ann.hasSaved();
  await bob.goOffline();
  await bobs.write(' Welcome!');
  await bob.press('Save');
  await bob.press('Add Item');
  await bob.named('textbox', 'Title', bob.dialog).pressSequentially('Party');
  await bob.press('Create');
  await bobs.isOn('Party');
  await bobs.write('Friday at six');
  await bob.press('Save');
  await bobs.reads('Friday at six');
  await bob.goOnline();
  await anns.reads('Welcome!');
  await anns.go('Party');
  await anns.reads('Friday at six');
  await bob.press('Group by');
  await bob.named('option', 'Title').click();
  await bobs.offers(
    '[C], Colours and type, [H], Hosting and domains, How we write, [O], Old addresses, ' +
      '[P], Party, Photos and credits, Plan for launch day, [W], Who does what, Why a new website, Words we use',
  );
  await expect.poll(() => anns.navigation.getByText('Design and content').count()).toBe(0);
});

test("above a page's text, a click on a box only ticks it and a click on a link opens its address", async () => {
  const { server, open } = await startApp();
  const as = await server.register('Ann', { appType: 'base' });
  const { list, view } = addSampleWiki(server.context, as.id, addGeneralSample(server.context, as.id, []));
  const inList = { listAllId: list.id };
  const added = await as.call('POST lists/:listAllId/elements', {
    params: inList,
    body: (['Checkbox', 'Link'] as const).map(name => ({ name, elementcategory: elementCategoryByName(name).id })),
  });
  const [box, link] = ['Checkbox', 'Link'].map(name => added.find(field => field.name === name)!) as [Element, Element];
  const page = (await onServer(as).entriesOf(list)).find(({ displayString }) => displayString === 'Words we use')!;
  const ofPage = { params: { ...inList, entryAllId: page.uuid } };
  const ann = await open({ as, site: 'base', path: `/c/${list.shortId}` });
  const address = new URL('/alive', ann.page.url()).href;
  const values = { [valueKey(box, 'checked')]: true, [valueKey(link, 'link')]: address };
  await as.call('PUT lists/:listAllId/entries/:entryAllId', { ...ofPage, body: values });
  const settings = { ...view.settings, [box.uuid]: { isHidden: false }, [link.uuid]: { isHidden: false } };
  await as.call('PUT lists/:listAllId/views/:viewAllId', {
    params: { ...inList, viewAllId: view.uuid },
    body: { settings },
  });

  await ann.reload();
  await wikiOf(ann).go('Words we use');
  const [opened] = await Promise.all([ann.page.waitForEvent('popup'), ann.named('link', address).click()]);
  await opened.waitForURL(address);
  const tick = ann.page.getByTitle('Checkbox').locator('.voxnik-entry-cell-content__checkbox');
  await tick.click();
  await expect.poll(() => tick.getByRole('checkbox').isChecked()).toBe(false);
  await ann.hasSaved();
  expect(await ann.dialog.count()).toBe(0);
  const saved = await as.call('GET lists/:listAllId/entries/:entryAllId', ofPage);
  expect(saved[valueKey(box, 'checked')]).toBe(false);
});
