import { expect, onTestFinished, test } from 'vitest';
import { languages } from '@/shared/constants/languages';
import { VoxnikLanguageService } from '@/localization/VoxnikLanguageService';
import { loadIconNames } from './loadIconNames';

const { selectLanguage } = VoxnikLanguageService;

test('glyphs are named in the language in use, with their endings; brands keep their names', async () => {
  onTestFinished(async () => void (await selectLanguage('en')));
  const glyphs = ['tree', 'arrow-circle-o-left', 'calendar-check-o', 'cc-visa', 'android'];
  expect(glyphs.map(await loadIconNames())).toEqual([
    'tree',
    'arrow circle o left',
    'calendar check o',
    'cc visa',
    'android',
  ]);
  await selectLanguage('de');
  expect(glyphs.map(await loadIconNames())).toEqual([
    'Baum',
    'Pfeil im Kreis nach links',
    'Kalender mit Häkchen',
    'cc visa',
    'android',
  ]);
});

test('every language names the same glyphs', async () => {
  const files = import.meta.glob<Record<string, object>>('../../shared/texts/??/iconNames.ts', { eager: true });
  const keys = Object.values(files).map(words => Object.values(words).flatMap(Object.keys));
  expect(keys).toEqual(Array(Object.keys(languages).length - 1).fill(keys[0]));
});
