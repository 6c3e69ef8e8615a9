import { range } from 'es-toolkit';
import { test, vi } from 'vitest';
import { startTestServer } from '../../../../server/testing/startTestServer';
import { ManualClock } from '../../testing/ManualClock';
import { History, type Theme } from './History';
import { Household } from './Household';

/** `HISTORIES=2000` runs more of each theme, from `SEED` on. `SEED=17 STEPS=3,8,9` repeats one that was cut down. */
const { SEED, STEPS, HISTORIES = SEED ? 1 : 70 } = process.env;
const TIME_FOR_CUTTING = 45_000;

interface Failure {
  steps: number[];
  error: unknown;
  log: string[];
}

async function failureOf(theme: Theme, seed: number, steps: number[]): Promise<Failure | undefined> {
  const clock = new ManualClock();
  const server = await startTestServer({ clock });
  const household = new Household(server, clock);
  try {
    await new History(household, theme, seed).run(steps);
    return undefined;
  } catch (error) {
    return { steps, error, log: household.log };
  } finally {
    await server.stop();
  }
}

/** Leaves out ever shorter runs of steps, for as long as the history still fails. */
async function cutDown(theme: Theme, seed: number, failure: Failure): Promise<Failure> {
  const end = performance.now() + TIME_FOR_CUTTING;
  for (let length = failure.steps.length >> 1; length > 0; length >>= 1) {
    for (let from = failure.steps.length - length; from >= 0 && performance.now() < end; from -= length) {
      failure = (await failureOf(theme, seed, failure.steps.toSpliced(from, length))) ?? failure;
    }
  }
  return failure;
}

export function testHistories(theme: Theme): void {
  let hasCutOne = false;

  test.each(range(Number(HISTORIES)).map(index => Number(SEED ?? 1) + index))(
    'every device ends equal to the server, with nothing lost or doubled (seed %i)',
    { timeout: 2 * TIME_FOR_CUTTING },
    async seed => {
      // Lost requests and changes that no longer fit are logged, and are what these histories are made of.
      for (const level of ['warn', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
      const failure = await failureOf(theme, seed, STEPS?.split(',').map(Number) ?? range(80));
      if (!failure) return;
      // One fault tends to fail many seeds.
      if (hasCutOne) throw failure.error;
      hasCutOne = true;
      const { steps, log, error } = STEPS ? failure : await cutDown(theme, seed, failure);
      console.log([`SEED=${seed} STEPS=${steps}`, ...log].join('\n'));
      throw error;
    },
  );
}
