import { range } from 'es-toolkit';
import { test } from 'vitest';

/** `HISTORIES=2000` runs more of each kind, from `SEED` on. `SEED=17 STEPS=3,8,9` repeats one that was cut down. */
const { SEED, STEPS, HISTORIES } = process.env;

/** Runs these steps of one seed. The log tells a reader what happens. */
type Run = (seed: number, steps: number[], log: string[]) => Promise<void>;

interface Histories {
  /** Called once for each seed. What it returns may be called several times. */
  begin(): Run | Promise<Run>;
  /** The number of seeds, unless `HISTORIES` asks for others. */
  seeds: number;
  /** The number of steps of each. */
  steps: number;
  /** In ms. */
  timeForCutting: number;
}

interface Failure {
  steps: number[];
  error: unknown;
  log: string[];
}

async function failureOf(run: Run, seed: number, steps: number[]): Promise<Failure | undefined> {
  const log: string[] = [];
  try {
    await run(seed, steps, log);
    return undefined;
  } catch (error) {
    return { steps, error, log };
  }
}

/** Leaves out ever shorter runs of steps, for as long as the history still fails. */
async function cutDown(run: Run, seed: number, failure: Failure, time: number): Promise<Failure> {
  const end = performance.now() + time;
  for (let length = failure.steps.length >> 1; length > 0; length >>= 1) {
    for (let from = failure.steps.length - length; from >= 0 && performance.now() < end; from -= length) {
      failure = (await failureOf(run, seed, failure.steps.toSpliced(from, length))) ?? failure;
    }
  }
  return failure;
}

/** Random histories, each of which repeats with its seed. One that fails is cut down and printed. */
export function testSeeds(promise: string, { begin, seeds, steps: length, timeForCutting }: Histories): void {
  let hasCutOne = false;

  test.each(range(Number(HISTORIES ?? (SEED ? 1 : seeds))).map(index => Number(SEED ?? 1) + index))(
    `${promise} (seed %i)`,
    { timeout: 2 * timeForCutting },
    async seed => {
      const run = await begin();
      const failure = await failureOf(run, seed, STEPS?.split(',').map(Number) ?? range(length));
      if (!failure) return;
      // One fault tends to fail many seeds.
      if (hasCutOne) throw failure.error;
      hasCutOne = true;
      const { steps, log, error } = STEPS ? failure : await cutDown(run, seed, failure, timeForCutting);
      console.log([`SEED=${seed} STEPS=${steps}`, ...log].join('\n'));
      throw error;
    },
  );
}
