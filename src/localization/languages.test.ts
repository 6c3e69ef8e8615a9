import { expect, test } from 'vitest';
import { englishTexts } from '@/shared/texts/englishText';
import { findTableProblems } from './testing/findTableProblems';

type Exceptions = NonNullable<Parameters<typeof findTableProblems>[2]>;
type Tables = Record<string, Record<string, string>>;

const tables = import.meta.glob<Tables>([
  '../shared/texts/??/{start,error,mail}Texts.ts',
  '../shared/texts/??/later/*.ts',
]);
const exceptions = import.meta.glob<Exceptions>('../shared/texts/??/exceptions.ts');

test('the English texts are in order', () => expect(findTableProblems(englishTexts, 'en')).toEqual([]));

test.each(['de', 'es', 'fr', 'it', 'ko', 'pt', 'ru', 'zh'])(
  'the texts of "%s" fit the English ones',
  async language => {
    const files = Object.keys(tables).filter(file => file.includes(`/${language}/`));
    const texts = Object.assign(
      {},
      ...(await Promise.all(files.map(async file => Object.values(await tables[file]!())))).flat(),
    );
    const allowed = await exceptions[`../shared/texts/${language}/exceptions.ts`]!();
    expect(findTableProblems(texts, language, allowed)).toEqual([]);
    expect(Object.keys(englishTexts).filter(key => !(key in texts))).toEqual([]);
  },
);
