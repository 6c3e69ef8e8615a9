/*
 * Follows live entries of two lists through adding, renaming and searching. Changes are made
 * offline first, and the search runs after going online. After each step `shows` waits for one
 * line of text that holds the sorted titles, the filtered count and the total.
 */
import { expect, onTestFinished, test } from 'vitest';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { filterTermModi } from '@/shared/constants/filters';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { toArray } from '@/ui/drag/rearrange';
import type { ListWithFields } from '../entries/EntrySource';
import { createLiveEntries } from './createLiveEntries';

/** Titles that hold all these words. */
function containing({ listElements }: ListWithFields, ...words: string[]) {
  const builder = makeFilterTreeBuilder({ listElements });
  const elementId = listElements.find(({ isPrimary }) => isPrimary)!.id;
  const terms = words.map(value => builder.term({ elementId, modus: filterTermModi.CONTAINS, value }));
  return builder.filterTree({ terms });
}

test('entries of two lists come, move and leave by themselves, and both counts follow', async () => {
  const { voxnik, data, inbox, work, goOffline, goOnline } = await openAccount();
  await goOffline();
  // Must precede `createLiveEntries`, which fetches the store as soon as it is called.
  VoxnikStore.provide(() => voxnik);
  // "call Bob" lacks "buy", so it belongs neither to the rows nor to the total.
  const [milk] = [await inbox.add('buy milk'), await work.add('buy ink'), await work.add('call Bob')];
  const search$ = new ObservableValue('i');
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const live = createLiveEntries(scope, {
    lists$: new ObservableValue(
      [inbox, work].map(({ listId }) => ({ list: data.lists.get(listId)!, listElements: data.elements(listId).all() })),
    ),
    orderBy: () => [{ column: 'displayString', direction: 'asc' }],
    totalFilter: of => containing(of, 'buy'),
    filter: of => containing(of, 'buy', search$.getValue()),
    filterDependencies: [search$],
  });
  // Polls because rows arrive asynchronously, and the total is recounted only 150 ms after the
  // last change.
  const shows = (text: string) =>
    expect
      .poll(() => {
        const titles = toArray(live.entries$.getValue() ?? []).map(entry => entry.displayString);
        return `${titles.join(', ')}: ${live.filteredTotal$.getValue()} of ${live.total$.getValue()}`;
      })
      .toBe(text);
  await shows('buy ink, buy milk: 2 of 2');

  // "buy eggs" has no "i": it raises the total to 4 but adds no row.
  const [fish] = [await inbox.add('buy fish'), await inbox.add('buy eggs')];
  await shows('buy fish, buy ink, buy milk: 3 of 4');
  // The new title still matches but sorts first, so the row moves from the end to the top.
  await voxnik.dispatch(voxnik.entry(milk).update(inbox.titled('buy chips')));
  await shows('buy chips, buy fish, buy ink: 3 of 4');
  // "cook fish" still has its "i" but no "buy", so it leaves the rows and the total as well.
  await voxnik.dispatch(voxnik.entry(fish).update(inbox.titled('cook fish')));
  await shows('buy chips, buy ink: 2 of 3');

  // Each entry is published again when it is saved, which must not change the rows.
  await goOnline();
  const before = live.queryNumber$.getValue();
  // The total stays 3, because `totalFilter` does not look at the search.
  search$.setValue('egg');
  await shows('buy eggs: 1 of 3');
  expect(live.queryNumber$.getValue()).not.toBe(before);
});
