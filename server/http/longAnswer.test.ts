import { text } from 'node:stream/consumers';
import { expect, test } from 'vitest';
import { useTestServer } from '../testing/useTestServer';
import type { Exchange } from './identifyCaller';
import { LongAnswer, sparingMemory } from './longAnswer';

const long = `"${'😀'.repeat(700_000)}\n`;

test.each<[string, unknown]>([
  ['a list', [long, { a: 1 }, [], undefined, null]],
  ['a record', { entries: [{ uuid: 'a', text: long }, 2], left: undefined, 'a "b"': { c: long }, time: new Date(0) }],
  ['many short records', Array.from({ length: 100_000 }, (_, id) => ({ id, name: `Name ${id}` }))],
])('%s comes in pieces with the same text as in one', async (_, answer) => {
  const http = { request: { headers: {} }, reply: { hasHeader() {}, type() {}, header() {} } } as unknown as Exchange;
  const long = new LongAnswer();
  for (const _ of long.print(answer));
  expect(JSON.parse(await text(long.send(http)))).toEqual(JSON.parse(JSON.stringify(answer)));
});

test('only a long answer is taken apart, and one that no memory could hold is refused', async () => {
  const server = (await useTestServer()).context;
  expect(sparingMemory(server, [long])).toEqual([long]);
  expect(sparingMemory(server, [long, long, long])).toBeInstanceOf(LongAnswer);
  server.settings.memory = 5_000_000;
  expect(() => sparingMemory(server, [long, long, long, long])).toThrow('too much');
});
