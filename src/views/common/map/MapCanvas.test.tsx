import { expect, onTestFinished, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { mount } from '@/testing/mount';
import { frames, pointIn, realPointer } from '@/testing/realPointer';
import { createMapCanvas } from './createMapCanvas';
import { MapCanvas } from './MapCanvas';
import type { MapNode } from './MapNode';

const nodeSize = { width: 200, height: 34 };
const line = { color: '#1670e0', lineWidth: 6 };
const root: MapNode = { id: 'root', x: -100, y: -17, ...line, lineWidth: 0 };
const node = (id: string, parentId: string, x: number, y: number): MapNode => ({ id, parentId, x, y, ...line });

const Card = ({ node: { id } }: { node: MapNode }) => (
  <button class="voxnik-card" style="display:block;width:100%;height:34px">
    {id}
  </button>
);
const el = (id: string) => document.querySelector(`[map-node-id="${id}"]`)!;
const middle = (id: string) => pointIn(el(id));

async function showMap(nodes: MapNode[], zoom = 1) {
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const nodes$ = new ObservableValue([root, ...nodes]);
  const zoom$ = new ObservableValue(zoom);
  const onDrop = vi.fn();
  const leastSize$ = new ObservableValue({ width: 5000, height: 2500 });
  const drawsAll$ = new ObservableValue(false);
  const behaviour = { zoomsAround: 'map', mayMove: () => true, onDrop } as const;
  const options = { nodes$, zoom$, leastSize$, nodeSize, drawsAll$, ...behaviour };
  const map = createMapCanvas(scope, options);
  const isShown$ = new ObservableValue(true);
  const Shown = () =>
    isShown$.getValue() ? <MapCanvas map={map} block="test" Node={Card} linkPath={() => 'M0,3 L10,3'} /> : null;
  await mount(
    <div style="display:flex;width:1000px;height:500px">
      <Shown />
    </div>,
  );
  await frames(3);
  return { map, isShown$, nodes$, zoom$, drawsAll$, onDrop, pane: document.querySelector('.voxnik-map')! };
}

test('only the nodes near the view are drawn unless all are to be measured, and one that is typed in stays', async () => {
  const far = Array.from({ length: 400 }, (_, at) => node(`n${at}`, 'root', 300 * (at % 20), 60 * Math.floor(at / 20)));
  const { map, drawsAll$, pane } = await showMap(far);
  const drawn = () => document.querySelectorAll('.voxnik-map__node').length;
  expect(el('n0')).toBeTruthy();
  expect(drawn()).toBeLessThan(120);
  drawsAll$.setValue(true);
  await expect.poll(() => map.heights$.getValue().size).toBe(far.length + 1);
  drawsAll$.setValue(false);
  await expect.poll(drawn).toBeLessThan(120);

  const typedIn = el('n41').querySelector('button')!;
  typedIn.focus();
  for (const way of [300, -700, 5900]) {
    pane.scrollBy(way, way / 10);
    await frames(6);
    expect(document.activeElement).toBe(typedIn);
  }
  expect(el('n19')).toBeTruthy();
  expect(el('n41')).toBeTruthy();
  expect(el('n42')).toBeNull();
});

test('a title that is being typed keeps its caret while other nodes come and go', async () => {
  const around = (prefix: string) => Array.from({ length: 9 }, (_, at) => node(`${prefix}${at}`, 'root', 0, 40 * at));
  const typedIn = node('typed in', 'root', 300, 0);
  const { nodes$ } = await showMap([...around('old'), typedIn, ...around('last')]);
  const title = el('typed in').querySelector('button')!;
  title.contentEditable = 'plaintext-only';
  title.focus();
  getSelection()!.selectAllChildren(title);
  getSelection()!.collapseToEnd();
  nodes$.setValue([root, ...around('new'), ...around('last').slice(3), typedIn, ...around('further')]);
  await frames();
  expect(el('old1')).toBeNull();
  expect(el('further1')).toBeTruthy();
  await userEvent.keyboard('!');
  expect(title.textContent).toBe('typed in!');
});

test('a zoom keeps the middle of the map in its place, and a node is brought into view at any zoom', async () => {
  const { map, zoom$, pane } = await showMap([node('far', 'root', 1300, 600)]);
  const before = middle('root');
  expect(before).toEqual(pointIn(pane));
  const { scrollLeft } = pane;
  zoom$.setValue(0.5);
  await frames();
  expect(pane.scrollLeft).toBe(scrollLeft - 1250);
  expect(middle('root')).toEqual(before);

  await map.showNode('far', 100);
  await frames(3);
  const { x, y } = middle('far');
  expect(Math.hypot(x - before.x, y - before.y)).toBeLessThan(3);
});

test('details that open beside the map do not cover the node that was clicked last, or opened by a key', async () => {
  const { pane } = await showMap([node('clicked', 'root', 380, 0), node('other', 'root', -480, 0)]);
  await userEvent.click(el('other'));
  el('clicked').querySelector('button')!.focus();
  await userEvent.keyboard('{Enter}');
  const { left } = el('clicked').getBoundingClientRect();
  pane.parentElement!.style.width = '600px';
  const free = () => pane.getBoundingClientRect().right - el('clicked').getBoundingClientRect().right;
  await expect.poll(free).toBe(16);
  expect(el('clicked').getBoundingClientRect().left).toBeLessThan(left);
});

test('a dragged branch follows the pointer at any zoom, turns around with its node, and Escape puts it back', async () => {
  const nodes = [node('a', 'root', 300, 0), node('a1', 'a', 250, 60), node('b', 'root', 300, 200)];
  const { map, onDrop } = await showMap(nodes, 0.5);
  const mouse = realPointer('mouse');
  const [a, a1] = [middle('a'), middle('a1')];

  await mouse.down(el('a'));
  await mouse.moveBy(-300, 10);
  expect(middle('a').x).toBeCloseTo(a.x - 300);
  expect(middle('a1').x).toBeLessThan(middle('a').x);
  document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
  await frames();
  expect([middle('a'), middle('a1')]).toEqual([a, a1]);
  await mouse.up();
  expect(onDrop).not.toHaveBeenCalled();

  await mouse.down(el('a'));
  await mouse.moveTo(el('b'));
  expect(map.drag$.getValue()).toMatchObject({ id: 'a', target: 'b' });
  await mouse.moveBy(0, 60);
  await mouse.up();
  expect(onDrop).toHaveBeenCalledExactlyOnceWith({ id: 'a', x: 300, y: 320, isTurned: false, target: undefined });
});

test('the map grows around nodes that would leave it, and stays where it was on the screen', async () => {
  const { isShown$, nodes$ } = await showMap([node('a', 'root', 300, 0)]);
  // The map is hidden and shown again first, as happens when it was cleared and a new one begun.
  for (const isShown of [false, true]) {
    isShown$.setValue(isShown);
    await frames(3);
  }
  const pane = document.querySelector('.voxnik-map')!;
  const before = middle('a');
  nodes$.setValue([...nodes$.getValue(), node('far', 'root', 4000, -3000)]);
  await frames();
  expect(middle('a')).toEqual(before);
  pane.scrollTo(1e6, 0);
  await frames(3);
  expect(el('far').getBoundingClientRect().right).toBeLessThan(pane.getBoundingClientRect().right);
});
