import { expect, onTestFinished, test, vi } from 'vitest';
import type { Session } from '@/accounts/session/createSession';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { forwardEvents } from '@/sdk/core/facade/forwardEvents';
import { activityTypes } from '@/shared/constants/activityTypes';
import { eventBus } from '@/shared/eventBus';
import type { ActivityFeed } from '@/shared/records/activity';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { openList } from '../../../server/entries/testing/openList';
import { outgoing } from '../../../server/live/Outgoing';
import { carryDraftsAlong, keepRefusedComment } from './commentDrafts';
import { editComment, postComment } from './comments';
import { createCommentDraft } from './createCommentDraft';
import { createFeed, type FeedInput } from './createFeed';
import { createReplyDraft, takeReplyDrafts } from './createReplyDraft';

const { NONE, COMMENTS, SYSTEM_MESSAGES } = activityTypes.FILTER;

const placeOf = ({ listId, uuid }: Entry) => ({ listId, listEntryUuid: uuid });

async function openTask(filter: number = COMMENTS) {
  const account = await openAccount();
  const { voxnik, ada, inbox } = account;
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  VoxnikStore.provide(() => voxnik);
  scope.add(forwardEvents(voxnik));
  const currentUser$ = new ObservableValue(ada.user);
  const getUserSettings = () => ({ listEntryActivityFilter: filter, listActivityFilter: filter });
  AuthenticationService.provide(() => ({ currentUser$, getUserSettings }) as unknown as Session);
  const task = await inbox.add('Task');
  await account.context.flush();

  function open(input: FeedInput) {
    const feed = createFeed(scope, input);
    const shown = () => feed.page$.getValue().activities.map(({ message }) => message ?? 'change');
    return { ...feed, shows: (...rows: string[]) => expect.poll(shown).toEqual(rows) };
  }
  return {
    ...account,
    scope,
    task,
    open,
    ofTask: { modus: 'LIST_ENTRY', list: ada.inbox, listEntry: task } as const,
    commentElsewhere: (message: string, created_at?: string) =>
      ada.call('POST users/me/lists/:listAllId/entries/:entryAllId/activities', {
        params: { listAllId: task.listId, entryAllId: task.uuid },
        body: { message, created_at },
      }),
  };
}

test('comments and their edits reach the feeds that they belong to, at the time of their writing', async () => {
  const { open, ofTask, commentElsewhere, inbox, ada } = await openTask();
  const other = await inbox.add('Other');
  const [feed, listFeed] = [open(ofTask), open({ modus: 'LIST', list: ada.inbox })];

  const comment = await commentElsewhere('now');
  await commentElsewhere('written offline', '2020-01-01T00:00:00.000Z');
  await feed.shows('now', 'written offline');
  await editComment(comment, 'corrected');
  await postComment(placeOf(other), 'on the other');
  await feed.shows('corrected', 'written offline');
  await expect.poll(() => listFeed.page$.getValue().total).toBe(3);
  expect(feed.page$.getValue().total).toBe(2);
});

test('more are loaded in steps of 20, and what is told of again meanwhile is counted once', async () => {
  const { open, ofTask, commentElsewhere } = await openTask(NONE);
  const oldest = await commentElsewhere('oldest');
  for (let count = 1; count < 60; count++) await commentElsewhere(`${count}`);
  const feed = open(ofTask);
  const size = () => [feed.page$.getValue().activities.length, feed.page$.getValue().total];
  await expect.poll(() => feed.isLoading$.getValue()).toBe(false);
  await feed.reloadActivities();
  expect(size()).toEqual([40, 61]);
  eventBus.emit('voxnik-activities-added', [oldest]);
  expect(size()).toEqual([40, 61]);
  await feed.loadMoreActivities();
  expect(size()).toEqual([60, 61]);
});

test('a late answer undoes nothing that has happened since', async () => {
  const { open, ofTask, commentElsewhere, voxnik } = await openTask();
  const [kept, removed] = [await commentElsewhere('kept'), await commentElsewhere('removed')];
  const feed = open(ofTask);
  await feed.shows('removed', 'kept');

  let answer!: (page: ActivityFeed) => void;
  const late = new Promise<ActivityFeed>(resolve => (answer = resolve));
  vi.spyOn(voxnik, 'entry').mockReturnValue({ loadActivities: () => late } as never);
  const loading = feed.reloadActivities();
  eventBus.emit('voxnik-activities-removed', [removed]);
  eventBus.emit('voxnik-activities-changed', [{ ...kept, message: 'edited' }]);
  await commentElsewhere('new');
  await feed.shows('new', 'edited');
  answer({ total: 2, activities: [removed, kept] });
  await loading;
  await feed.shows('new', 'edited');
  expect(feed.page$.getValue().total).toBe(2);
});

test('a change that was made during a gap is there after it', async () => {
  const { open, ofTask, goOffline, goOnline, ada, task, inbox, server } = await openTask(SYSTEM_MESSAGES);
  const feed = open(ofTask);
  await feed.shows('change');
  await goOffline();
  const params = { listAllId: task.listId, entryAllId: task.uuid };
  await ada.call('PUT lists/:listAllId/entries/:entryAllId', { params, body: inbox.titled('Renamed') });
  outgoing(server.context).flush();
  await goOnline();
  await feed.shows('change', 'change');
});

