import { IntlMessageFormat } from 'intl-messageformat';
import { englishTexts } from '@/shared/texts/englishText';
import { fillPlurals } from '@/shared/texts/fillPlurals';

interface Exceptions {
  sameAsEnglish: readonly string[];
  otherValues: readonly string[];
}

const sorted = (items: string[]) => [...new Set(items)].sort().join(' ');

function valueNames(text: string) {
  const expressions = [...text.matchAll(/\{\{(.*?)\}\}/gs)].map(match => match[1]!.replace(/'[^']*'/g, ''));
  const counted = [...text.matchAll(/\{\s*(\w+)\s*,\s*plural/g)].map(match => match[1]!);
  return sorted([...expressions, ...counted].join(' ').match(/[a-z_]\w*/gi) ?? []);
}

/** Line breaks are the translator's choice; links and emphasis are not, nor are the links and lines of Markdown. */
const tags = (text: string) =>
  sorted(
    text
      .replace(/[^\S\n]/g, '')
      .replace(/<br\/?>/g, '')
      .match(/<\/?[a-z][^>]*>|\]\(|^---$/gm) ?? [],
  );

/** The plural forms that a language uses for whole numbers, and "other", which every plural must have. */
function pluralForms(language: string) {
  const rules = new Intl.PluralRules(language);
  return new Set(['other', ...Array.from({ length: 200 }, (_, count) => rules.select(count))]);
}

/** Checks that every plural form is there, and that the page reads the pattern as the format's own library does. */
function areGoodPlurals(text: string, language: string) {
  const pattern = text.replace(/\{\{.*?\}\}/gs, '');
  const plurals = pattern.split(/(?=\{\s*\w+\s*,\s*plural)/).filter(part => /^\{\s*\w+\s*,/.test(part));
  const forms = [...pluralForms(language)];
  if (plurals.some(plural => forms.some(form => !new RegExp(`\\b${form}\\s*\\{`).test(plural)))) return false;
  try {
    const format = new IntlMessageFormat(pattern, language, undefined, { ignoreTag: true });
    const names = valueNames(pattern).split(' ');
    return [0, 1, 2, 5, 21, 1234].every(count => {
      const values = Object.fromEntries(names.map((name, index) => [name, count + index]));
      return fillPlurals(pattern, language, values) === format.format(values);
    });
  } catch {
    return false;
  }
}

const hasWords = (text: string) => /\p{L}/u.test(text.replace(/\{\{.*?\}\}|<.*?>|Voxnik/gs, ''));

/** One line for each row of a table that does not fit its English row. */
export function findTableProblems(
  table: Readonly<Record<string, string>>,
  language: string,
  { sameAsEnglish, otherValues }: Exceptions = { sameAsEnglish: [], otherValues: [] },
): string[] {
  const english: Record<string, string | undefined> = englishTexts;
  return Object.entries(table).flatMap(([key, text]) => {
    const original = english[key];
    if (original === undefined) return `${key}: no such key`;
    if (!text.trim()) return `${key}: empty`;
    const isSame = language !== 'en' && text === original && hasWords(text);
    if (isSame !== sameAsEnglish.includes(key))
      return isSame ? `${key}: still English` : `${key}: listed as the same, but is not`;
    if (!otherValues.includes(key)) {
      if (valueNames(text) !== valueNames(original)) return `${key}: other placeholders`;
      if (tags(text) !== tags(original)) return `${key}: other markup`;
    }
    return /\{\s*\w+\s*,\s*plural/.test(text) && !areGoodPlurals(text, language) ? `${key}: broken plural` : [];
  });
}
