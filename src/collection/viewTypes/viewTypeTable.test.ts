import { expect, test } from 'vitest';
import { makeElement } from '@/shared/testing/records';
import { missingFieldsOf, viewTypeTable } from './viewTypeTable';

test.each([
  ['KANBAN', [], ['Categories']],
  ['KANBAN', ['Persons'], []],
  ['GANTT', ['Date'], ['Subentries', 'Dependencies']],
  ['WIKI', [], ['Textfield']],
  ['WIKI', ['Textfield'], []],
] as const)('%s, with %j beside the primary text, lacks %j', (type, names, missing) => {
  const fields = [makeElement(1, 'Textfield', { isPrimary: true }), ...names.map(name => makeElement(2, name))];
  expect(missingFieldsOf(viewTypeTable[type], fields)).toEqual(missing);
});
