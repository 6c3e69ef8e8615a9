import { expect, test } from 'vitest';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import { addSampleWiki } from '../server/sample/addSampleWiki';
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
