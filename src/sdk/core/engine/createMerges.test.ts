/*
 * Feeds arrivals into the merges of a running engine and checks both what it then holds and what
 * the screens were told. `host.told()` hands out the events since its last call, so some tests
 * call it only to empty the list before the step that matters. The tests cover the order of
 * versions, waiting changes, late pushes, failing merges and sets that are only partly known.
 */
import { expect, test, vi } from 'vitest';
import type { Access } from '@/shared/records/access';
import type { Activity } from '@/shared/records/activity';
import type { Entry } from '@/shared/records/entry';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import { workspacesWithLists } from '../resources/workspacesWithLists';
import { World } from './testing/startEngine';

/**
 * Only for the seconds 0 to 9, as the leading zero is fixed.
 */
const at = (second: number) => `2027-01-01T00:00:0${second}.000Z`;
/**
 * Every version is the same entry, `x` in list 1; a `deprecated_at` puts it in the trash.
 */
const version = (second: number, displayString: string, deprecated_at: string | null = null) =>
  ({ uuid: 'x', listId: 1, displayString, updated_at: at(second), deprecated_at }) as Entry;

// An older version is dropped, while one of the same time still wins if it differs. An entry that
// first arrives in the trash is told as removed, and leaving the trash tells it as added.
test.each<[string, Entry[], string[]]>([
  ['a newer one', [version(1, 'old'), version(2, 'new')], ['added x:old', 'changed x:new']],
  ['an older one', [version(2, 'new'), version(1, 'old')], ['added x:new']],
  ['one of the same time', [version(1, 'old'), version(1, 'new')], ['added x:old', 'changed x:new']],
  ['the same one', [version(1, 'old'), version(1, 'old')], ['added x:old']],
  [
    'its way through the trash',
    [version(1, 'a', at(1)), version(2, 'b', at(1)), version(3, 'c'), version(4, 'd', at(4))],
    ['removed x:a', 'changed x:b', 'added x:c', 'removed x:d'],
  ],
])('an entry followed by %s', async (_, arrivals, told) => {
  const { host } = await World.create();
  // Each version gets its own call, because the table expects the events of each step.
  for (const entry of arrivals) await host.merges.onListEntriesArrived({ listId: 1, listEntries: [entry] });
  expect(host.told()).toEqual(told);
});

test('waiting changes stay on top of what arrives, and one that no longer fits hides no other', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { host, device, service } = await World.create();
  device.setOnline(false);
  await host.update('a', { displayString: 'mine' });
  // This change does not fit, so none of it may show: `a` keeps the title `mine`, and the later
  // change to `b` still counts.
  await host.update('a', { displayString: 'half done', isBroken: true });
  await host.update('b', { displayString: 'also mine' });
  // Kept to compare by identity at the end: news about `a` must not even replace the object of
  // `b`.
  const untouched = host.data.entries(1).get('b');
  host.told();

  await host.merges.onListEntriesArrived({
    listId: 1,
    listEntries: [service.put({ uuid: 'a', displayString: 'theirs', note: 1 })],
  });
  expect(host.told()).toEqual(['changed a:mine']);
  expect(host.data.entries(1).find('id', 1)).toMatchObject({ displayString: 'mine', note: 1 });
  expect(host.data.entries(1).get('b')).toBe(untouched);
});

test('a read that is faster than the push does not keep the news from other screens', async () => {
  const { host, service } = await World.create();
  const listEntries = [version(1, 'new'), service.put({ uuid: 'a', displayString: 'renamed' })];
  // With `known`, the change to the held `a` is told, but the new `x` is taken in silently and
  // remembered as unannounced.
  await host.merges.onListEntriesArrived({ listId: 1, listEntries, publish: 'known' });
  expect(host.told()).toEqual(['changed a:renamed']);
  // Clones stand in for the push, which brings equal records as other objects. The state does not
  // change, yet `x` is now told as added, and `a` is not told twice.
  await host.merges.onListEntriesArrived({ listId: 1, listEntries: structuredClone(listEntries) });
  expect(host.told()).toEqual(['added x:new']);
});

