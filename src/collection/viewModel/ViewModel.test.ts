import { expect, test, vi } from 'vitest';
import { provideTodosServices } from '@/apps/todos/testing/provideTodosServices';
import { viewTypes } from '@/shared/constants/viewTypes';
import type { View } from '@/shared/records/view';
import { makeElement } from '@/shared/testing/records';
import { useTestServer } from '../../../server/testing/useTestServer';
import { listUserConfig, listUserConfigWithHidden } from './listUserConfig';
import { ViewModel } from './ViewModel';

const elements = [
  makeElement(4, 'Textfield', { uuid: 'a', isPrimary: true }),
  makeElement(3, 'Subentries', { uuid: 'b' }),
  makeElement(2, 'Number', { uuid: 'c', sortOrder: 2 }),
  makeElement(1, 'Date', { uuid: 'd', sortOrder: 1 }),
];

test.each([
  { type: viewTypes.TABLE, settings: undefined, visible: 'dcba', all: 'abcd' },
  { type: viewTypes.TABLE, settings: { elementOrder: ['b', 'gone', 'a'] }, visible: 'badc', all: 'bacd' },
  { type: viewTypes.TABLE, settings: { c: { isHidden: true } }, visible: 'dba', all: 'abcd' },
  { type: viewTypes.GANTT, settings: {}, visible: 'ba', all: 'abcd' },
])(
  'a view of type $type with $settings shows the columns $visible, and tells nobody',
  ({ visible, all, ...record }) => {
    const view = new ViewModel(record as View);
    const listener = vi.fn();
    view.onChange(listener);
    const columns = [listUserConfig(view, elements), listUserConfigWithHidden(view, elements)];
    expect(columns.map(each => each.map(({ uuid }) => uuid).join(''))).toEqual([visible, all]);
    expect(listener).not.toHaveBeenCalled();
  },
);

test('a change is saved once, again after a failure, and reaches another model of the view', async () => {
  const server = await useTestServer();
  const ada = await server.register('Ada');
  const { voxnik, user$ } = await provideTodosServices(server, ada);
  await voxnik.getWorkspacesWithListsForMe();
  const [record] = await voxnik.listViews({ listId: ada.inbox.id }).load();
  const [view, other] = [new ViewModel(record!), new ViewModel(record!)];
  other.onChange(() => {});
  const dispatch = vi.spyOn(voxnik, 'dispatch').mockRejectedValueOnce(new Error('refused'));

  view.extendSettings({ hidesDone: true });
  await expect(view.save()).rejects.toThrow('refused');
  await view.save();
  await view.save();
  expect(dispatch).toHaveBeenCalledTimes(2);
  expect(other.getSettings().hidesDone).toBe(true);
  expect(record!.settings).not.toHaveProperty('hidesDone');

  user$.setValue(null);
  view.extendSettings({ hidesDone: false });
  await view.save();
  view.reset();
  expect(dispatch).toHaveBeenCalledTimes(2);
  expect(view.getSettings().hidesDone).toBe(true);
});
