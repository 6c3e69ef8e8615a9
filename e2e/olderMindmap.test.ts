import { expect, test } from 'vitest';
import { readDrawnMap } from '@/shared/mindmap/DrawnMap';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import { addSampleOlderMindmap } from '../server/sample/addSampleOlderMindmap';
import { mindmapOf } from './testing/mindmapOf';
import { onServer } from './testing/onServer';
import { startApp } from './testing/startApp';

test('two people edit a mind map of the older kind, and its update keeps tree, places and colours', async () => {
  const { server, open } = await startApp();
  const accounts = {
    ann: await server.register('Ann', { appType: 'base' }),
    bo: await server.register('Bo', { appType: 'base' }),
  };
  const { folder } = addGeneralSample(server.context, accounts.ann.user.id, [accounts.bo.user.id]);
  const { list, field, view } = addSampleOlderMindmap(server.context, accounts.ann.user.id, folder.id);
  const at = { site: 'base', path: `/c/${list.shortId}?v=${view.shortId}` } as const;
  const [ann, bo] = await Promise.all([open({ as: accounts.ann, ...at }), open({ as: accounts.bo, ...at })]);
  const [anns, bos] = [mindmapOf(ann, { isOlder: true }), mindmapOf(bo, { isOlder: true })];

  /** What hangs on an entry's node, as the server holds it. */
  const hasChildren = (title: string, ...titles: string[]) =>
    expect
      .poll(async () => {
        const fields = await accounts.ann.call('GET lists/:listAllId/elements', { params: { listAllId: list.id } });
        const map = readDrawnMap(fields.find(({ id }) => id === field.id)!.elementData.mindmapData)!;
        const entries = await onServer(accounts.ann).entriesOf(list);
        const titleOf = (id: string) => entries.find(({ uuid }) => uuid === map.entryUuids[id])?.displayString;
        return [...map.nodes.values()].find(({ id }) => titleOf(id) === title)?.childIds.map(titleOf);
      })
      .toEqual(titles);

  // By keyboard: the root, its nearest node on the right, a child and a sibling, moved.
  await anns.node('Summer party').waitFor();
  await ann.keys('ArrowRight');
  await anns.isNextSelected('Summer party');
  await ann.keys('ArrowRight');
  await anns.isNextSelected('Invitations');
  await ann.keys('Tab');
  await anns.type('Old friends');
  await ann.keys('Space');
  await anns.type('Colleagues');
  await ann.keys('Alt+ArrowRight', 'Alt+ArrowRight', 'Alt+ArrowDown');

  // Meanwhile by dragging: out of the panel, and onto a node on the other side.
  await bo.drag(bos.unconnected('Photo corner'), bos.node('If it rains'));
  await hasChildren('If it rains', 'Photo corner');
  await bo.drag(bos.node('If it rains'), bos.node('Food'));
  await hasChildren('Food', 'Ask who brings a salad', 'Borrow the large grill', 'If it rains');
  await hasChildren('Invitations', 'Neighbours', 'Old friends', 'Colleagues');
  await expect.poll(() => bos.unconnected('Photo corner').count()).toBe(0);

  // Without a connection, and what a colleague changes in the meantime stays.
  await ann.goOffline();
  await anns.center();
  await anns.pressButton('Music', 'Remove from mind map');
  await ann.answer('Remove Branch');
  await expect.poll(() => anns.node('Loudspeakers').count()).toBe(0);
  await bos.center();
  await bo.drag(bos.node('Invitations'), bos.node('Summer party'), 5);
  const place = await bos.placeOf('Invitations');
  await ann.goOnline();
  await ann.hasSaved();
  await bos.unconnected('Music').waitFor();
  await anns.unconnected('Loudspeakers').waitFor();
  await anns.isAt('Invitations', place);

  /** Seen from the old root, and the colour of the branch. */
  const lookOf = (map: typeof anns, title: string) =>
    map.node(title).evaluate((node: HTMLElement) => {
      const nodes = [...document.querySelectorAll<HTMLElement>('.voxnik-map__node')];
      const root = nodes.find(each => each.textContent!.includes('Summer party'))!;
      const [from, to] = [root.getBoundingClientRect(), node.getBoundingClientRect()];
      const [x, y] = [Math.round(to.x - from.x), Math.round(to.y - from.y)];
      return { x, y, color: node.style.getPropertyValue('--branch') };
    });
  await anns.center();
  const before = await lookOf(anns, 'Invitations');
  await ann.press('Options');
  await ann.press('Update to v2.0');
  await ann.sees('irreversible');
  await ann.press('Update to v2.0');
  const updated = mindmapOf(ann);
  await updated.node('Party ideas').waitFor();
  await updated.node('Colleagues').waitFor();
  expect(await lookOf(updated, 'Invitations')).toEqual({ ...before, color: '#1670e0' });
});
