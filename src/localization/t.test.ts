import { afterEach, expect, test } from 'vitest';
import type { TextKey } from '@/shared/texts/TextKey';
import { appConfigProvider } from '@/shell/appConfig';
import { loader } from '@/shell/loader';
import { languageFiles, type TextTable } from './languageFiles';
import { t } from './t';
import { findTableProblems } from './testing/findTableProblems';
import { loadLaterTexts } from './textTables';
import { translateInContext } from './translateInContext';
import { VoxnikLanguageService } from './VoxnikLanguageService';

const { selectLanguage, getSelectedLanguage } = VoxnikLanguageService;
const shipped = { ...languageFiles };
const table = (startTexts: TextTable) => ({ start: loader(async () => ({ startTexts })) });

afterEach(async () => {
  Object.assign(languageFiles, shipped);
  await selectLanguage('en');
});

test('start texts are there at once; asking for another fetches the rest', async () => {
  expect([t('BUTTONS.OK'), t('USER_COUNT', { users: 1 })]).toEqual(['OK', '']);
  await expect.poll(() => t('USER_COUNT', { users: 1 }), { timeout: 20_000 }).toBe('1 user');
});

test('a row comes from the language, else from English, each with its own plural rules', async () => {
  await loadLaterTexts();
  languageFiles.ru = table({
    USER_COUNT: '{ users, plural, one {# один} few {# несколько} other {# много} } {{ who }}',
  });
  await selectLanguage('RU-ru');
  expect([21, 3, 5].map(users => t('USER_COUNT', { users, who: '#' }))).toEqual([
    '21 один #',
    '3 несколько #',
    '5 много #',
  ]);
  expect(t('GROUP_COUNT', { groups: 21 })).toBe('21 groups');
  expect(t('NO_SUCH_KEY' as TextKey)).toBe('');
});

test('the latest choice wins over a table that arrives later, and a failed one changes nothing', async () => {
  let arrive!: (texts: { startTexts: TextTable }) => void;
  languageFiles.de = { start: loader(() => new Promise(resolve => (arrive = resolve))) };
  languageFiles.fr = table({ 'BUTTONS.YES': 'Oui' });
  languageFiles.ru = { start: loader(() => Promise.reject(new Error('offline'))) };

  const slow = selectLanguage('de');
  await selectLanguage('fr');
  arrive({ startTexts: { 'BUTTONS.YES': 'Ja' } });
  await slow;
  await expect(selectLanguage('ru')).rejects.toThrow('offline');
  expect([getSelectedLanguage().key, t('BUTTONS.YES')]).toEqual(['fr', 'Oui']);
});

test.each([
  ['BUTTONS.NO', 'No'],
  [{ translateId: 'NO_SUCH_KEY' }, 'Yes'],
  [undefined, 'Yes'],
])('a flavour that answers %j', (answer, text) => {
  appConfigProvider.set('translationTransformer', () => answer);
  expect(translateInContext('BUTTONS.YES', {})).toBe(text);
});

test.each([
  ['ELEMENT_SETTINGS.MIGRATION_SUMMARY', 'Zu <b>{{selected}}</b> von <b>{{ current }}</b>', undefined],
  ['ELEMENT_SETTINGS.MIGRATION_SUMMARY', 'Zu <b>{{ selected }}</b>', 'other placeholders'],
  ['WUNDERLIST_IMPORT.STEP_1', '<a href="https://evil.org" target="_blank">{{ link }}</a>', 'other markup'],
  ['USER_COUNT', '{ users, plural, one {1 Person} }', 'broken plural'],
  ['USER_COUNT', '{ users, plural, =0 {Niemand} one {1 Person} other {# Personen} }', undefined],
  ['USER_COUNT', '{ users, plural, offset:1 one {Du und 1} other {Du und #} }', 'broken plural'],
  ['USER_COUNT', '{ users, plural, other {# Personen} }', 'broken plural'],
  ['BUTTONS.DELETE', 'Delete', 'still English'],
  ['BUTTONS.OKAY', 'Gut', 'no such key'],
])('the table check of %s: %s', (key, text, problem) => {
  expect(findTableProblems({ [key]: text }, 'de')).toEqual(problem ? [`${key}: ${problem}`] : []);
});
