import { useLayoutEffect, useRef } from 'preact/hooks';
import { ObservableValue } from '@/shell/ObservableValue';
import { listenForKeys } from '@/shell/input/listenForKeys';
import { Scope } from '@/shell/Scope';
import { followPointer } from '@/ui/drag/followPointer';
import type { MapCanvasController } from './createMapCanvas';
import { overviewFrame } from './mapGeometry';
import type { Size } from './MapNode';
import type { PlacedNodes } from './PlacedNodes';
import './MapOverview.css';

const overview: Size = { width: 250, height: 125 };

function drawLines(canvas: HTMLCanvasElement, { all }: PlacedNodes, map: Size) {
  const density = devicePixelRatio;
  canvas.width = overview.width * density;
  canvas.height = overview.height * density;
  const context = canvas.getContext('2d');
  const root = all[0];
  if (!context || !root) return;
  context.scale(density, density);
  context.translate(overview.width / 2, overview.height / 2);
  context.lineWidth = 1.8;
  context.lineCap = 'round';
  const [across, down] = [overview.width / map.width, overview.height / map.height];
  for (const { parent, node, x, y } of all) {
    if (!parent) continue;
    context.strokeStyle = node.color;
    context.beginPath();
    context.moveTo((parent.x - root.x) * across, (parent.y - root.y) * down);
    context.lineTo((x - root.x) * across, (y - root.y) * down);
    context.stroke();
  }
  context.fillStyle = getComputedStyle(canvas).color;
  context.beginPath();
  context.arc(0, 0, 3, 0, 2 * Math.PI);
  context.fill();
}

function Frame({ map, block }: { map: MapCanvasController; block: string }) {
  const sight = {
    scroll: map.scroll$.getValue(),
    view: map.view$.getValue(),
    canvas: map.canvas$.getValue(),
    zoom: map.zoom$.getValue(),
  };
  const { x, y, width, height } = overviewFrame(sight, map.mapSize$.getValue(), overview);

  function onPress(press: PointerEvent) {
    if (press.button !== 0) return;
    press.preventDefault();
    const [gesture, from, canvas] = [new Scope(), sight.scroll, map.canvas$.getValue()];
    listenForKeys(gesture, {
      onKey(event) {
        if (event.key !== 'Escape') return;
        void map.scrollTo(from);
        gesture.destroy();
      },
    });
    followPointer(gesture, press, {
      onMove: travel =>
        void map.scrollTo({
          x: from.x + (travel.x * canvas.width) / overview.width,
          y: from.y + (travel.y * canvas.height) / overview.height,
        }),
    });
  }

  return (
    <div
      class={`voxnik-map-overview__frame ${block}__navigator-viewport`}
      style={{ translate: `${x}px ${y}px`, width: `${width}px`, height: `${height}px` }}
      onPointerDown={onPress}
    />
  );
}

/** The whole map in small, with a frame around what is seen, by which the view can be moved. */
export function MapOverview({ map, block }: { map: MapCanvasController; block: string }) {
  const canvas = useRef<HTMLCanvasElement>(null);
  useLayoutEffect(
    () => ObservableValue.stream([map.nodes$, map.mapSize$], (nodes, size) => drawLines(canvas.current!, nodes, size)),
    [map],
  );
  return (
    <div class={`voxnik-map-overview ${block}__navigator`} aria-hidden="true">
      <canvas ref={canvas} class={`${block}__navigator-canvas`} />
      <Frame map={map} block={block} />
    </div>
  );
}
