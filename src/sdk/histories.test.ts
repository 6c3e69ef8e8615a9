import { range } from 'es-toolkit';
import { test, vi } from 'vitest';
import { useTestServer } from '../../server/testing/useTestServer';
import { History } from './testing/History';
import { ManualClock } from './testing/ManualClock';

/** `HISTORIES=5000` runs more of them. `SEED=17` runs one and prints it if it fails; `STEPS=40` cuts it short. */
const { SEED, HISTORIES = SEED ? 1 : 100, STEPS = 80 } = process.env;
const seeds = range(Number(HISTORIES)).map(index => Number(SEED ?? 1) + index);

test.each(seeds)('every device ends equal to the server, with nothing lost or doubled (seed %i)', async seed => {
  // Lost requests and changes that no longer fit are logged, and are what these histories are made of.
  for (const level of ['warn', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  const clock = new ManualClock();
  const history = new History(await useTestServer({ clock }), clock, seed);
  try {
    await history.run(Number(STEPS));
  } catch (error) {
    if (SEED) console.log(history.log.join('\n'));
    throw error;
  }
});
