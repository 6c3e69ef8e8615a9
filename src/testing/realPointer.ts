import { onTestFinished } from 'vitest';
import { cdp } from 'vitest/browser';

interface Point {
  x: number;
  y: number;
}

/** A point in the element, given as shares of its size; its middle by default. */
export function pointIn(element: Element, across = 0.5, down = 0.5): Point {
  const { left, top, width, height } = element.getBoundingClientRect();
  return { x: left + across * width, y: top + down * height };
}

export async function frames(count = 2): Promise<void> {
  for (let frame = 0; frame < count; frame++) await new Promise(requestAnimationFrame);
}

/** Tests run in a frame that may be shown smaller than it is. */
function inTopWindow({ x, y }: Point): Point {
  const frame = window.frameElement!.getBoundingClientRect();
  const scale = frame.width / innerWidth;
  return { x: frame.left + x * scale, y: frame.top + y * scale };
}

/** Input as the browser gets it from a device: it scrolls, cancels and clicks by itself. Released when the test ends. */
export function realPointer(device: 'mouse' | 'finger') {
  const types = {
    mouse: { down: 'mousePressed', move: 'mouseMoved', up: 'mouseReleased' },
    finger: { down: 'touchStart', move: 'touchMove', up: 'touchEnd' },
  } as const;
  let at = { x: 0, y: 0 };
  let isDown = false;

  async function send(what: 'down' | 'move' | 'up') {
    const point = inTopWindow(at);
    isDown = what !== 'up';
    if (device === 'mouse')
      await cdp().send('Input.dispatchMouseEvent', {
        type: types.mouse[what],
        ...point,
        button: 'left',
        clickCount: 1,
      });
    else await cdp().send('Input.dispatchTouchEvent', { type: types.finger[what], touchPoints: isDown ? [point] : [] });
  }

  async function down(where: Point | Element) {
    at = where instanceof Element ? pointIn(where) : where;
    await frames();
    await send('down');
  }

  async function moveTo(where: Point | Element, steps = 3) {
    const from = at;
    const to = where instanceof Element ? pointIn(where) : where;
    for (let step = 1; step <= steps; step++) {
      at = { x: from.x + ((to.x - from.x) * step) / steps, y: from.y + ((to.y - from.y) * step) / steps };
      await send('move');
    }
    await frames();
  }

  async function up() {
    await send('up');
    await frames();
  }

  onTestFinished(() => (isDown ? up() : undefined));
  return {
    down,
    moveTo,
    moveBy: (x: number, y: number, steps?: number) => moveTo({ x: at.x + x, y: at.y + y }, steps),
    up,
    async tap(where: Point | Element) {
      await down(where);
      await up();
    },
  };
}
