/*
 * Pins down how placeholders are cut out, evaluated and joined again, first with literal texts
 * through `fillText` and `fillParts`, then with table keys through `englishText`.
 */
import { expect, test } from 'vitest';
import { englishText } from './englishText';
import { fillParts, fillText, type TextValues } from './fillText';

// Each row is a text, its values and the expected result. Unsupported expressions such as
// `a.length` leave tokens unread and so give an empty string, as do inherited names like
// `constructor`. Quoted choices are single tokens, so the `?` in 'a ? b' is no operator. After
// 'cut...' a lone dot is dropped, but the three dots of the text stay. Single braces are no
// placeholder, so the plural passes through untouched.
test.each<[string, TextValues, string]>([
  ['{{a}}, {{ ::a }}, {{ a\u00a0}}', { a: 'x' }, 'x, x, x'],
  ['[{{ missing }}{{ nothing }}] {{ zero }}', { nothing: null, zero: 0 }, '[] 0'],
  ['{{ a }} {{ b }}', { a: '{{ b }} $& <3', b: "' + a" }, "{{ b }} $& <3 ' + a"],
  ['Delete {{ a }}?', { a: 'x\u202ey' }, 'Delete xy?'],
  ['[{{ constructor }}{{ __proto__ }}]', {}, '[]'],
  ['[{{ a.length }}{{ a() }}{{ a ? a }}{{ a + }}{{ }}]', { a: 'x' }, '[]'],
  ['{{ n - 1 }} {{ n + 1 }} [{{ missing - 1 }}]', { n: 3 }, '2 4 []'],
  ["{{ n === 1 ? 'a ? b' : n === 2 ? 'c : d' : 'e' }}", { n: 2 }, 'c : d'],
  ['{{ a }}. {{ a }}... {{ b }}.', { a: 'cut...', b: 'whole' }, 'cut... cut...... whole.'],
  ['{ n, plural, one {1 user} other {# users} }', { n: 1 }, '{ n, plural, one {1 user} other {# users} }'],
])('fills %s', (text, values, filled) => {
  expect(fillText(text, values)).toBe(filled);
});

// The same key gives two wordings: with a `displayString` it quotes the name, without one it falls
// back to a general phrase. The counts 1 and 0 select 'field' and 'items'.
test('works out the expressions of the table', () => {
  const failed = 'STORE.ERROR_MESSAGES.UPDATE_ENTRY_FAILED';
  expect(englishText(failed, { displayString: 'Milk' })).toBe('We were unable to update "Milk", sorry about that.');
  expect(englishText(failed)).toBe('We were unable to update one of your tasks, sorry about that.');
  expect(englishText('EXPORT_LIST_DIALOG.SUMMARY', { columns: 1, rows: 0, exportFormat: 'csv' })).toBe(
    'Exporting 1 field and 0 items as csv.',
  );
});

// The `<b>` of the text sits at an even place and skips `escape`, while the value at the odd place
// goes through it. This `escape` replaces just `<`, which is why the `>` of the value survives.
test('escapes the values and leaves the markup of the text', () => {
  expect(fillText('<b>{{ name }}</b>', { name: '<i>' }, value => value.replaceAll('<', '&lt;'))).toBe('<b>&lt;i></b>');
});

// `fillParts` does not join or stringify, so the very object passed in comes back between its
// neighbours. `link` has no `props`, hence the closing dot stays.
test('hands values on as they are, so that one can be an element', () => {
  const link = { href: '/' };
  expect(fillParts('See {{ link }}.', { link })).toEqual(['See ', link, '.']);

  // The dot is looked for in `props.children`. As that text ends with one, the sentence's own dot
  // is removed, and the last part remains as an empty string rather than vanishing from the array.
  const shortened = { props: { children: 'A long na...' } };
  expect(fillParts('See {{ shortened }}.', { shortened })).toEqual(['See ', shortened, '']);
});
