import type { List } from '@/shared/records/list';
import { makeElement, makeEntry, makeLabel, makeList } from '@/shared/testing/records';
import type { Element } from '@/shared/records/element';
import { valueKey, type Entry } from '@/shared/records/entry';

/** A list that no server knows. */
export const sampleList: List = makeList(-1, { name: 'Orders', itemName: 'Order' });

const stages = ['Ordered', 'Packed', 'Sent'].map((name, at) =>
  makeLabel(at + 1, name, { colorHex: ['#1670e0', '#f08c1a', '#2e9e55'][at] }),
);
const title = makeElement(1, 'Textfield', { name: 'Customer', isPrimary: true });
const day = makeElement(2, 'Date', { name: 'Delivery' });
const stage = makeElement(3, 'Categories', { name: 'Stage', elementData: { predefinedCategories: stages } });
const price = makeElement(4, 'Number', { name: 'Price' });
const weight = makeElement(5, 'Number', { name: 'Weight' });
export const sampleFields: Element[] = [title, day, stage, price, weight].map(field => ({ ...field, listId: -1 }));

const customers = ['Anna Keller', 'Bert Lang', 'Clara Moss', 'Dora Weiss', 'Emil Roth', 'Fritz Abel', 'Gerda Funk'];

export const sampleEntries: Entry[] = Array.from({ length: 60 }, (_, at) => {
  const label = stages[at % 3]!;
  const name = `${customers[at % customers.length]} ${Math.floor(at / customers.length) + 1}`;
  return makeEntry(at + 1, {
    listId: -1,
    displayString: name,
    [valueKey(title, 'text')]: name,
    [valueKey(day, 'date')]: new Date(2027, at % 5, 1 + ((at * 7) % 28)).toISOString(),
    [valueKey(stage, 'categories')]: [label.id],
    [valueKey(stage, 'categories_sort')]: [label],
    [valueKey(price, 'number')]: 20 + ((at * 37) % 90),
    [valueKey(weight, 'number')]: 1 + (at % 9),
  });
});
