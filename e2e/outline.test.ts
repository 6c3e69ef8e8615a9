import { test } from 'vitest';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import { addSampleOutline } from '../server/sample/addSampleOutline';
import { fingerOn } from './testing/finger';
import { outlineOf } from './testing/outlineOf';
import { startApp } from './testing/startApp';

test('two people arrange an outline by mouse, keys and finger, one of them without a connection', async () => {
  const { server, open } = await startApp();
  const accounts = {
    ann: await server.register('Ann', { appType: 'base' }),
    bob: await server.register('Bob', { appType: 'base' }),
  };
  const { folder } = addGeneralSample(server.context, accounts.ann.id, [accounts.bob.id]);
  const { list } = addSampleOutline(server.context, accounts.ann.id, folder.id);
  const at = { site: 'base', path: `/c/${list.shortId}` } as const;
  const [ann, bob] = await Promise.all([open({ as: accounts.ann, ...at }), open({ as: accounts.bob, ...at })]);
  const [anns, bobs] = [outlineOf(ann), outlineOf(bob)];
  await bobs.begins('Content', '-Write the texts', '--Home page');

  // What one person folds stays open for the other.
  await anns.chooseOption('Collapse All');
  await anns.begins('Content', 'Research', 'Design', 'Build', 'Spread the word', 'Go live');
  await anns.box.click();
  await ann.page.keyboard.type('Rent\nBudget\n');
  await anns.begins('Budget', 'Rent', 'Content', 'Research');
  await bobs.begins('Budget', 'Rent', 'Content', '-Write the texts', '--Home page');

  // The arrows go on where the selected entry stood.
  await ann.keys('ArrowDown', 'ArrowDown');
  await ann.hasSelected('Rent');
  await bob.fromMenuOf(bobs.row('Rent'), 'Archive');
  await anns.begins('Budget', 'Content', 'Research');
  await ann.keys('ArrowDown');
  await ann.hasSelected('Content');
  await ann.keys('ArrowUp', 'Alt+ArrowDown');
  await anns.begins('Content', 'Budget', 'Research');
  await ann.keys('Alt+ArrowRight');
  await anns.begins(
    'Content',
    '-Write the texts',
    '-Translate the texts',
    '-Team photos',
    '-Picture gallery',
    '-Budget',
  );
  await ann.keys('Home', 'Control+ArrowLeft');
  await anns.begins('Content', 'Research');

  await bob.drag(bobs.unconnected('Sell gift cards'), bobs.row('Write the texts'), 0.1);
  await bobs.begins('Content', '-Sell gift cards', '-Write the texts');
  await anns.hasUnconnected('Podcast about the workshop', 'Film the big saw', 'Ask Tilda about fonts');

  // A click into the panel's search selects what stands there, and Esc empties it.
  const search = anns.panel.getByRole('searchbox');
  for (const [words, title] of [
    ['podcast', 'Podcast about the workshop'],
    ['film', 'Film the big saw'],
  ] as const) {
    await search.click();
    await ann.page.keyboard.type(words);
    await anns.hasUnconnected(title);
    await search.blur();
  }
  await search.press('Escape');
  await anns.hasUnconnected('Podcast about the workshop', 'Film the big saw', 'Ask Tilda about fonts');

  // Both go on while one of them is offline, and nobody's work is lost.
  await ann.named('button', 'Work packages', ann.page.getByRole('banner')).click();
  await ann.named('switch', 'Download').click();
  await ann.page.getByRole('switch', { name: 'Download', checked: true }).waitFor();
  await ann.press('Done');
  await ann.isReadyForOffline(list);
  await ann.goOffline();
  await ann.reload();
  await anns.chooseOption('Collapse All');
  await anns.carry('Research', { down: 4, right: 1 });
  await anns.begins('Content', 'Design', 'Build', 'Spread the word', 'Go live', '-Research');
  await ann.drag(anns.row('Spread the word'), anns.panel);
  await anns.begins('Content', 'Design', 'Build', 'Go live', '-Research');
  await bob.fromMenuOf(bobs.row('Write the texts'), 'Disconnect');
  await bobs.begins('Content', '-Sell gift cards', '-Translate the texts');
  await ann.goOnline();
  await ann.hasSaved();
  for (const each of [anns, bobs]) {
    await each.unconnected('Write the texts').waitFor();
    await each.unconnected('Spread the word').waitFor();
  }
  await anns.begins('Content', 'Design', 'Build', 'Go live', '-Research');
  await bobs.chooseOption('Collapse All');
  await bobs.fold('Go live');
  await bobs.begins('Content', 'Design', 'Build', 'Go live', '-Research');

  const phone = await open({ as: accounts.bob, kind: 'phone', ...at });
  const [held, finger] = [outlineOf(phone), await fingerOn(phone.page)];
  await held.begins('Content', '-Sell gift cards', '-Translate the texts');
  await finger.swipeLeft(held.row('Sell gift cards'));
  await finger.tapInSwipeMenu(phone.named('button', 'Disconnect'));
  await held.begins('Content', '-Translate the texts');
  await finger.tap(phone.named('button', 'Unconnected'));
  await finger.dragOutOfSheet(held.unconnected('Film the big saw'), held.row('Team photos'));
  await phone.hasNoDialog();
  await held.begins('Content', '-Translate the texts', '-Film the big saw', '-Team photos');
  await anns.unconnected('Film the big saw').waitFor({ state: 'detached' });
});
