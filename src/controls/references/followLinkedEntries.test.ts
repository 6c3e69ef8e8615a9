import { expect, test, vi } from 'vitest';
import type { RelatedEntry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import { openRelation } from '../testing/openRelation';
import { followLinkedEntries } from './followLinkedEntries';

test('slim copies stand in while a list cannot be reached; then each link is loaded, followed and kept in order', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { ada, scope, voxnik, goOffline, goOnline } = await openRelation('Dependencies');
  const { id: listId } = await ada.createList('Not on the device');
  const add = () => ada.call('POST lists/:listAllId/entries', { params: { listAllId: listId }, body: {} });
  const [a, b] = [await add(), await add()];
  const slim = [a, b].map(({ uuid }) => ({ uuid, listId }));
  const links$ = new ObservableValue<RelatedEntry[]>(slim);
  await goOffline();
  const { entries$, state$, reload } = followLinkedEntries(scope, listId, links$);
  const shown = () => entries$.getValue().map(entry => [entry.id, !!entry.deprecated_at]);
  await expect.poll(() => state$.getValue()).toBe('failed');
  expect(entries$.getValue()).toMatchObject(slim);

  await goOnline();
  await reload();
  await voxnik.dispatch(voxnik.entry(a).deprecate());
  links$.setValue(slim.toReversed());
  await expect.poll(shown).toEqual([
    [b.id, false],
    [a.id, true],
  ]);
  expect(state$.getValue()).toBe('loaded');
});
