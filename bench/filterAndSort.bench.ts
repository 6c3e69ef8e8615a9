import { expect, test } from 'vitest';
import { dateTimeFilterModi } from '@/shared/constants/filters';
import { compileFilter } from '@/shared/filters/compileFilter';
import { valueKey, type SavedEntry } from '@/shared/records/entry';
import { compileOrder } from '@/shared/sorting/compileOrder';
import { makeTodoList } from '@/shared/testing/lists';
import { randomEntries } from '@/shared/testing/randomEntries';
import { holdAgainst, timeInTurns } from './measure';

const todos = makeTodoList();
const { fields, elements, done } = todos;
const scope = { listElements: elements, currentUser: { timezone: 'Europe/Berlin' } };
const since = '2026-02-28T23:00:00.000Z';

/** Open tasks with an "a" in their title that are due since March, by due date and title. */
function byTheRules(entries: SavedEntry[]) {
  const TERMS = [
    { elementId: fields.stage.id, modus: 'equals', negated: true, filterCategories: [done.id] },
    { elementId: fields.title.id, modus: 'contains', text: 'A' },
    { elementId: fields.dueDate.id, dateType: dateTimeFilterModi.CUSTOM, dateFrom: since },
  ];
  const order = compileOrder([{ elementId: fields.dueDate.id }, { elementId: fields.title.id }], scope);
  return order.sort(entries.filter(compileFilter({ AND: { TERMS } }, scope)));
}

function byHand(entries: SavedEntry[]) {
  const [stageKey, titleKey] = [valueKey(fields.stage, 'categories'), valueKey(fields.title, 'text')];
  const [dateKey, durationKey] = [valueKey(fields.dueDate, 'date'), valueKey(fields.dueDate, 'duration')];
  const from = Date.parse(since);
  const rows = [];
  for (const entry of entries) {
    const stage = entry[stageKey] as number[];
    if (stage.length === 1 && stage[0] === done.id) continue;
    const title = (entry[titleKey] as string).toLowerCase();
    if (!title.includes('a')) continue;
    const due = Date.parse(entry[dateKey] as string);
    if (due + parseInt((entry[durationKey] as string | null) ?? '0') * 86_400_000 >= from)
      rows.push({ entry, due, title });
  }
  rows.sort((a, b) => a.due - b.due || (a.title < b.title ? -1 : a.title > b.title ? 1 : a.entry.id - b.entry.id));
  return rows.map(row => row.entry);
}

test('filtering by three terms and sorting by two keys', () => {
  const large = randomEntries(todos, 100_000);
  const small = large.slice(0, 10_000);
  expect(byTheRules(small).map(entry => entry.id)).toEqual(byHand(small).map(entry => entry.id));

  const ms = timeInTurns({
    small: () => byTheRules(small),
    smallFloor: () => byHand(small),
    large: () => byTheRules(large),
    largeFloor: () => byHand(large),
  });
  holdAgainst('filter and sort 10,000 entries', { value: ms.small, floor: ms.smallFloor, atMost: 2.5 });
  holdAgainst('filter and sort 100,000 entries', { value: ms.large, floor: ms.largeFloor, atMost: 2 });
  // The loop is n log n. Its own growth is the measure, because ten times the entries also outgrow the processor's
  // caches.
  const growth = { value: ms.large / ms.small, floor: ms.largeFloor / ms.smallFloor, unit: 'times' };
  holdAgainst('growth from 10,000 to 100,000 entries', { ...growth, atMost: 1.3 });
});
