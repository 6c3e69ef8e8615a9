import { expect, test } from 'vitest';
import { type EntryValues, valueOf } from '@/shared/records/entry';
import { useTestServer } from '../testing/useTestServer';
import { inWords } from './inWords';
import { categoryPlans, templatePlans } from './templatePlans';
import { templateWord } from './templateWords';

test('every text of the templates has a whole row of words', () => {
  const missing = new Set<string>();
  const say = (english: string) => {
    // The last column, whose words are never the English ones.
    if (templateWord(english, 'zh') === english) missing.add(english);
    return english;
  };
  for (const { title, description } of categoryPlans) [title, description].forEach(say);
  for (const plan of templatePlans) inWords(plan, say);
  expect([...missing]).toEqual([]);
});

test.each(['de', 'ru', 'zh'] as const)(
  'the templates are whole and stay apart from other languages: %s',
  async language => {
    const server = await useTestServer();
    const english = await server.guest.call('GET templates');
    const headers = { 'accept-language': language };
    const own = await server.guest.call('GET templates', { headers });
    expect(own.templates.map(({ id }) => id)).toEqual(english.templates.map(({ id }) => id));
    expect(await server.guest.call('GET templates')).toEqual(english);

    const budget = own.templates.find(({ id }) => id === 7)!;
    expect(budget.name).toBe(templateWord('Renovation budget', language));
    const at = { params: { listAllId: budget.listToClone!.shortId } };
    const fields = await server.guest.call('GET lists/:listAllId/elements', at);
    const left = fields.find(({ name }) => name === templateWord('Left', language))!;
    const entries: EntryValues[] = await server.guest.call('POST lists/:listAllId/entries/filter', { ...at, body: {} });
    expect(entries.map(entry => valueOf(entry, left, 'value'))).toEqual([60, 150, 750, -15, 200]);
  },
);
