import { expect, test } from 'vitest';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import type { Element } from '@/shared/records/element';
import { newUuid } from '@/shared/uuid';
import { getReadableFormulaString } from './getReadableFormulaString';

const field = (name: string, more?: object) =>
  ({ uuid: newUuid(), name, listId: 1, elementData: {}, ...more }) as Element;

const price = field('Price');
const tax = field('Tax $& fees');
const steps = field('Steps', { elementcategory: elementCategoryIds.Subentries });
const orders = field('Orders', {
  elementcategory: elementCategoryIds.References,
  elementData: { childList: { id: 2 } },
});
const total = field('Total', { listId: 2 });
const fieldsOf = (id: number) => [price, tax, steps, orders, total].filter(({ listId }) => listId === id);

const read = (formulaWithIds: string) =>
  getReadableFormulaString({ formulaWithIds, listElements: fieldsOf(1), loadElements: async id => fieldsOf(id) });

test.each([
  [`${price.uuid} * ${tax.uuid} + ${price.uuid}`, 'Price * {Tax $& fees} + Price'],
  [`sum(${orders.uuid}:${total.uuid}) / max(${steps.uuid}:${price.uuid})`, 'sum({Orders:Total}) / max({Steps:Price})'],
])('formula %#', async (stored, readable) => expect(await read(stored)).toBe(readable));

test('a field that is gone fails the formula', () => expect(read(total.uuid)).rejects.toThrow('unknown field'));
