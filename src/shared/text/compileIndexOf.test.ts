import { range } from 'es-toolkit';
import { expect, test } from 'vitest';
import { seededRandom } from '../testing/seededRandom';
import { compileIndexOf } from './compileIndexOf';

test('a part is found where the language finds it, however often both repeat themselves', () => {
  const random = seededRandom(1);
  const word = (longest: number) =>
    range(random.below(longest) + 1)
      .map(() => random.pick(['a', 'a', 'b']))
      .join('');
  for (let round = 0; round < 5000; round++) {
    const part = word(6).repeat(random.below(9) + 1) + word(3);
    const text = word(20) + part.slice(random.below(2)) + word(3) + part + word(9);
    const from = random.below(20);
    expect([text, part, from, compileIndexOf(part)(text, from)]).toEqual([text, part, from, text.indexOf(part, from)]);
  }
});

test("a long part is looked for in a long text that repeats the part's beginning", () => {
  const part = `${'a'.repeat(200_000)}b${'a'.repeat(200_000)}`;
  const indexOf = compileIndexOf(part);
  expect([indexOf('a'.repeat(1_000_000)), indexOf('a'.repeat(500_000) + part)]).toEqual([-1, 500_000]);
});
