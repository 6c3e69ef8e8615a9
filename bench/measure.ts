import { expect } from 'vitest';

/** The value below which `share` (0 to 1) of the samples lie. */
export function percentile(samples: readonly number[], share: number): number {
  const sorted = samples.toSorted((a, b) => a - b);
  return sorted[Math.min(sorted.length - 1, Math.floor(share * sorted.length))] ?? NaN;
}

export const median = (samples: readonly number[]) => percentile(samples, 0.5);

/** Median milliseconds of each job. They take turns, so that a busy moment of the machine hits all alike. */
export function timeInTurns<Name extends string>(jobs: Record<Name, () => unknown>, rounds = 15): Record<Name, number> {
  const runs = Object.entries<() => unknown>(jobs).map(([name, job]) => ({ name, job, samples: [] as number[] }));
  const warmUpRounds = 3;
  for (let round = -warmUpRounds; round < rounds; round++)
    for (const { job, samples } of runs) {
      const start = performance.now();
      job();
      if (round >= 0) samples.push(performance.now() - start);
    }
  return Object.fromEntries(runs.map(({ name, samples }) => [name, median(samples)])) as Record<Name, number>;
}

/** Prints a figure beside its floor, and fails the run when it is more than `atMost` times the floor. */
export function holdAgainst(name: string, figure: { value: number; floor: number; atMost: number; unit?: string }) {
  const { value, floor, atMost, unit = 'ms' } = figure;
  const ratio = value / floor;
  console.log(
    `${name}: ${value.toFixed(2)} ${unit} against ${floor.toFixed(2)} ${unit} = ${ratio.toFixed(2)} (at most ${atMost})`,
  );
  expect.soft(ratio, name).toBeLessThanOrEqual(atMost);
}
