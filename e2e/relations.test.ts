import { expect, test } from 'vitest';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import { relationsOf } from './testing/relationsOf';
import { startApp } from './testing/startApp';

test('two people build a tree of subitems, link entries and dependencies, and are told of a cycle', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const accounts = {
    ann: await server.register('Ann', { appType: 'base' }),
    bob: await server.register('Bob', { appType: 'base' }),
  };
  const { list } = addGeneralSample(server.context, accounts.ann.id, [accounts.bob.id]);
  const at = { site: 'base', path: `/c/${list.shortId}` } as const;
  const [ann, bob] = await Promise.all([open({ as: accounts.ann, ...at }), open({ as: accounts.bob, ...at })]);
  for (const each of [ann, bob]) await each.card('Build the contact form').getByRole('link').first().click();
  const [tree, bobsTree] = [relationsOf(ann, 'Subitems'), relationsOf(bob, 'Subitems')];
  const bothHave = (...titles: string[]) => Promise.all([tree.has(...titles), bobsTree.has(...titles)]);

  await tree.add('Type', 'Serif', 'Colours');
  await bothHave('Type', 'Serif', 'Colours');
  await tree.carry('Serif', { right: 1 });
  await ann.page.mouse.up();
  await bothHave('Type', '-Serif', 'Colours');

  // A branch travels as one row, and a colleague's entry that comes meanwhile stays.
  await tree.carry('Type', { down: 1, right: 1 });
  await tree.has('Colours', 'Type');
  await bobsTree.add('Logo');
  await tree.has('Colours', 'Type', 'Logo');
  await ann.page.mouse.up();
  await bothHave('Colours', '-Type', '--Serif', 'Logo');

  await tree.card('Serif').getByRole('link').first().press('Alt+ArrowLeft');
  await bothHave('Colours', '-Type', '-Serif', 'Logo');
  await tree.press('Hide subitems');
  await tree.has('Colours', 'Logo');
  await ann.fromMenuOf(tree.card('Colours'), 'Remove from Subitems');
  await bothHave('Logo');
  await tree.press('Search');
  await tree.pick('colours', 'Colours');
  await bobsTree.has('Logo', 'Colours', '-Type', '-Serif');

  const [pages, bobsPages] = [relationsOf(ann, 'Page'), relationsOf(bob, 'Page')];
  await pages.press('Add Task');
  await ann.field('Search...').fill('bl');
  await ann.dialog.locator('.voxnik-highlight-match').waitFor();
  await ann.keys('Enter');
  await bobsPages.has('Contact', 'Blog');
  await bobsPages.press('Add Task');
  await bob.field('Search...').fill('Shop');
  await bob.sees('No results');
  await bob.keys('Enter');
  await pages.has('Contact', 'Blog', 'Shop');
  await pages.carry('Blog', { down: 1 });
  await ann.page.mouse.up();
  await bobsPages.has('Contact', 'Shop', 'Blog');
  await bobsPages.press('Remove from Page');
  await pages.has('Contact', 'Shop');

  const [waits, bobsWaits] = [relationsOf(ann, 'Dependencies'), relationsOf(bob, 'Dependencies')];
  await waits.press('Add Task');
  await waits.pick('site map', 'Agree on the site map');
  await waits.hasUnder('Previous', 'Agree on the site map');
  await waits.press('Previous');
  await ann.named('option', 'Next').click();
  await waits.press('Add Task');
  await waits.pick('about', 'Write the About page');
  await bobsWaits.hasUnder('Next', 'Test with a screen reader', 'Write the About page');

  await ann.fromMenuOf(waits.card('Agree on the site map'), 'Dependency Details');
  await ann.press(/^Start to start/);
  await ann.send({ Lag: '3' });
  await ann.field('Lag').waitFor({ state: 'detached' });
  await ann.hasSaved();

  // "Go live" already waits for this entry, by way of the screen reader test.
  await bobsWaits.press('Add Task');
  await bobsWaits.pick('live', 'Go live');
  await bob.sees('This dependency would make a task wait for itself.');
  await bob.answer('Cancel');
  await bob.hasSaved();
  await bobsWaits.hasUnder('Previous', 'Agree on the site map');
  await bob.fromMenuOf(bobsWaits.card('Agree on the site map'), 'Dependency Details');
  await expect.poll(() => bob.field('Lag').inputValue()).toBe('3');
  await bob.press('Delete');
  await waits.has('Test with a screen reader', 'Write the About page');
});
