import { expect, test } from 'vitest';
import { holdAgainst, median, percentile } from './measure';
import { openBenchPage } from './openBenchPage';

const FRAME = 16;

test('20,000 rows of uneven height scroll at 5,000 px a second', async () => {
  const page = await openBenchPage('scrolling');
  // Upwards is the hard way: every new row corrects the offset.
  for (const [name, from, speed] of [
    ['down', 0, 5000],
    ['up', 0.9, -5000],
  ] as const) {
    const frames = await page.evaluate(run => scrollList(run), { from, speed, seconds: 10 });
    const times = frames.map(({ scripting }) => scripting);
    const rows = Math.max(...frames.map(frame => frame.rows));
    const gaps = frames.filter(({ hasGap }) => hasGap).length;
    console.log(`${name}: ${frames.length} frames, median ${median(times).toFixed(2)} ms, ${rows} rows, ${gaps} gaps`);
    holdAgainst(`${name}, scripting in 99 of 100 frames`, { value: percentile(times, 0.99), floor: FRAME, atMost: 1 });
    expect.soft(frames.length).toBeGreaterThan(100);
    expect.soft(rows).toBeLessThan(100);
    expect.soft(gaps).toBe(0);
  }
});

test('a new row costs the same in a long list', async () => {
  const page = await openBenchPage('scrolling');
  const timeFor = async (length: number) => median(await page.evaluate(count => changeRows(count), length));
  await timeFor(500);
  const floor = await timeFor(500);
  holdAgainst('a new row among 50,000 against 500', { value: await timeFor(50_000), floor, atMost: 2 });
});
