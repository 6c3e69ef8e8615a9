import { test } from 'vitest';
import { holdAgainst, median } from './measure';
import { openBenchPage } from './openBenchPage';

const ROUNDS = 3;
const FRAMES = 60;

test('panning and dragging cost the same on a large mind map', async () => {
  const page = await openBenchPage('mindmap');

  async function drag() {
    const boxes = await page
      .locator('.voxnik-map__node')
      .evaluateAll(nodes => nodes.map(node => node.getBoundingClientRect().toJSON() as DOMRect));
    const { x, y } = boxes.find(box => box.x > 100 && box.y > 50)!;
    await page.mouse.move(x + 50, y + 10);
    await page.mouse.down();
    const times = page.evaluate(frames => watchDrag(frames), FRAMES);
    for (let step = 1; step <= FRAMES; step++) await page.mouse.move(x + 50 + 2 * step, y + 10 + step);
    await page.mouse.up();
    return times;
  }
  const jobs = { panning: () => page.evaluate(frames => panMap(frames), FRAMES), dragging: drag };

  for (const [name, run] of Object.entries(jobs)) {
    const samples = { 100: [] as number[], 1000: [] as number[] };
    // They take turns, so that a busy moment of the machine hits both alike.
    for (let round = -1; round < ROUNDS; round++)
      for (const count of [100, 1000] as const) {
        await page.evaluate(count => showMap(count), count);
        const times = await run();
        if (round >= 0) samples[count].push(...times);
      }
    const [value, floor] = [median(samples[1000]), median(samples[100])];
    holdAgainst(`a frame of ${name} among 1,000 nodes against 100`, { value, floor, atMost: 2 });
  }
});
