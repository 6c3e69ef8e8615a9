import { test } from 'vitest';
import type { Run } from './grid/main';
import { holdAgainst, median } from './measure';
import { openBenchPage } from './openBenchPage';

const ROUNDS = 3;

test('a grid of 100,000 rows and 30 columns scrolls nearly like a bare one, and like a short one', async () => {
  const page = await openBenchPage('grid');
  const timesOf = (run: Omit<Run, 'frames'>) => page.evaluate(run => scrollGrid(run), { ...run, frames: 50 });

  for (const [way, atMost] of [
    ['down', 2],
    ['right', 2],
    ['jumps', 3.5],
  ] as const) {
    const runs = {
      ours: { grid: 'ours', rowCount: 100_000, way },
      short: { grid: 'ours', rowCount: 1000, way },
      bare: { grid: 'bare', rowCount: 100_000, way },
    } as const;
    const samples = { ours: [] as number[], short: [] as number[], bare: [] as number[] };
    // They take turns, so that a busy moment of the machine hits all alike.
    for (let round = -1; round < ROUNDS; round++)
      for (const name of ['ours', 'short', 'bare'] as const) {
        const times = await timesOf(runs[name]);
        if (round >= 0) samples[name].push(...times);
      }
    const [ours, short, bare] = [median(samples.ours), median(samples.short), median(samples.bare)];
    holdAgainst(`a frame of scrolling (${way}) against a bare grid`, { value: ours, floor: bare, atMost });
    holdAgainst(`a frame of scrolling (${way}), 100,000 rows against 1,000`, {
      value: ours,
      floor: short,
      atMost: 1.5,
    });
  }
});
