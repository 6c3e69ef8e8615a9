import { elementCategoryOf } from '../constants/elementCategories';
import { addTime, HOUR, startOf } from '../dates/zonedTime';
import { deriveValues } from '../entries/deriveValues';
import { listSchema } from '../entries/listSchema';
import type { Element } from '../records/element';
import type { EntryValues, SavedEntry } from '../records/entry';
import type { List } from '../records/list';
import { makeWriteContext } from './makeWriteContext';
import { makeEntry, testNow, testUsers } from './records';
import { seededRandom } from './seededRandom';

const words = ['Buy', 'call', 'Report', 'milk', 'Äpfel', 'review', 'plan', 'Trip', 'quarterly', 'zebra', '42', 'tax'];

export interface RandomOptions {
  seed?: number;
  /** Dates lie within 45 days of it. */
  now?: string;
  userIds?: readonly number[];
}

/** Makes values for any list's text, number, link, date, checkbox, label and member fields: many empty, many equal. */
export function randomValues(elements: readonly Element[], options: RandomOptions = {}): () => EntryValues {
  const { seed = 1, now = testNow, userIds = testUsers.map(user => user.id) } = options;
  const { below, pick, some } = seededRandom(seed);
  const today = startOf(Date.parse(now), 'day', 'Europe/Berlin');
  const days = Array.from({ length: 91 }, (_, index) => addTime(today, index - 45, 'day', 'Europe/Berlin'));

  function date() {
    const day = pick(below(2) ? days.slice(42, 49) : days);
    const hasTime = below(3) === 0;
    const duration = below(8) === 0 ? '3 day' : null;
    return { date: new Date(day + (hasTime ? below(23) * HOUR : 0)).toISOString(), hasTime, duration };
  }

  function valuesOf(element: Element): EntryValues {
    const isEmpty = !element.isPrimary && below(4) === 0;
    const labelIds = element.elementData.predefinedCategories?.map(label => label.id) ?? [];
    switch (elementCategoryOf(element)?.name) {
      case 'Textfield':
        return { text: isEmpty ? '' : `${pick(words)} ${pick(words)}` };
      case 'Number':
        return { number: isEmpty ? null : (below(60) - 20) / 2 };
      case 'Link':
        return { link: isEmpty ? '' : `https://example.${pick(['com', 'org'])}/${below(9)}` };
      case 'Date':
        return isEmpty ? { date: null, hasTime: false, duration: null } : date();
      case 'Checkbox':
        return { checked: below(2) === 0 };
      case 'Categories':
        return { categories: element.elementData.multiple ? some(labelIds) : [pick(labelIds)] };
      case 'Persons':
        return { persons: some(userIds) };
      default:
        return {};
    }
  }

  return () => {
    const values: EntryValues = { sortOrder: below(2) ? below(5000) : String(below(5000)) };
    for (const element of elements)
      for (const [name, value] of Object.entries(valuesOf(element))) values[`${element.uuid}_${name}`] = value;
    return values;
  };
}

/** Saved entries with the ids 1 to `count`, shaped as if they had come over the network. */
export function randomEntries(
  { list, elements }: { list: List; elements: readonly Element[] },
  count: number,
  options: RandomOptions = {},
): SavedEntry[] {
  const { context } = makeWriteContext(listSchema(list, elements));
  const nextValues = randomValues(elements, options);
  const { below, pick } = seededRandom((options.seed ?? 1) + 1);
  return Array.from({ length: count }, (_, index) => {
    const created_at = new Date(Date.parse(options.now ?? testNow) - below(24 * 60) * HOUR).toISOString();
    const created_by = options.userIds ? pick(options.userIds) : pick(testUsers).id;
    const values = { listId: list.id, created_at, created_by, ...deriveValues(context, {}, nextValues()) };
    return Object.freeze(JSON.parse(JSON.stringify(makeEntry(index + 1, values))));
  });
}
