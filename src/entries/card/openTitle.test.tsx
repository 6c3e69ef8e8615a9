import { expect, onTestFinished, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { ListFilter } from '@/collection/filter/ListFilter';
import { OpenList } from '@/collection/state/OpenList';
import { signInWith } from '@/localization/testing/signInWith';
import { valueKey } from '@/shared/records/entry';
import { makeTodoList } from '@/shared/testing/lists';
import { makeEntry } from '@/shared/testing/records';
import { isFieldAwaited } from '@/shell/input/awaitField';
import { CollectionService, VoxnikStore } from '@/shell/services';
import { noteTitleEnd, openTitle } from './openTitle';

const { list, elements, fields } = makeTodoList();

test.each([
  ['wait while it may be on its way', 'Milk tea', 1000, '{ArrowDown}', true],
  ['do not wait for one that is out of view', 'Milk tea', 2000, '{ArrowDown}', false],
  ['wait on if they are letters', 'Milk tea', 2000, 'and', true],
  ['do not wait if the filter hides it', 'Coffee', 100, '{ArrowDown}', false],
  ['do not wait if it is archived', 'Milk tea', 100, '{ArrowDown}', false, '2030-01-01T00:00:00.000Z'],
])('the keys for the next card of a renamed entry %s', async (_, text, time, typed, isWaiting, archivedAt?) => {
  signInWith({});
  const title = { [valueKey(fields.title, 'text')]: text };
  const entry = makeEntry(1, { listId: list.id, deprecated_at: archivedAt ?? null, ...title });
  VoxnikStore.provide(() => ({ entry: () => ({ load: async () => entry }) }) as never);
  const openList = new OpenList();
  CollectionService.provide(() => openList);
  openList.setList(list);
  openList.setElements(elements);
  const filterTree = { AND: { TERMS: [{ elementId: fields.title.id, modus: 'contains', text: 'tea' }] } };
  openList.setFilter(ListFilter.deserializeFromJSON({ listId: list.id, filterTree }, elements));

  vi.useFakeTimers({ toFake: ['performance', 'requestAnimationFrame', 'cancelAnimationFrame'] });
  onTestFinished(() => void vi.useRealTimers());
  noteTitleEnd(entry.uuid);
  openTitle(entry.uuid);
  expect(isFieldAwaited()).toBe(true);
  await userEvent.keyboard(typed);
  await vi.advanceTimersByTimeAsync(time);
  expect(isFieldAwaited()).toBe(isWaiting);
  dispatchEvent(new PointerEvent('pointerdown'));
});
