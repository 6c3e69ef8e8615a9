import { range } from 'es-toolkit';
import { expect, test, vi } from 'vitest';
import { signInWith } from '@/localization/testing/signInWith';
import { decimalFormats } from '@/shared/constants/formats';
import { valueKey, type ValueKey } from '@/shared/records/entry';
import { makeFullList } from '@/shared/testing/lists';
import { makeEntry, testUsers } from '@/shared/testing/records';
import { mount } from '@/testing/mount';
import { loadFacesOf } from '../fieldTypes';
import { VoxnikEntryCellContent } from './VoxnikEntryCellContent';

vi.mock('@/ui/permissions/mayInList', () => ({ mayInList: () => true }));

const { list, elements, fields, todo, done, labels } = makeFullList();
const files = (count: number) => range(count).map(id => ({ id, fileName: `${id}.txt`, mimetype: 'text/plain' }));
const subtask = (uuid: string, label: { id: number }) => ({
  uuid,
  displayString: uuid,
  [valueKey(fields.stage, 'categories')]: [label.id],
});

type Case = [field: keyof typeof fields, values: Partial<Record<ValueKey, unknown>>, shown: string];

test.each<Case>([
  ['number', { number: 1234.5 }, '1.234,50'],
  ['formula', { value: '3' }, '3,00'],
  ['formula', { value: '3', valueErrorMessage: 'Division by zero' }, 'Division by zero'],
  ['link', { link: '<b>example.com</b>' }, '<b>example.com</b>'],
  ['labels', { categories: [labels[2]!.id, labels[0]!.id, 7] }, 'Home Errand'],
  ['assignments', { persons: [1], persons_sort: [testUsers[0]] }, 'AD Ada'],
  ['files', { filesData: files(12) }, '12'],
  ['references', { references_sort: [{ uuid: 'a' }, { uuid: 'b', id: 4, displayString: '' }] }, 'Task Task 4'],
  ['references', { references_sort: [{ uuid: 'a', displayString: 'x'.repeat(40) }] }, `${'x'.repeat(27)}...`],
  ['references', { references_sort: [{ uuid: 'a', ACCESS_DENIED: true }, { uuid: 'b' }] }, '2'],
  ['hierarchy', {}, '-'],
  ['hierarchy', { value: '000000' }, 'Root'],
  ['hierarchy', { value: '000000.000003.000001' }, '3.1'],
  ['subentries', { references_sort: [subtask('a', done), subtask('b', todo)] }, '1/2 a b'],
])('%s: %j shows %s', async (name, values, shown) => {
  signInWith({ decimalFormat: decimalFormats.DECIMAL_COMMA });
  const listElement = fields[name];
  await loadFacesOf([listElement]);
  const entries = Object.entries(values).map(([key, value]) => [valueKey(listElement, key as ValueKey), value]);
  const listEntry = makeEntry(1, Object.fromEntries(entries));
  const { container } = await mount(
    <VoxnikEntryCellContent {...{ list, listEntry, listElement, listElements: elements }} />,
  );
  expect(container.innerText.replaceAll(/\s+/g, ' ').trim()).toBe(shown);
});
