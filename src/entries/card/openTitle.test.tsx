import { expect, onTestFinished, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { ListFilter } from '@/collection/filter/ListFilter';
import { OpenList } from '@/collection/state/OpenList';
import { signInWith } from '@/localization/testing/signInWith';
import { valueKey, type Entry, type EntryValues } from '@/shared/records/entry';
import { makeTodoList } from '@/shared/testing/lists';
import { makeEntry } from '@/shared/testing/records';
import { isFieldAwaited } from '@/shell/input/awaitField';
import { CollectionService, VoxnikStore } from '@/shell/services';
import { noteTitleEnd, openTitle, typeOnInNextCard } from './openTitle';

const { list, elements, fields } = makeTodoList();

/** A list with the filter "Title contains tea", and one entry. Returns the titles that are saved. */
function openListWith(entry: Entry): unknown[] {
  signInWith({});
  const titles: unknown[] = [];
  const handle = {
    load: async () => entry,
    update: (values: EntryValues) => titles.push(values[valueKey(fields.title, 'text')]),
  };
  const store = {
    entry: () => handle,
    elements: () => ({ load: async () => elements }),
    dispatch: async () => {},
    onActionDropped: () => () => {},
  };
  VoxnikStore.provide(() => store as never);
  const openList = new OpenList();
  CollectionService.provide(() => openList);
  openList.setList(list);
  openList.setElements(elements);
  const filterTree = { AND: { TERMS: [{ elementId: fields.title.id, modus: 'contains', text: 'tea' }] } };
  openList.setFilter(ListFilter.deserializeFromJSON({ listId: list.id, filterTree }, elements));
  return titles;
}

const makeTitled = (displayString: string, more: EntryValues = {}) =>
  makeEntry(1, { listId: list.id, displayString, [valueKey(fields.title, 'text')]: displayString, ...more });

test.each([
  ['wait while it may be on its way', 'Milk tea', 1000, '{ArrowDown}', true],
  ['do not wait for one that is out of view', 'Milk tea', 2000, '{ArrowDown}', false],
  ['wait on if they are letters', 'Milk tea', 2000, 'and', true],
  ['do not wait if the filter hides it', 'Coffee', 100, '{ArrowDown}', false],
])('the keys for the next card of a renamed entry %s', async (_, text, time, typed, isWaiting) => {
  const entry = makeTitled(text);
  openListWith(entry);

  vi.useFakeTimers({ toFake: ['performance', 'requestAnimationFrame', 'cancelAnimationFrame'] });
  onTestFinished(() => void vi.useRealTimers());
  noteTitleEnd(entry.uuid);
  openTitle(entry);
  expect(isFieldAwaited()).toBe(true);
  await userEvent.keyboard(typed);
  await vi.advanceTimersByTimeAsync(time);
  expect(isFieldAwaited()).toBe(isWaiting);
  dispatchEvent(new PointerEvent('pointerdown'));
});

test.each([
  ['Enter, if the filter hides the entry', makeTitled('Coffee'), ' tp{Backspace}o go{Enter}', ['Coffee to go']],
  [
    'Enter, if somebody has archived the entry',
    makeTitled('Tea', { deprecated_at: '2026-01-01T00:00:00.000Z' }),
    'pot{Enter}',
    ['Teapot'],
  ],
  ['a click', makeTitled('Tea'), ' for two', ['Tea for two']],
  ['Esc, which drops it', makeTitled('Coffee'), ' to go{Escape}', []],
])('a title whose card has gone is written on until %s', async (_, entry, typed, expected) => {
  const titles = openListWith(entry);
  const field = Object.assign(document.createElement('div'), {
    className: 'voxnik-badge-title-input',
    contentEditable: 'plaintext-only',
    textContent: entry.displayString,
  });
  document.body.append(field);
  field.focus();
  typeOnInNextCard(entry, { saved: Promise.resolve(true), before: 'T' });
  field.remove();

  await userEvent.keyboard(typed);
  if (!typed.endsWith('}')) dispatchEvent(new PointerEvent('pointerdown'));
  await expect.poll(isFieldAwaited).toBe(false);
  await expect.poll(() => titles).toEqual(expected);
});