test('an entry that was deleted for good does not come back with a late push', async () => {
  const { host, service } = await World.create();
  // The type is not that of a comment, so the activity is published but not held, which is why the
  // size below is 0.
  const deletion = { uuid: 'd', type: 8, changedData: { deleted: { listEntryUuid: 'a' } } } as unknown as Activity;
  await host.merges.onListActivitiesArrived({ listId: 1, listActivities: [deletion] });
  await host.merges.onListEntriesArrived({ listId: 1, listEntries: [service.put({ uuid: 'a' })] });
  // The activity comes first because it is published inside the merge, before the state reports
  // the removal. The late push adds no third event.
  expect([host.told(), host.data.activities(1).size]).toEqual([['ACTIVITIES', 'removed a:a'], 0]);
});

test('a merge that fails halfway leaves nothing behind', async () => {
  const { host } = await World.create();
  // The second record has no `uuid` and throws after the first was already set on the draft.
  const listEntries = [version(1, 'new'), { listId: 1 } as Entry];
  await expect(host.merges.onListEntriesArrived({ listId: 1, listEntries })).rejects.toThrow('no key');
  expect([host.title('x'), host.told()]).toEqual([undefined, []]);
});

test('a single access is only taken into a set that is known, also after a restart', async () => {
  const { world, host } = await World.create();
  const arrival = (uuid: string) => ({ listId: 1, access: { uuid } as Access, users: [], groups: [] });
  await host.merges.onAccessChanged(arrival('early'));
  expect(host.data.listAccesses(1).size).toBe(0);
  // An empty set is still a known one. That knowledge must outlive `kill` and the new start, so
  // the later access is stored where the early one was not.
  await host.write(draft => draft.listAccesses(1).replace([]));
  host.kill();
  const next = await world.start();
  await next.merges.onAccessChanged(arrival('later'));
  expect([next.data.listAccesses(1).all(), next.told()]).toEqual([[{ uuid: 'later' }], ['ACCESSES_PER_LIST']]);
});

test('workspaces are asked for again if a list arrived meanwhile, and only their differences are published', async () => {
  const { host } = await World.create();
  const list = (id: number, workspaceId: number, sortOrder = id) => ({ id, workspaceId, sortOrder }) as List;
  // Both folders are always there, even when no list falls into them.
  const folders = (...lists: List[]) =>
    [1, 2].map(id => ({ id, lists: lists.filter(each => each.workspaceId === id) }) as WorkspaceWithLists);
  const merge = (all: WorkspaceWithLists[]) => host.merges.onWorkspacesWithListsArrived({ workspacesWithLists: all });
  await merge(folders(list(1, 1), list(2, 1)));
  expect(host.told()).toEqual([]);

  const ask = vi.fn(async () => folders(list(1, 2, 9), list(3, 2)));
  // The first request writes list 3 while it is under way. That raises the revision of `lists`, so
  // `refresh` throws this answer away and asks again.
  ask.mockImplementationOnce(async () => {
    await host.write(draft => draft.lists.set(list(3, 2)), { publish: 'nothing' });
    return folders(list(1, 1), list(2, 1));
  });
  await host.refresh([host.serverData.lists], ask, merge);
  // List 1 now has sort order 9 and so comes after list 3 with its 3. List 3 has no event of its
  // own below, since it was written with `nothing`.
  expect(workspacesWithLists(host.data).map(folder => folder.lists.map(each => each.id))).toEqual([[], [3, 1]]);
  expect(host.events).toMatchObject([
    { resource: 'LIST', changes: { removed: { id: 2 } } },
    { resource: 'LIST', changes: { changed: { id: 1 } } },
    { resource: 'WORKSPACE', changes: { changed: { id: 1, lists: [] } } },
    { resource: 'WORKSPACE', changes: { changed: { id: 2 } } },
  ]);
});

test('of the first folders the screens are told only what they change in a task that is on show', async () => {
  const { host, device } = await World.create();
  device.setOnline(false);
  // This change needs the list, which is not held yet, so it only takes effect once the folder
  // arrives.
  await host.update('a', { displayString: 'mine', needsItsList: true });
  host.told();
  const folder = { id: 1, lists: [{ id: 1, workspaceId: 1 }] } as WorkspaceWithLists;
  await host.merges.onWorkspacesWithListsArrived({ workspacesWithLists: [folder] });
  expect(host.told()).toEqual(['changed a:mine']);
});