test('a comment that is on show tells when its task is archived and restored', async () => {
  const { open, ada, task, commentElsewhere } = await openTask(COMMENTS);
  const inbox = await openList(ada);
  await commentElsewhere('comment');
  const feed = open({ modus: 'LIST', list: ada.inbox });
  const archived = () => feed.page$.getValue().activities.map(each => Boolean(each.listEntryDeprecated_at));
  await expect.poll(archived).toEqual([false]);
  await inbox.trash(task);
  await expect.poll(archived).toEqual([true]);
  await inbox.restore(task);
  await expect.poll(archived).toEqual([false]);
});

test('a stored filter that no tab offers gives way to the first', async () => {
  const { open, ofTask, commentElsewhere } = await openTask(SYSTEM_MESSAGES);
  await commentElsewhere('comment');
  await open({ ...ofTask, filters: [COMMENTS, NONE] }).shows('comment');
});

test("a workspace's feed hears of comments on the workspace itself", async () => {
  const { open, ada, context } = await openTask();
  const id = ada.inbox.workspaceId;
  const feed = open({ modus: 'WORKSPACE', workspace: { id } });
  await context.flush();
  await feed.reloadActivities();
  const [params, body] = [{ workspaceAllId: id }, { message: 'to all' }];
  await ada.call('POST users/me/workspaces/:workspaceAllId/activities', { params, body });
  await expect.poll(() => feed.page$.getValue().activities[0]?.message).toBe('to all');
});

test.each(['comment', 'edit'])('a refused %s that is given up returns to the box, open or not', async kind => {
  const { scope, task, voxnik, ada, goOffline, device, questions, commentElsewhere, open, ofTask } = await openTask();
  const comment = await commentElsewhere('first');
  await open(ofTask).shows('first');
  const openBox = () => createCommentDraft(scope, { current: placeOf(task) }).text$;
  const text$ = openBox();
  await goOffline();
  await (kind === 'edit' ? editComment(comment, 'too late') : postComment(placeOf(task), 'too late'));
  text$.setValue('next');
  const params = { listAllId: task.listId, entryAllId: task.uuid };
  await ada.call('DELETE lists/:listAllId/activities/:activityAllId', {
    params: { listAllId: task.listId, activityAllId: comment.uuid },
  });
  await ada.call('DELETE lists/:listAllId/entries/:entryAllId', { params });
  await ada.call('DELETE lists/:listAllId/deprecated-entries/:entryAllId', { params });
  voxnik.onActionFailed(keepRefusedComment);
  device.setOnline(true);
  await voxnik.checkConnection();
  await expect.poll(questions).toHaveLength(1);
  await expect.poll(() => text$.getValue()).toBe('too late\nnext');
  expect(openBox().getValue()).toBe('too late\nnext');
});

test('a draft follows its task into another list, and a comment that fails returns to it', async () => {
  const { scope, task, move, work, voxnik } = await openTask();
  carryDraftsAlong(scope);
  createCommentDraft(scope, { current: placeOf(task) }).text$.setValue('unsent');
  const draft = createCommentDraft(scope, { current: placeOf(await move(task, work)) });
  expect(draft.text$.getValue()).toBe('unsent');

  vi.spyOn(voxnik, 'dispatch').mockRejectedValueOnce(new Error('No room'));
  const sending = draft.send();
  draft.text$.setValue('next');
  await expect(sending).rejects.toThrow('No room');
  expect(draft.text$.getValue()).toBe('unsent\nnext');
});

test('a reply waits for its activity until it was posted, and the bare name of the other person is none', async () => {
  const { commentElsewhere, open, ofTask, task, voxnik } = await openTask();
  const ofBob = { userId: -1, userUsername: 'bob' };
  const first = await commentElsewhere('first', '2020-01-01T00:00:00.000Z');
  const second = await commentElsewhere('second', '2020-01-02T00:00:00.000Z');
  const reply = (to = first) => createReplyDraft({ ...to, ...ofBob });
  const isKept = () => reply().text$.getValue();
  for (const text of ['@bob yes', '@bob ', '@bob Yes, ', '', ' @bob on Monday ']) {
    reply().text$.setValue(text);
    expect(isKept()).toBe(text.replace(/^$/, '@bob '));
  }
  expect(reply(second).text$.getValue()).toBe('@bob ');

  vi.spyOn(voxnik, 'dispatch').mockRejectedValueOnce(new Error('No room'));
  await expect(reply().send()).rejects.toThrow('No room');
  expect(isKept()).toBe(' @bob on Monday ');
  await reply().send();
  expect(isKept()).toBe('@bob ');
  await open(ofTask).shows('@bob on Monday', 'second', 'first');

  reply(second).text$.setValue('@bob too late');
  expect([takeReplyDrafts(task.uuid), takeReplyDrafts(task.uuid)]).toEqual([['@bob too late'], []]);
});
