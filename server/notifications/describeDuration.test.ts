import { beforeAll, expect, test } from 'vitest';
import { inLanguage, learnLanguages } from '../core/speech';
import { describeDuration } from './describeDuration';

beforeAll(learnLanguages);

test.each([
  ['en', '1 day', 'for 1 day'],
  ['de', '2 week', 'für 2 Wochen'],
  ['ru', '8 day', '(8 дней)'],
  ['ko', '2 month', '(2개월)'],
  ['ru', 'soon', '(soon)'],
])('in "%s", %s reads %s', (language, duration, words) => {
  expect(inLanguage(language, () => describeDuration(duration))).toBe(words);
});
