/*
 * Runs random histories of one theme under many seeds. Each run gets a server, a household and a
 * clock of its own, and server and household share that clock, so time moves for both together.
 */
import { vi } from 'vitest';
import { startTestServer } from '../../../../server/testing/startTestServer';
import { ManualClock } from '../../testing/ManualClock';
import { History, type Theme } from './History';
import { Household } from './Household';
import { testSeeds } from './testSeeds';

async function run(theme: Theme, seed: number, steps: number[], log: string[]): Promise<void> {
  const clock = new ManualClock();
  const server = await startTestServer({ clock });
  try {
    await new History(new Household(server, clock, log), theme, seed).run(steps);
  } finally {
    // Needed after a failure too: a failing history is run again and again while it is cut down,
    // and each run starts another server.
    await server.stop();
  }
}

export function testHistories(theme: Theme): void {
  testSeeds('every device ends equal to the server, with nothing lost or doubled', {
    seeds: 70,
    steps: 80,
    timeForCutting: 45_000,
    begin() {
      // Lost requests and changes that no longer fit are logged, and are what these histories are made of.
      for (const level of ['warn', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
      return (...history) => run(theme, ...history);
    },
  });
}
