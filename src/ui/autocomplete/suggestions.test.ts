import { expect, test } from 'vitest';
import { endsWithTrigger, matchingSuggestions, menuPlacement, queryAt } from './suggestions';

/** "|" stands for the caret. */
const typed = (text: string) => [text.replace('|', ''), text.indexOf('|')] as const;

test.each([
  ['@|', true],
  ['Hi\n@|\n', true],
  ['Hi @| there', false],
  ['ann@|', false],
])('the menu opens by itself for %j: %s', (text, opens) => {
  expect(endsWithTrigger(...typed(text), '@')).toBe(opens);
});

test.each([
  ['Hi @|', ''],
  ['Hi @jo|there', 'jo'],
  ['Hi @jo |', null],
  ['Hi |', null],
  ['Hi |@jo', null],
])('the query of %j is %j', (text, query) => {
  expect(queryAt(...typed(text), '@', 3)).toBe(query);
});

test('suggestions match literally, by name or value in any case, and at most 25 do', () => {
  const items = Array.from({ length: 30 }, (_, at) => ({ key: `John (${at})`, value: `doe${at}` }));
  expect(matchingSuggestions(items, 'jOHN')).toHaveLength(25);
  expect(matchingSuggestions(items, '(7')).toEqual([items[7]]);
  expect(matchingSuggestions(items, 'DOE29')).toEqual([items[29]]);
});

test('the menu stays inside the window', () => {
  const place = (left: number, top: number) =>
    menuPlacement({ left, top }, { width: 200, height: 100 }, { width: 1000, height: 800 });
  expect(place(100, 100)).toEqual({ left: 100, top: 120 });
  expect(place(790, 750)).toEqual({ left: 590, top: 646 });
});
