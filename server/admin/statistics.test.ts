/*
 * Compares the back office's figures with a small world whose numbers can be counted by hand. The
 * first test builds folders, lists, entries and a deleted account, moves the clock on by two days,
 * and then asks for one statistic after another. The second does the same for retention. The clock
 * is a test clock, so what happens on which day is fixed.
 */
import { expect, test } from 'vitest';
import { DAY } from '@/shared/dates/zonedTime';
import { openList } from '../entries/testing/openList';
import { addWithFile, formWith, redPicture } from '../files/testing/upload';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';
import { runAdminCommand } from './adminCommands';

test('the figures count live data of registered people', async () => {
  const clock = new TestClock(Date.parse('2026-03-02T09:00:00.000Z'));
  const server = await useTestServer({ clock });
  const at = (days: number) => new Date(Date.parse('2026-03-02T09:00:00.000Z') + days * DAY).toISOString();
  // The equals sign in Ann's name is there for the CSV export below.
  const [boss, ann, left] = [
    await server.register('Boss'),
    await server.register('=Ann'),
    await server.register('Left'),
  ];
  runAdminCommand(server.context, ['staff', 'add', boss.email]);
  // Writes into the person's own inbox unless told otherwise, so the activity touches nobody
  // else's list.
  const comment = (person: typeof ann, listAllId = person.inbox.id) =>
    person.call('POST users/me/lists/:listAllId/activities', { params: { listAllId }, body: { message: 'Hi' } });

  // Ann's team holds a shared list with a file, one that is in the trash, and one that only she sees.
  const team = await ann.call('POST workspaces', { body: { name: 'Team' } });
  const shared = await openList(ann, await ann.createList('Shared', team.id));
  await ann.share(shared.list, boss);
  await addWithFile(ann, shared, formWith(await redPicture(4, 4), 'a.png'));
  await shared.add('One');
  // A deleted entry in a live list, while "Gone" below is a live entry in a deleted list. Neither
  // may count.
  await shared.trash(await shared.add('Trashed'));
  const trashed = await openList(ann, await ann.createList('Trashed', team.id));
  await trashed.add('Gone');
  await ann.call('DELETE lists/:listAllId', { params: { listAllId: trashed.list.id } });
  await boss.call('POST workspaces', { body: { name: 'Empty' } });
  // An invited person has no account, and the gallery's lists are nobody's.
  await ann.call('POST workspaces/:workspaceAllId/invites', {
    params: { workspaceAllId: team.id },
    body: { email: 'new@other.example' },
  });
  await ann.call('GET templates');

  // Ann's last activity falls on day 1, Boss's on day 2, and Left is deleted on day 2.
  clock.advance(DAY);
  await comment(ann);
  clock.advance(DAY);
  await comment(boss);
  await boss.call('DELETE users/:userId', { params: { userId: left.id } });

  expect(await boss.call('GET admin/summary')).toEqual({ users: 2 });
  const activity = (date: string) => boss.call('GET admin/user-activity-info-from-date', { query: { date } });
  expect(await activity(at(0))).toEqual({ active: 2, inactive: 0, deprecated: 1 });
  // The given moment is itself included: Boss's comment and Left's deletion on day 2 both count,
  // while Ann has done nothing since day 1.
  expect(await activity(at(2))).toEqual({ active: 1, inactive: 1, deprecated: 1 });
  expect(await activity(at(3))).toEqual({ active: 0, inactive: 2, deprecated: 0 });

  // Ann is the lost one, with her last activity on day 1. Boss was active on day 2 and so isn't
  // lost, and with a minimum of 100 Ann drops out too.
  const lost = { query: { date: at(2), minActivities: 1 } };
  expect(await boss.call('GET admin/lost-users', lost)).toEqual({ lostUsers: 1 });
  expect(await boss.call('GET admin/lost-users', { query: { date: at(2), minActivities: 100 } })).toEqual({
    lostUsers: 0,
  });
  const [header, row] = (await (await boss.call('GET admin/lost-users/csv', lost)).text()).split('\r\n');
  // The apostrophe before "=Ann" keeps a spreadsheet from taking the name for a formula.
  expect([header, row]).toEqual([
    'Id,Name,Email,Registered,Last activity,Activities',
    expect.stringMatching(`^${ann.id},'=Ann,${ann.email},2026-03-02`),
  ]);

  // Two home folders with an inbox each, the team with its list, and the empty one.
  expect(await boss.call('GET admin/general-count-data')).toEqual({
    workspaces: 4,
    emptyWorkspaces: 1,
    lists: 3,
    entries: 2,
  });
  // The invited address at other.example is missing, since no registered person holds it.
  expect(await boss.call('GET admin/emails-grouped-by-domain')).toEqual([
    { domainName: 'example.com', domainCount: 2 },
  ]);
  // Each inbox has just its owner. "Shared" has three: Ann, Boss, and the invited person, who
  // comes in through the folder.
  expect(await boss.call('GET admin/lists-grouped-by-member-count')).toEqual([
    { listCount: 2, accessCount: 1 },
    { listCount: 1, accessCount: 3 },
  ]);
  // Both home folders and "Empty" have one member; the team has Ann and the invited person.
  expect(await boss.call('GET admin/workspaces-grouped-by-member-count')).toEqual([
    { workspaceCount: 3, accessCount: 1 },
    { workspaceCount: 1, accessCount: 2 },
  ]);
  // "Empty" has no list. The team has one, because its trashed list is left out.
  expect(await boss.call('GET admin/count-workspaces-grouped-by-list-count')).toEqual([
    { workspaceCount: 1, listCount: 0 },
    { workspaceCount: 3, listCount: 1 },
  ]);
  // Both own two folders, so the lower user id decides the order.
  expect(await boss.call('GET admin/count-workspace-accesses-grouped-by-owner')).toEqual([
    { userId: boss.id, userFullname: 'Boss', workspaceCount: 2 },
    { userId: ann.id, userFullname: '=Ann', workspaceCount: 2 },
  ]);
  expect(await boss.call('GET admin/lists-sorted-by-file-data')).toMatchObject([
    { listId: shared.list.id, listName: 'Shared', fileCount: 1 },
  ]);
  // Only the first place is certain to be of interest: "One" and the entry with the file make 2,
  // and the inboxes have none.
  expect((await boss.call('GET admin/lists-sorted-by-entry-count'))[0]).toEqual({
    listId: shared.list.id,
    listName: 'Shared',
    entryCount: 2,
  });
  expect((await boss.call('GET admin/workspaces-sorted-by-entry-count'))[0]).toEqual({
    workspaceId: team.id,
    workspaceName: 'Team',
    entryCount: 2,
  });
});

