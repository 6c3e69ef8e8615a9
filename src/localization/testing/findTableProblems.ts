import { IntlMessageFormat } from 'intl-messageformat';
import { englishTexts } from '@/shared/texts/englishText';
import { fillPlurals } from '../fillPlurals';
import { isPluralPattern } from '../t';

const sorted = (items: string[]) => [...new Set(items)].sort().join(' ');

function valueNames(text: string) {
  const expressions = [...text.matchAll(/\{\{(.*?)\}\}/gs)].map(match => match[1]!.replace(/'[^']*'/g, ''));
  const counted = [...text.matchAll(/\{\s*(\w+)\s*,\s*plural/g)].map(match => match[1]!);
  return sorted([...expressions, ...counted].join(' ').match(/[a-z_]\w*/gi) ?? []);
}

/** Line breaks are the translator's choice; links and emphasis are not. */
const tags = (text: string) =>
  sorted(
    text
      .replace(/[^\S\n]/g, '')
      .replace(/<br\/?>/g, '')
      .match(/<\/?[a-z][^>]*>/g) ?? [],
  );

/** The page must make of a pattern what the format's own library does. */
function isReadable(pattern: string, language: string) {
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

/** One line for each row of a table that does not fit its English row. Missing rows are allowed. */
export function findTableProblems(table: Readonly<Record<string, string>>, language: string): string[] {
  const english: Record<string, string | undefined> = englishTexts;
  return Object.entries(table).flatMap(([key, text]) => {
    const original = english[key];
    if (original === undefined) return `${key}: no such key`;
    if (!text.trim()) return `${key}: empty`;
    if (valueNames(text) !== valueNames(original)) return `${key}: other placeholders`;
    if (tags(text) !== tags(original)) return `${key}: other markup`;
    return isPluralPattern(text) && !isReadable(text, language) ? `${key}: broken plural` : [];
  });
}
