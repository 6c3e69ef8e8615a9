import { range } from 'es-toolkit';
import { expect, test, vi } from 'vitest';
import { openRelation } from '@/controls/testing/openRelation';
import { valueKey } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import { VoxnikStore } from '@/shell/services';
import { createAllEntries } from './createAllEntries';

async function openOutline() {
  const device = await openRelation('Subentries');
  const connected = { [valueKey(device.listElement, 'connected')]: true };
  const input = {
    list$: new ObservableValue(device.data.lists.get(device.work.listId)!),
    connectedBy$: new ObservableValue(device.listElement),
  };
  return { ...device, connected, input };
}

test('no entry slips through between two pages, and changes during the load are not lost', async () => {
  const { voxnik, work, scope, input, connected, other, synchronize } = await openOutline();
  const saved = await Promise.all(range(502).map(index => other.add(String(index), connected)));
  await other.add('Elsewhere');
  await synchronize();

  let late: Promise<unknown> | undefined;
  VoxnikStore.provide(() => ({
    ...voxnik,
    entries: of => ({
      ...voxnik.entries(of),
      async load(question) {
        const page = await voxnik.entries(of).load(question);
        late ??= Promise.all([
          voxnik.dispatch(voxnik.entry(page[0]!).deprecate()),
          voxnik.dispatch(voxnik.entry(page[1]!).update(work.titled('New title'))),
        ]);
        await late;
        return page;
      },
    }),
  }));
  const all = createAllEntries(scope, input);
  await expect.poll(() => all.state$.getValue()).toBe('loaded');
  const entries = all.entries$.getValue();
  expect(new Set(entries.map(({ uuid }) => uuid)).size).toBe(saved.length - 1);
  expect(entries.filter(({ displayString }) => displayString === 'New title')).toHaveLength(1);
});

test('a list that cannot be read has failed, is not empty, and comes with the connection', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { ada, scope, goOffline, goOnline } = await openOutline();
  const list = await ada.createList('Not on the device');
  await ada.call('POST lists/:listAllId/entries', { params: { listAllId: list.id }, body: {} });
  await goOffline();
  const onFailure = vi.fn();
  const all = createAllEntries(scope, { list$: new ObservableValue(list), onFailure });
  await expect.poll(() => all.state$.getValue()).toBe('failed');
  expect(onFailure).toHaveBeenCalledOnce();
  await goOnline();
  await expect.poll(() => all.entries$.getValue().length).toBe(1);
});
