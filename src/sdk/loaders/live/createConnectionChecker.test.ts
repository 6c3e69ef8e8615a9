import { expect, test } from 'vitest';
import type { Connection } from '../../core/protocol/events';
import { Device } from '../../testing/Device';
import { ManualClock } from '../../testing/ManualClock';
import { createConnectionChecker } from './createConnectionChecker';

function start(answer: () => Promise<Response>) {
  const clock = new ManualClock(0);
  const probedAt: number[] = [];
  const fetch = () => (probedAt.push(clock.now()), answer());
  const checker = createConnectionChecker(new Device('http://server', { clock, fetch }).startProcess().environment);
  const reports: Connection[] = [];
  checker.onConnectionChanged(report => reports.push(report));
  return { clock, checker, probedAt, reports };
}

const status = (status: number) => async () => new Response(null, { status });

test.each([
  { answer: status(204), onLine: true, status: 204 },
  { answer: status(503), onLine: false, status: 503 },
  { answer: () => Promise.reject(new TypeError('Failed to fetch')), onLine: false, status: -1 },
  { answer: () => new Promise<Response>(() => {}), onLine: false, status: 408 },
])('a probe that ends with $status means onLine $onLine', async ({ answer, ...expected }) => {
  const { clock, reports } = start(answer);
  await clock.advance(7500);
  expect(reports[0]).toEqual(expected);
});

test('a host that starts offline soon looks again, and reports every probe', async () => {
  const { clock, probedAt, reports } = start(status(503));
  await clock.advance(30_000);
  expect(probedAt).toEqual([0, 1000, 15_000, 30_000]);
  expect(reports).toHaveLength(4);
});

test('a burst of questions costs one probe now and one a second later', async () => {
  const { clock, checker, probedAt } = start(status(200));
  await clock.advance(5000);
  expect(await Promise.all([1, 2, 3].map(checker.checkConnection))).toEqual([true, true, true]);
  await clock.advance(5000);
  expect(probedAt).toEqual([0, 5000, 6000]);
});
