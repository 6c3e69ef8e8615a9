import { expect, test } from 'vitest';
import { OutlineTree } from '@/views/common/outline/OutlineTree';
import { viewTypes } from '@/shared/constants/viewTypes';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import { addSampleMindmap } from '../server/sample/addSampleMindmap';
import { addSampleOlderMindmap } from '../server/sample/addSampleOlderMindmap';
import { addSampleOutline } from '../server/sample/addSampleOutline';
import { mindmapOf } from './testing/mindmapOf';
import { onServer } from './testing/onServer';
import { startApp } from './testing/startApp';

test('a mind map grows by keyboard and by dragging while a colleague does the same', async () => {
  const { server, open } = await startApp();
  const accounts = {
    ann: await server.register('Ann', { appType: 'base' }),
    bo: await server.register('Bo', { appType: 'base' }),
  };
  const annsId = accounts.ann.user.id;
  const { folder } = addGeneralSample(server.context, annsId, [accounts.bo.user.id]);
  const outline = addSampleOutline(server.context, annsId, folder.id);
  const view = addSampleMindmap(server.context, annsId, outline);
  const at = { site: 'base', path: `/c/${outline.list.shortId}?v=${view.shortId}` } as const;
  const [ann, bo] = await Promise.all([open({ as: accounts.ann, ...at }), open({ as: accounts.bo, ...at })]);
  const [anns, bos] = [mindmapOf(ann), mindmapOf(bo)];

  const hasChildren = (parent: string, ...titles: string[]) =>
    expect
      .poll(async () => {
        const tree = new OutlineTree(await onServer(accounts.ann).entriesOf(outline.list), outline.fields.tree);
        const entry = tree.inOrder.find(({ displayString }) => displayString === parent)!;
        return tree.childrenOf(entry).map(({ displayString }) => displayString);
      })
      .toEqual(titles);

  // By keyboard, from the topmost branch on the right.
  await anns.node('Design').waitFor();
  await ann.keys('ArrowRight');
  await anns.isNextSelected('Design');
  await ann.keys('Tab');
  await anns.type('Mood board');
  // What is typed before the field has opened must not get lost.
  await ann.keys('Space', ...'Logo', 'Enter');
  await hasChildren('Design', 'Wireframes', 'Colours and type', 'Page designs', 'Icon set', 'Mood board', 'Logo');
  await ann.keys('Alt+ArrowRight', 'Alt+ArrowRight', 'Alt+ArrowDown');
  const place = await anns.placeOf('Logo');

  // Meanwhile by dragging: onto another node, onto the centre, and out of the panel.
  await bo.drag(bos.node('Build'), bos.node('Design'));
  await hasChildren(
    'Design',
    'Wireframes',
    'Colours and type',
    'Page designs',
    'Icon set',
    'Mood board',
    'Logo',
    'Build',
  );
  await bo.drag(bos.unconnected('Sell gift cards'), bos.node('Spread the word'));
  await hasChildren('Spread the word', 'Newsletter', 'Open day', 'Business cards', 'Sell gift cards');
  // Held at the edge, a card from the panel scrolls the map to what is out of sight.
  const scrolled = () => bos.map.locator('.voxnik-map').evaluate(pane => pane.scrollLeft);
  const start = await scrolled();
  await bos.unconnected('Film the big saw').hover();
  await bo.page.mouse.down();
  await bo.page.mouse.move(800, 200, { steps: 5 });
  await bo.page.mouse.move(1270, 200, { steps: 5 });
  await expect.poll(scrolled).toBeGreaterThan(start + 100);
  await bo.keys('Escape');
  await bo.page.mouse.up();

  await bo.press('Center');
  const before = await bos.placeOf('Research');
  await bo.drag(bos.node('Research'), bos.node('Content'), 4);
  const after = await bos.placeOf('Research');
  expect(after).not.toBe(before);

  await ann.hasSaved();
  await bo.hasSaved();
  await ann.reload();
  await anns.isAt('Research', after);
  await bo.keys('Escape');
  await bo.reload();
  await bo.page.mouse.move(0, 0);
  await bos.node('Work packages').waitFor();
  await bos.map.locator('.voxnik-map').evaluate(pane => pane.scrollBy(400, -300));
  await bos.isAt('Logo', place);

  // A zoomed-out map brings a far child into view with its title open, also without a connection.
  await ann.goOffline();
  await ann.keys('Control+-', 'Control+-', 'Control+-', 'Control+-', 'Control+-');
  await ann.press('Center');
  await anns.pressButton('Spread the word', /^Create child/);
  await anns.type('Posters');
  expect(await anns.node('Posters').evaluate(element => element.getBoundingClientRect().width)).toBeCloseTo(100, 0);
  await ann.goOnline();
  await ann.hasSaved();

  await anns.pressButton('Spread the word', 'Remove from mind map');
  await ann.answer('Remove Branch');
  await anns.unconnected('Posters').waitFor();
  await bos.unconnected('Posters').waitFor();
  await expect.poll(() => bos.node('Spread the word').count()).toBe(0);
});

test('on a phone, the title of a new node is open for typing in its details, in both kinds of map', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const as = await server.register('Ann', { appType: 'base' });
  const { folder } = addGeneralSample(server.context, as.user.id, []);
  const outline = addSampleOutline(server.context, as.user.id, folder.id);
  const older = addSampleOlderMindmap(server.context, as.user.id, folder.id);
  const maps = [
    { list: outline.list, view: addSampleMindmap(server.context, as.user.id, outline), root: undefined },
    { ...older, root: 'Summer party' },
  ];
  for (const { list, view, root } of maps) {
    const ann = await open({ as, site: 'base', kind: 'phone', path: `/c/${list.shortId}?v=${view.shortId}` });
    const map = mindmapOf(ann, { isOlder: !!root });
    if (root) await map.node(root).click();
    await ann.press(/^Create child/);
    await ann.details.getByRole('textbox', { name: 'Title' }).and(ann.page.locator(':focus')).waitFor();
    await ann.keys(...'Tea', 'Enter');
    await ann.press('Back');
    await map.node('Tea').waitFor();
  }
});

test('a new map shows its first level on a phone, and is still in full size on a desktop', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const as = await server.register('Ann', { appType: 'base' });
  const { folder } = addGeneralSample(server.context, as.user.id, []);
  const { list } = addSampleOutline(server.context, as.user.id, folder.id);
  const { shortId } = await as.call('POST users/me/lists/:listAllId/views', {
    params: { listAllId: list.id },
    body: { type: viewTypes.MINDMAP_V2, name: 'Map', isPublic: true, settings: {} },
  });
  const shownWidth = async (kind: 'phone' | 'desktop') => {
    const ann = await open({ as, site: 'base', kind, path: `/c/${list.shortId}?v=${shortId}` });
    const node = mindmapOf(ann).node('Content');
    await node.waitFor();
    return { ann, width: () => node.evaluate(element => element.getBoundingClientRect().width) };
  };
  const onPhone = await shownWidth('phone');
  await expect.poll(onPhone.width).toBeLessThan(120);
  await onPhone.ann.press('Back');
  await onPhone.ann.hasSaved();
  const onDesktop = await shownWidth('desktop');
  await expect.poll(onDesktop.width).toBe(200);
});
