/*
 * Checks what a paste writes into a field, first for cells copied by this app and then for plain
 * text. Copied cells go through `copiedOf` and back through `pastedValuesOf`, while plain texts
 * are passed without an exact value. An empty result means that nothing is to be saved.
 */
import { expect, test } from 'vitest';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import { dateFormats, decimalFormats, timeFormats } from '@/shared/constants/formats';
import type { Element, ElementCategoryName } from '@/shared/records/element';
import { copiedOf, pastedValuesOf } from './cellClipboard';

/** The keys below are written with "U" for the field's uuid, and with "V" for that of another field. */
const [U, V] = ['2f1d7a54-7a1b-4c58-9a07-0d9b3f6f3c11', '9c0e6b1e-51f3-4d0a-8f5e-6a1f0c7b2d22'];
/**
 * Replaces the short keys in the JSON text, so it works for objects as well as for pasted strings
 * that contain such keys.
 */
const withUuids = <Values>(values: Values): Values =>
  JSON.parse(JSON.stringify(values).replaceAll('U_', `${U}_`).replaceAll('V_', `${V}_`));
const fieldOf = (type: ElementCategoryName, elementData = {}) =>
  ({ uuid: U, elementcategory: elementCategoryByName(type).id, elementData }) as Element;
/**
 * In this notation the dot groups thousands: "1.200" is 1200 and "1.200,5" is 1200.5.
 */
const formats = {
  dateFormat: dateFormats.DMY_DOT,
  timeFormat: timeFormats.CLOCK_12,
  decimalFormat: decimalFormats.DECIMAL_COMMA,
};
const noon = '2027-03-04T12:00:00.000Z';

// Includes values that a careless check would lose: 0, false, null, and a text that looks like
// JSON. 1.234 must come back from the exact value, since its text would be read as 1234 here.
test.each<[ElementCategoryName, Record<string, unknown>]>([
  ['Textfield', { U_text: '[1, 2]', U_textType: 'markdown' }],
  ['Number', { U_number: 1.234 }],
  ['Number', { U_number: 0 }],
  ['Link', { U_link: 'https://example.com' }],
  ['Categories', { U_categories: [12, 15] }],
  ['Dependencies', { U_references: ['a'] }],
  ['Checkbox', { U_checked: false }],
  ['Date', { U_date: noon, U_endDate: null, U_duration: '2 day', U_hasTime: true }],
])('a copied %s arrives as it was, without what is derived from it', (type, values) => {
  // The extra sort key stands for derived data, and `toEqual` fails if it is copied along.
  const copied = copiedOf(withUuids({ ...values, U_categories_sort: [{}] }), fieldOf(type));
  expect(pastedValuesOf(copied, fieldOf(type), formats)).toEqual(withUuids(values));
});

test('a copied value replaces the whole old one, also by what it lacks', () => {
  const paste = (type: ElementCategoryName, values = {}) =>
    pastedValuesOf(copiedOf(withUuids(values), fieldOf(type)), fieldOf(type), formats);
  // Without these nulls, the cell pasted into would keep its old end, duration and time setting.
  const noEnd = { U_endDate: null, U_duration: null, U_hasTime: null };
  expect(paste('Date', { U_date: noon })).toEqual(withUuids({ U_date: noon, ...noEnd }));
  expect(paste('Checkbox')).toEqual(withUuids({ U_checked: null }));
});

// A text shaped like a copied cell of another field writes nothing, not even into a text field,
// whereas other JSON is kept there as text. 31 February and a day followed by an unreadable time
// are refused as a whole. Expected dates use month 2 for March, as `Date` counts from 0.
test.each<[ElementCategoryName, string, Record<string, unknown>]>([
  ['Number', '12 apples', { U_number: 12 }],
  ['Number', '1.200,5', { U_number: 1200.5 }],
  ['Number', '€ 12,5 each', { U_number: 12.5 }],
  ['Number', '1.200', { U_number: 1200 }],
  ['Number', 'apples', {}],
  ['Number', ' ', {}],
  ['Date', noon, { U_date: noon, U_hasTime: true, U_endDate: null }],
  ['Date', '4.3.2027', { U_date: new Date(2027, 2, 4).toISOString(), U_hasTime: false, U_endDate: null }],
  [
    'Date',
    '4.3.2027 2:30 PM',
    { U_date: new Date(2027, 2, 4, 14, 30).toISOString(), U_hasTime: true, U_endDate: null },
  ],
  ['Date', '4.3.2027 soon', {}],
  ['Date', '2027-02-31', {}],
  ['Date', '{"U_date":"soon","U_hasTime":true}', {}],
  ['Checkbox', 'true', {}],
  ['Categories', '{"V_categories":[1]}', {}],
  ['Categories', '{"U_categories":["1"]}', {}],
  ['Textfield', '{"U_text":"<b>","U_textType":"html"}', { U_text: '<b>' }],
  ['Formula', '{"U_value":3}', {}],
  ['Files', '{"U_files":[3]}', {}],
  ['Textfield', '{"V_date":null,"V_hasTime":null}', {}],
  ['Textfield', '{"name":"app","V_date":null}', { U_text: '{"name":"app","V_date":null}' }],
  ['Link', '{}', { U_link: '{}' }],
])('into a %s, %s', (type, text, written) => {
  expect(pastedValuesOf({ text: withUuids(text) }, fieldOf(type), formats)).toEqual(withUuids(written));
});
