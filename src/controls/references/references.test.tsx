import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { provideCardServices } from '@/entries/card/testing/provideCardServices';
import { loadLaterTexts } from '@/localization/textTables';
import { valueKey } from '@/shared/records/entry';
import { makeFullList } from '@/shared/testing/lists';
import { makeEntry } from '@/shared/testing/records';
import { ObservableValue } from '@/shell/ObservableValue';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { mountWithDialogs } from '@/ui/dialogs/testing/mountWithDialogs';
import { ReferencesCardValue } from '../cardValues/relationCardValues';
import { BrolixUiReferences } from './BrolixUiReferences';
import { BrolixUiReferencesSettings } from './BrolixUiReferencesSettings';

const { list, elements, fields } = makeFullList();
const inList = { list, listElements: elements };

test.each([true, false])(
  'details and card say only once that a linked list cannot be read (may edit: %s)',
  async canEdit => {
    await loadLaterTexts();
    provideCardServices({ list, elements, roleId: 'listOwner' });
    const listElement = { ...fields.references, elementData: { childList: { ACCESS_DENIED: true as const } } };
    const links = ['a', 'b', 'c'].map(uuid => ({ uuid, ACCESS_DENIED: true }));
    const listEntry$ = new ObservableValue(makeEntry(1, { [valueKey(listElement, 'references_sort')]: links }));
    await mountWithDialogs(
      <>
        <BrolixUiReferences {...{ ...inList, listElement, listEntry$, canEdit }} />
        <ReferencesCardValue class="" {...{ ...inList, listElement, listEntry: listEntry$.getValue() }} />
      </>,
    );
    for (const text of ["You don't have access to these items", 'Access denied'])
      await expect.poll(() => page.getByText(text).elements().length).toBe(1);
  },
);

test.each([
  ['References to other items', 'Create List'],
  ['References to other items 2', 'Create List'],
  ['Tasks 2', 'Tasks 2'],
])('for a field called "%s" the new list is called "%s"', async (name, newChildListName) => {
  await loadLaterTexts();
  WorkspacesAndListsLiveCache.provide(() => ({ getWorkspace: async () => ({ lists: [] }) }) as never);
  const onChange = vi.fn();
  const listElement = { ...fields.references, name, elementData: {} };
  const settings = { ...inList, listElement, onChange, modus: 'change' as const, needsMigration: true, onError() {} };
  await mountWithDialogs(<BrolixUiReferencesSettings {...settings} />);
  await expect
    .poll(() => onChange.mock.lastCall)
    .toEqual([{ elementData: { childListUUID: 'new', newChildListName } }]);
});