test('a row of the retention tells how many of a day came back on each later one', async () => {
  const clock = new TestClock();
  const server = await useTestServer({ clock });
  const [boss, ann] = [await server.register('Boss'), await server.register('Ann')];
  runAdminCommand(server.context, ['staff', 'add', boss.email]);
  clock.advance(2 * DAY);
  await server.register('Cyd');
  // Two activities on one day must still count as one person.
  for (const message of ['One', 'Two'])
    await ann.call('POST users/me/lists/:listAllId/activities', {
      params: { listAllId: ann.inbox.id },
      body: { message },
    });
  // Makes Ann the only one with this language, so the filtered row below begins with 1 instead of
  // 2.
  await ann.call('PUT users/me/settings', { body: { language: 'de' } });

  const rows = async (body: object) =>
    (await boss.call('POST admin/retention', { body })).map(({ dateInInternalFormat, days }) => [
      dateInInternalFormat,
      ...days.map(day => day.count),
    ]);
  // Cyd registered today, so her row has no later day yet. Of the two from March 2nd, nobody came
  // back after one day and Ann did after two.
  expect(await rows({})).toEqual([
    ['2026-03-04', 1],
    ['2026-03-02', 2, 0, 1],
  ]);
  expect(await rows({ language: 'de' })).toEqual([['2026-03-02', 1, 0, 1]]);
  expect(await rows({ abTestFilter: { testKey: 'homeScreenOnboarding', groupKey: null } })).toEqual([]);
  // The rows are now 42 and 40 days old, but both stop at day 30: the date, the day of
  // registration and 30 following days make 32 cells.
  clock.advance(40 * DAY);
  expect((await rows({})).map(row => row.length)).toEqual([32, 32]);
});
