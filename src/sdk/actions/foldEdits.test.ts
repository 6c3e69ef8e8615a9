import { expect, test } from 'vitest';
import type { Edit } from '@/shared/edits/Edit';
import type { ViewChanges } from '@/shared/requests/listRequests';
import { foldEdits } from './foldEdits';

type Payload = Edit<ViewChanges, 'settings'>;

const edit = (from: ViewChanges['settings'], settings: ViewChanges['settings']): Payload => ({
  settings,
  mergeBase: { settings: from },
});

test.each<[string, Payload, Payload, Payload | undefined]>([
  [
    'one goes on from the other',
    edit({ a: 1 }, { a: 2, b: 1 }),
    edit({ a: 2, b: 1, c: 1 }, { a: 3, b: 2, c: 2 }),
    edit({ a: 1, c: 1 }, { a: 3, b: 2, c: 2 }),
  ],
  ['a renaming follows', edit({}, { a: 1 }), { name: 'Map' }, { ...edit({}, { a: 1 }), name: 'Map' }],
  ['the later one replaces', edit({}, { a: 1 }), { settings: { b: 1 } }, { settings: { b: 1 } }],
  ['the earlier one replaces', { settings: { a: 1 } }, edit({}, { b: 1 }), undefined],
])('two waiting updates as one: %s', (_, earlier, later, folded) => {
  expect(foldEdits('settings')(earlier, later)).toEqual(folded);
});
