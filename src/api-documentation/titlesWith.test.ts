import { expect, test } from 'vitest';
import { titlesWith } from './titlesWith';

test.each([
  ['', 'Get OAuth tokens, Errors, '],
  ['oauth', 'Get OAuth tokens'],
  ['OAUTH T', 'Get OAuth tokens'],
  ['!oauth', 'Errors, '],
  ['!', ''],
  ['(', ''],
])('"%s" finds "%s"', (query, titles) => {
  const all = [{ title: 'Get OAuth tokens' }, { title: 'Errors' }, { title: '' }];
  const found = titlesWith(query, all).map(({ title }) => title);
  expect(found.join(', ')).toBe(titles);
});
