import { expect, test } from 'vitest';
import { apps } from '@/shared/constants/apps';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import type { Element, ElementCategoryName } from '@/shared/records/element';
import { getPossibleElementsForEmailField, newEmailHash, withDefaultFields } from './emailSettings';

const field = (id: number, type: ElementCategoryName, others: Partial<Element> = {}) =>
  ({
    id,
    elementcategory: elementCategoryIds[type],
    isPrimary: id === 1,
    resourceTags: [],
    ...others,
  }) as unknown as Element;
const tagged = (tag: string) => ({ resourceTags: [{ appType: 'todos', tag }] }) as unknown as Partial<Element>;

test('a mail finds its fields by their tags in the to-do app, else by their types, and never one that was cleared', () => {
  const fields = [
    field(1, 'Textfield', tagged('title')),
    field(2, 'Textfield'),
    field(3, 'Textfield', tagged('notes')),
    field(4, 'Files', tagged('files')),
    field(5, 'Persons'),
    field(6, 'Date'),
  ];
  expect(withDefaultFields({}, fields, apps.todos)).toEqual({ subject: 1, body: 3, attachments: 4 });
  expect(withDefaultFields({}, fields, apps.base)).toEqual({ subject: 1, body: 2, attachments: 4, assignTo: 5 });
  expect(withDefaultFields({ body: null, subject: 2 }, fields, apps.base)).toMatchObject({ body: null, subject: 2 });

  const offered = (part: 'body' | 'sender' | 'date') =>
    getPossibleElementsForEmailField(part, fields, { subject: 1, body: 2 }).map(({ id }) => id);
  expect([offered('body'), offered('sender'), offered('date')]).toEqual([[2, 3], [3], [6]]);
});

test("an address's secret is long and never the same", () => {
  const made = Array.from({ length: 50 }, newEmailHash);
  expect(new Set(made).size).toBe(50);
  expect(made.every(hash => /^[\da-v]{26}$/.test(hash))).toBe(true);
});
