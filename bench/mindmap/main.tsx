import { render } from 'preact';
import '@/css/app.css';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { createMapCanvas } from '@/views/common/map/createMapCanvas';
import { MapCanvas } from '@/views/common/map/MapCanvas';
import type { MapNode } from '@/views/common/map/MapNode';
import { MapOverview } from '@/views/common/map/MapOverview';
import { linkPath } from '@/views/mindmap/mindmapGeometry';

declare global {
  /** Shows a map with so many nodes, all equally dense. */
  var showMap: (nodeCount: number) => Promise<void>;
  /** Pans to and fro. For each frame, the main thread's time in ms up to its end. */
  var panMap: (frames: number) => Promise<number[]>;
  /** The same for those of the frames in which somebody drags a node. */
  var watchDrag: (frames: number) => Promise<number[]>;
}

const COLUMNS = 10;
const line = { color: '#1670e0', lineWidth: 6 };
const nodeSize = { width: 200, height: 34 };

/** Rows of ten: each node hangs on the one to its left, and each row on the one above. */
function makeNodes(count: number): MapNode[] {
  const height = (count / COLUMNS) * 110;
  const nodes: MapNode[] = [{ id: '0', x: -1250, y: -height / 2, ...line }];
  for (let at = 1; at < count; at++)
    if (at % COLUMNS) nodes.push({ id: `${at}`, parentId: `${at - 1}`, x: 250, y: 0, ...line });
    else nodes.push({ id: `${at}`, parentId: `${at - COLUMNS}`, x: 0, y: 110, ...line });
  return nodes;
}

const Card = ({ node: { id } }: { node: MapNode }) => (
  <div class="voxnik-card">
    <VoxnikUiListRow title={`Task ${id}`} icon="vx vx-edit" right={id} onClick={() => {}} />
  </div>
);

const nextFrame = () => new Promise(requestAnimationFrame);
const frameEnd = () =>
  new Promise(resolve => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = resolve;
    port2.postMessage(null);
  });

/** Scroll events and animation callbacks are the first things in a frame. */
let frameBegan: number | undefined;
const begin = () => (frameBegan ??= performance.now());
addEventListener('scroll', begin, true);
const { requestAnimationFrame: request } = window;
window.requestAnimationFrame = callback =>
  request(time => {
    begin();
    callback(time);
  });

async function timeFrames(frames: number, change: (frame: number) => void, counts = () => true) {
  const times: number[] = [];
  for (let frame = 0; frame < frames; frame++) {
    change(frame);
    frameBegan = undefined;
    await nextFrame();
    await frameEnd();
    if (counts()) times.push(performance.now() - frameBegan!);
  }
  return times;
}

let scope = new Scope();

globalThis.showMap = async count => {
  scope.destroy();
  scope = new Scope();
  render(null, document.body);
  const map = createMapCanvas(scope, {
    nodes$: new ObservableValue(makeNodes(count)),
    zoom$: new ObservableValue(1),
    leastSize$: new ObservableValue({ width: 5000, height: 2500 }),
    nodeSize,
    zoomsAround: 'map',
    mayMove: () => true,
  });
  render(
    <div style="position:relative;width:800px;height:300px">
      <MapCanvas map={map} block="bench" Node={Card} linkPath={linkPath} />
      <MapOverview map={map} block="bench" />
    </div>,
    document.body,
  );
  for (let frame = 0; frame < 10; frame++) await nextFrame();
};

globalThis.panMap = frames => {
  const pane = document.querySelector('.voxnik-map')!;
  return timeFrames(frames, frame => pane.scrollBy(frame % 60 < 30 ? 20 : -20, 0));
};

const isDragging = () => document.documentElement.matches('.voxnik-ui-dragging');
globalThis.watchDrag = frames => timeFrames(frames, () => {}, isDragging);
