import { expect, test, vi } from 'vitest';
import { provideTodosServices } from '@/apps/todos/testing/provideTodosServices';
import { viewTypes } from '@/shared/constants/viewTypes';
import type { View } from '@/shared/records/view';
import { makeElement } from '@/shared/testing/records';
import { VoxnikStore } from '@/shell/services';
import { useTestServer } from '../../../server/testing/useTestServer';
import { listUserConfig, listUserConfigWithHidden } from './listUserConfig';
import { ViewModel } from './ViewModel';
import type { ListViewSettings, MindmapViewSettingsV2 } from './viewSettings';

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
    VoxnikStore.provide(() => ({ listView: () => ({ subscribe: () => () => {} }) }) as never);
    const view = new ViewModel({ ...record, listId: 1 } as View);
    const listener = vi.fn();
    view.onChange(listener);
    const columns = [listUserConfig(view, elements), listUserConfigWithHidden(view, elements)];
    expect(columns.map(each => each.map(({ uuid }) => uuid).join(''))).toEqual([visible, all]);
    expect(listener).not.toHaveBeenCalled();
  },
);

/** Two models of one view, over the real data layer. */
async function twoModels() {
  const server = await useTestServer();
  const ada = await server.register('Ada');
  const { voxnik, user$ } = await provideTodosServices(server, ada);
  await voxnik.getWorkspacesWithListsForMe();
  const [record] = await voxnik.listViews({ listId: ada.inbox.id }).load();
  const follow = () => {
    const model = new ViewModel<ListViewSettings & MindmapViewSettingsV2>(record!);
    model.follow();
    return model;
  };
  return { voxnik, user$, view: follow(), other: follow() };
}

test('a change is saved once, again after a failure, and reaches another model of the view', async () => {
  const { voxnik, user$, view, other } = await twoModels();
  const dispatch = vi.spyOn(voxnik, 'dispatch').mockRejectedValueOnce(new Error('refused'));

  view.extendSettings({ doneTasksAreVisible: false });
  await expect(view.save()).rejects.toThrow('refused');
  await view.save();
  await view.save();
  expect(dispatch).toHaveBeenCalledTimes(2);
  expect(other.settings$.getValue().doneTasksAreVisible).toBe(false);

  user$.setValue(null);
  view.extendSettings({ doneTasksAreVisible: true });
  await view.save();
  view.reset();
  expect(dispatch).toHaveBeenCalledTimes(2);
  expect(view.getSettings().doneTasksAreVisible).toBe(false);
});

test('unsaved changes outlast a version from elsewhere, and saving them undoes nothing of it', async () => {
  const { view, other } = await twoModels();
  const [here, there] = [
    { x: 1, y: 1 },
    { x: 2, y: 2 },
  ];
  view.extendSettings({ filterId: 7, nodePositions: { a: here, b: here } });
  await view.save();

  view.name = 'Mine';
  view.extendSettings({ filterId: null, nodePositions: { a: there, b: here } });
  view.getElementConfig(elements[2]!);
  other.extendSettings({ zoomFactor: 0.5, nodePositions: { a: here, b: there } });
  other.setElementConfig(elements[2]!, { isHidden: true });
  await other.save();

  const both = {
    name: 'Mine',
    settings: { zoomFactor: 0.5, nodePositions: { a: there, b: there }, c: { isHidden: true } },
  };
  expect({ name: view.name, settings: view.settings }).toEqual(both);
  await view.save();
  expect({ name: other.name, settings: other.settings }).toEqual(both);
});

test('saves that overlap end at the last value, and never show an earlier one again', async () => {
  const { view, other } = await twoModels();
  const shown: unknown[] = [];
  view.settings$.onChange(({ zoomFactor }) => shown.push(zoomFactor));
  const saves = [0.5, 0.7, null].map(zoomFactor => (view.extendSettings({ zoomFactor }), view.save()));
  await Promise.all(saves);
  expect([shown, other.settings.zoomFactor]).toEqual([[0.5, 0.7, undefined], undefined]);
});
