/*
 * Checks how changes travel from a host to the service, in which order, and how often they are
 * carried out. `World.create` gives each test its host, device, service and clock. A test sets
 * `service.fate` or cuts the device off, makes changes through the host, lets time pass with the
 * clock, and then compares what the service applied with what the host told, asked and kept.
 * Queued changes, direct saves and changes of many entries take different roads, so they have
 * their own groups. `settle` lets work go on that needs no clock time.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { settle } from '../../testing/ManualClock';
import { userOf, World } from './testing/startEngine';
import type { Fate, TinyService } from './testing/TinyService';

const { BAD_REQUEST, DEPENDENCIES_CYCLE, UNKNOWN_ERROR, NOT_AVAILABLE_OFFLINE } = VoxnikErrorCodes;

/**
 * Reads `applied`, so a request that was sent twice but carried out once counts once. That makes
 * these lists a check of both order and repetition.
 */
const titles = (service: TinyService) => service.applied.map(request => request.body.displayString);
/**
 * Reads `arrivals`, where a repeated request counts again. The header holds the name of a count
 * and a number, parted by a space; equal numbers mean that the same save was sent again.
 */
const numbers = (service: TinyService) =>
  service.arrivals.map(({ headers }) => Number(headers['voxnik-save']!.split(' ')[1]));
/**
 * Uses up one fate for each request. When none is left, `shift` gives undefined and the request is
 * carried out as usual, so `inTurn('lose answer')` spoils the first request and no later one.
 */
const inTurn =
  (...fates: Fate[]) =>
  () =>
    fates.shift();
/**
 * Compares whole values at the top level of the body, so a title must match exactly and a nested
 * one is not found.
 */
const refusing = (title: string) => (request: { body: object }) =>
  Object.values(request.body).includes(title) ? DEPENDENCIES_CYCLE : undefined;

beforeEach(() => {
  for (const level of ['warn', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
});

describe('a queued change', () => {
  test('is published before it is stored, and answered and sent only after', async () => {
    const { host, device, service } = await World.create();
    let letThrough!: () => void;
    const gate = new Promise<void>(resolve => (letThrough = resolve));
    // Holds the store's commit open, so that the moment between showing a change and storing it
    // can be looked at.
    device.beforeCommit = () => gate;
    const answered = vi.fn();
    void host.update('a', { displayString: 'new', due: new Date(0) }).then(answered);
    await settle();
    // The dispatcher adds the action to the queue and announces it before it applies the change to
    // the state; hence this order.
    expect(host.told()).toEqual(['queueChanged', 'changed a:new']);
    expect([answered.mock.calls, service.arrivals]).toEqual([[], []]);

    letThrough();
    await settle();
    // The date comes back as a text because the dispatcher sends each action through JSON when it
    // validates it.
    expect(answered).toHaveBeenCalledWith(
      expect.objectContaining({ displayString: 'new', due: '1970-01-01T00:00:00.000Z' }),
    );
    // Once the save is through, the change must have moved from the queue into the server's data.
    // Were it merely taken off the queue, the screen would fall back to the old title.
    expect(host.serverData.entries(1).get('a')).toEqual(service.entries.get('a'));
    expect(host.getQueue()).toEqual([]);
  });

  test('made offline survives a restart, keeps its place and is saved in order when the connection returns', async () => {
    const { world, host, device, service, clock } = await World.create();
    device.setOnline(false);
    await host.create('n', { displayString: 'one' });
    await host.update('n', { displayString: 'two' });
    await host.update('c', { displayString: 'three' }, { listId: 2 });
    // A minute without a connection must not raise a question, since a queued change can simply
    // wait.
    await clock.advance(60_000);
    expect(host.told()).not.toContain('actionFailed');
    host.kill();

    const next = await world.start();
    // An entry arrives with place 50 while the new one still waits. The new entry must stay at 2,
    // the place it had before the restart.
    await next.merges.onListEntriesArrived({ listId: 1, listEntries: [service.put({ uuid: 'b', sortOrder: 50 })] });
    expect(next.data.entries(1).get('n')).toMatchObject({ displayString: 'two', sortOrder: 2 });
    device.setOnline(true);
    await clock.advance(15_000);
    expect(titles(service)).toEqual(['one', 'two', 'three']);
  });

  // The numbers tell a repetition from a new attempt. After a lost answer, 1 is sent again, so
  // that the service can recognize it, and the second request takes 2. After a refusal the outcome
  // is known, so the next try takes 2 and the second request 3. A request that is lost or hangs
  // leaves no arrival, so its repetition is the first 1 to be seen. If the second request fails,
  // the first is not sent again.
  test.each<[string, Fate[], number[]]>([
    ['a lost answer', ['lose answer'], [1, 1, 2]],
    ['a lost request', ['lose request'], [1, 2]],
    ['a request that hangs', ['hang'], [1, 2]],
    ['a failure of the server', [UNKNOWN_ERROR], [1, 1, 2]],
    ['a refusal', [BAD_REQUEST], [1, 2, 3]],
    ['a lost answer to its second request', [undefined, 'lose answer'], [1, 2, 2]],
    ['a refusal of its second request', [undefined, BAD_REQUEST], [1, 2, 3]],
  ])('is carried out once after %s', async (_, fates, sent) => {
    const { host, service, clock } = await World.create();
    service.fate = inTurn(...fates);
    await host.update('a', { displayString: 'first', secondRequest: { displayString: 'second' } });
    await clock.advance(30_000);
    expect([titles(service), numbers(service), host.getQueue()]).toEqual([['first', 'second'], sent, []]);
  });

  test('that the server has carried out is not carried out again by the next start', async () => {
    const { world, host, service } = await World.create();
    // `void` makes the fate undefined, so the service carries out the second request although the
    // host that sent it has just been killed and cannot take in the answer.
    service.fate = ({ body }) => void (body.displayString === 'second' && host.kill());
    await host.update('a', { displayString: 'first', secondRequest: { displayString: 'second' } });
    await settle();
    // Makes a repetition visible: if the next start carried out `second` once more, it would
    // overwrite this title.
    service.put({ uuid: 'a', displayString: 'by another' });

    const next = await world.start();
    expect([titles(service), next.title('a'), next.getQueue()]).toEqual([['first', 'second'], 'by another', []]);
  });

  test('is folded into a later one of its kind without losing its values', async () => {
    const { host, device, service, clock } = await World.create();
    device.setOnline(false);
    await host.connection.checkConnection();
    await host.send('UPDATE_LIST_ELEMENT', 'a', { name: 'renamed', description: 'old' });
    await host.send('UPDATE_LIST_ELEMENT', 'b', { name: 'other' });
    await host.send('UPDATE_LIST_ELEMENT', 'a', { description: 'new' });
    device.setOnline(true);
    await clock.advance(15_000);
    // The two changes of `a` become one request at the place of the later, after `b`. The later
    // description wins, and the name survives although the later change did not mention it.
    expect(service.applied.map(request => request.body)).toEqual([
      { name: 'other' },
      { name: 'renamed', description: 'new' },
    ]);
  });
});

describe('a refused change', () => {
  // The second value is how many requests arrive before the user is asked: one error is tried
  // three times, the other is put to the user at once.
  test.each([
    [BAD_REQUEST, 3],
    [DEPENDENCIES_CYCLE, 1],
  ])('is put to the user, without its secrets, and can be tried again ($code)', async (error, tries) => {
    const { host, service, clock } = await World.create();
    service.fate = () => error;
    await host.update('a', { displayString: 'new', account: { password: 'hunter2' } });
    await settle();
    expect(service.arrivals).toHaveLength(tries);
    expect(host.getOpenQuestion()).toMatchObject({
      actionIsAvailableOffline: true,
      error: { code: error.code, translateId: 'TABLE_VIEW.ERRORS.UNKNOWN_ERROR' },
    });
    expect(JSON.stringify(host.events.filter(event => event.name !== 'resourceChanged'))).not.toContain('hunter2');
    // `told` gives what has come since its last call. The result is thrown away here, so that the
    // next check sees nothing but new events.
    host.told();
    await clock.advance(15_000);
    // While the question is open it is announced once more, but no further request is sent: the
    // number of arrivals stays the same.
    expect([host.told(), service.arrivals.length]).toEqual([['actionFailed'], tries]);

    service.fate = () => undefined;
    host.answerQuestion('retry');
    await settle();
    expect(host.told().at(-1)).toBe('actionRetrySucceeded');
    expect(titles(service)).toEqual(['new']);
    expect(() => host.answerQuestion('drop')).toThrow('No error handling in progress');
  });

  test('holds back only its own list, and is taken off the screen when it is dropped', async () => {
    const { host, service } = await World.create();
    service.fate = refusing('refused');
    await host.update('a', { displayString: 'refused' });
    await host.update('b', { displayString: 'same list' });
    await host.update('c', { displayString: 'other list' }, { listId: 2 });
    await settle();
    expect(titles(service)).toEqual(['other list']);

    host.told();
    host.answerQuestion('drop');
    await settle();
    // The old title must be back on the screen before the windows hear of the shorter queue and of
    // the drop. The slice leaves out what follows when the held-back change of `b` goes its way.
    expect(host.told().slice(0, 3)).toEqual(['changed a:a', 'queueChanged', 'actionDropped']);
    expect(titles(service)).toEqual(['other list', 'same list']);
  });

  test('with an unknown outcome holds back only its own list, and is still carried out once', async () => {
    const { host, service } = await World.create();
    // The service carries out this change each time it is new to it, but its answers keep getting
    // lost. So `unsure` is applied once while the host still cannot know that.
    service.fate = ({ body }) => (body.displayString === 'unsure' ? 'lose answer' : undefined);
    await host.update('a', { displayString: 'unsure' });
    await host.update('b', { displayString: 'same list' });
    await host.update('c', { displayString: 'other list' }, { listId: 2 });
    await settle();
    expect(titles(service)).toEqual(['unsure', 'other list']);
    service.fate = () => undefined;
    host.answerQuestion('retry');
    await settle();
    expect([titles(service), host.getQueue()]).toEqual([['unsure', 'other list', 'same list'], []]);
  });

  test('that creates an entry takes the later changes of that entry along', async () => {
    const { host, service } = await World.create();
    service.fate = refusing('refused');
    // Neither call is awaited, so the follower is already queued when the refusal comes. It would
    // change an entry that the service never got; two arrivals, the refused creation and the
    // unrelated change, show that it was never sent.
    void host.create('n', { displayString: 'refused' }, { failSilently: true });
    void host.update('n', { displayString: 'follower' });
    await host.update('a', { displayString: 'unrelated' });
    await settle();
    expect(host.told()).toEqual(expect.arrayContaining(['removed n:follower', 'actionDropped']));
    expect([service.arrivals.length, titles(service), host.getOpenQuestion()]).toEqual([2, ['unrelated'], undefined]);
  });
});

describe('a direct save', () => {
  const direct = { displayString: 'direct', isDirect: true };

  test('waits for the whole queue, and is carried out once', async () => {
    const { host, service } = await World.create();
    service.fate = refusing('queued');
    await host.update('a', { displayString: 'queued' });
    const answer = host.update('c', direct, { listId: 2 });
    await settle();
    // The direct save is for another list and still waits. Its title is unchanged on the screen,
    // because a direct save is not shown in advance.
    expect([titles(service), host.title('c', 2)]).toEqual([[], 'c']);

    // The first fate goes to the queued change that is tried again, the second to the direct save
    // behind it.
    service.fate = inTurn(undefined, 'lose answer');
    host.answerQuestion('retry');
    await settle();
    expect(host.getOpenQuestion()?.actionIsAvailableOffline).toBe(false);
    host.answerQuestion('retry');
    expect(await answer).toEqual(service.entries.get('c'));
    expect([titles(service), host.title('c', 2)]).toEqual([['queued', 'direct'], 'direct']);
  });

  test('fails with words while the queue cannot be sent', async () => {
    const { host, device } = await World.create();
    device.setOnline(false);
    await host.update('a', { displayString: 'queued' });
    const answer = host.update('b', direct);
    await settle();
    expect(host.getOpenQuestion()?.error.serverSideErrorMessage).toBe(NOT_AVAILABLE_OFFLINE.description);
    host.answerQuestion('drop');
    await expect(answer).rejects.toBe(NOT_AVAILABLE_OFFLINE);
    // Dropping the direct save must leave the queued change alone, which can still be sent later.
    expect(host.getQueue()).toHaveLength(1);
  });
});

describe('a change of "all" entries of a list', () => {
  const all = { selectAll: true, displayString: 'all' };

  test('comes after what its list held then, and before what is added later', async () => {
    const { host, service, clock } = await World.create();
    let answerEarlier!: (fate: Fate) => void;
    // Keeps the first change unanswered until the test calls `answerEarlier`, so that everything
    // after it has to line up.
    service.fate = ({ body }) =>
      body.displayString === 'earlier' ? new Promise(resolve => (answerEarlier = resolve)) : undefined;
    void host.update('b', { displayString: 'earlier' });
    const answers = [host.updateMany('a', all), host.create('n', { displayString: 'later' })];
    answers.push(host.updateMany('a', { ...all, displayString: 'all again' }));
    void host.update('c', { displayString: 'other list' }, { listId: 2 });
    void host.create('m', { displayString: 'last' });
    // Longer than the two seconds after which a change of "all" lets its list go on. That time
    // starts when the earlier changes are through, so `later` must still be waiting after these
    // five seconds.
    await clock.advance(5000);
    answerEarlier(undefined);
    await Promise.all(answers);
    await settle();
    expect(titles(service)).toEqual(['earlier', 'other list', 'all', 'later', 'all again', 'last']);
    expect(host.getQueue()).toEqual([]);
  });

  test.each<[string, Fate, number]>([
    ['it is refused', BAD_REQUEST, 0],
    ['its answer is lost', 'lose answer', 0],
    ['two seconds have passed', 'hang', 2000],
  ])('holds back later changes, new lists and signing out only until %s', async (_, fate, time) => {
    const { host, service, clock } = await World.create();
    service.fate = ({ body }) => (body.displayString === 'all' ? fate : undefined);
    // Some of these fates make the change fail, and nobody awaits it here; without the catch the
    // rejection would go unhandled.
    host.updateMany('a', all).catch(() => {});
    await host.create('n', { displayString: 'later' });
    // A direct save drains the whole queue first, so it is held up by `later` even though it
    // belongs to another list.
    const direct = host.update('c', { displayString: 'direct', isDirect: true }, { listId: 2 });
    const signingOut = host.flush().then(() => host.getQueue());
    // Stops one millisecond short, at 1,999 of 2,000, to show that `later` is still held; the next
    // millisecond lets it go while the request for "all" still hangs.
    if (time) await clock.advance(time - 1);
    expect(titles(service)).not.toContain('later');
    await clock.advance(1);
    await direct;
    expect(titles(service).slice(-2)).toEqual(['later', 'direct']);
    expect(await signingOut).toEqual([]);
  });

  test('that is sent again after a gap still comes before what was added meanwhile', async () => {
    const { host, device, service, clock } = await World.create();
    service.fate = () => {
      device.setOnline(false);
      return 'lose request';
    };
    const answer = host.updateMany('a', all);
    await settle();
    // Queued between two tries of "all". Each try holds back everything but what was queued at the
    // dispatch, so this one waits for the second try too.
    await host.create('n', { displayString: 'later' });
    service.fate = () => undefined;
    device.setOnline(true);
    await clock.advance(15_000);
    await answer;
    await settle();
    expect(titles(service)).toEqual(['all', 'later']);
  });

  test('lets its list go on when it cannot be sent', async () => {
    const { host, device, service, clock } = await World.create();
    device.setOnline(false);
    await host.update('b', { displayString: 'earlier' });
    const answer = host.updateMany('a', all);
    await host.create('n', { displayString: 'later' });
    await settle();
    expect(host.getOpenQuestion()?.error.code).toBe(NOT_AVAILABLE_OFFLINE.code);
    device.setOnline(true);
    await clock.advance(15_000);
    // The question about "all" is still open, but its try has ended and released the list. It was
    // never sent, so it is not repeated by itself when the connection returns.
    expect(titles(service)).toEqual(['earlier', 'later']);
    host.answerQuestion('drop');
    await expect(answer).rejects.toBe(NOT_AVAILABLE_OFFLINE);
  });
});

describe('a change of many entries whose answer is lost', () => {
  async function loseAnswer(fate: Fate = 'lose answer') {
    const started = await World.create();
    const { host, device, service, clock } = started;
    service.fate = () => {
      if (fate !== 'hang') device.setOnline(false);
      return fate;
    };
    const answer = host.updateMany('a', { displayString: 'done' });
    answer.catch(() => {});
    // A hanging request is given up after two minutes; this stops one millisecond before, so that
    // each test decides what happens when the time is up.
    await clock.advance(fate === 'hang' ? 119_999 : 0);
    // The promise is wrapped in an object. Returned bare, it would be awaited by the async
    // function, and the tests could not act while the change is unfinished.
    return { ...started, answer };
  }

  test.each<[string, Fate]>([
    ['a cut connection', 'lose answer'],
    ['a request that was lost', 'lose request'],
    ['two minutes of silence', 'hang'],
  ])('is sent again by itself after %s, and once more if need be', async (_, fate) => {
    const { host, device, service, clock, answer } = await loseAnswer(fate);
    device.setOnline(true);
    // The first repetition loses its answer as well, so a second one is needed. `done` must still
    // be applied just once.
    service.fate = inTurn('lose answer');
    await clock.advance(30_000);
    expect(await answer).toMatchObject({ displayString: 'done' });
    expect([titles(service), host.getOpenQuestion()]).toEqual([['done'], undefined]);
    expect(host.events).toContainEqual(expect.objectContaining({ name: 'actionFailed', isOutcomeUnknown: true }));
    expect(host.events.findLast(({ name }) => name.startsWith('action'))?.name).toBe('actionRetrySucceeded');
  });

  test('is left to the person once the server has been away for more than two minutes', async () => {
    const { host, device, service, clock, answer } = await loseAnswer('lose request');
    // With more than two minutes gone, the return of the connection no longer sets off a
    // repetition, and the open question waits for an answer.
    await clock.advance(121_000);
    device.setOnline(true);
    service.fate = () => undefined;
    await clock.advance(60_000);
    expect([titles(service), host.getOpenQuestion()?.isOutcomeUnknown]).toEqual([[], true]);
    host.answerQuestion('retry');
    await answer;
    expect(titles(service)).toEqual(['done']);
  });

  test('is asked about in other words when the server turns it down after all', async () => {
    const { host, device, service, clock, answer } = await loseAnswer('lose request');
    device.setOnline(true);
    service.fate = () => BAD_REQUEST;
    await clock.advance(15_000);
    expect(host.getOpenQuestion()).toMatchObject({ error: { code: BAD_REQUEST.code } });
    // A refusal is an answer: no request is pending any more, so the question must not go on
    // saying that the outcome is unknown.
    expect(host.getOpenQuestion()).not.toHaveProperty('isOutcomeUnknown');
    host.answerQuestion('drop');
    await expect(answer).rejects.toMatchObject({ code: BAD_REQUEST.code });
  });

  test.each(['while the server is away', 'while a new try waits for an earlier change'])(
    'is not sent again after the person has given up %s',
    async moment => {
      const { host, device, service, clock, answer } = await loseAnswer('lose request');
      if (moment.includes('new try')) {
        // The earlier change hangs, so the new try of `done` is stuck in draining the queue when
        // the person gives up. It has to notice this before it sends, for by then the question is
        // gone.
        service.fate = inTurn('hang');
        await host.update('b', { displayString: 'earlier' });
        device.setOnline(true);
        await clock.advance(15_000);
      }
      host.answerQuestion('drop');
      await expect(answer).rejects.toThrow();
      device.setOnline(true);
      await clock.advance(60_000);
      expect(titles(service)).not.toContain('done');
      expect(host.getOpenQuestion()).toBeUndefined();
    },
  );

  test('is not taken for sent when there was no connection to begin with', async () => {
    const { host, device } = await World.create();
    device.setOnline(false);
    await host.connection.checkConnection();
    const answer = host.updateMany('a', {});
    await settle();
    expect(host.getOpenQuestion()).toMatchObject({ error: { code: NOT_AVAILABLE_OFFLINE.code } });
    // The connection is checked before a number is reserved for the request. With nothing pending,
    // the host knows that nothing was sent.
    expect(host.getOpenQuestion()).not.toHaveProperty('isOutcomeUnknown');
    host.answerQuestion('drop');
    await expect(answer).rejects.toBe(NOT_AVAILABLE_OFFLINE);
  });
});

describe('when the user changes', () => {
  test.each(['signs out first', 'just signs in'])('nothing of the last one is left if the next %s', async way => {
    const { host, device, service, clock } = await World.create();
    let answerLate!: (fate: Fate) => void;
    // Leaves work in four states at the change of user: `a` refused with an open question, `c`
    // sent but unanswered, `b` held back behind `a`, and a direct save waiting for them all.
    service.fate = request => refusing('refused')(request) ?? new Promise(resolve => (answerLate = resolve));
    await host.update('a', { displayString: 'refused' });
    await host.update('c', { displayString: 'under way' }, { listId: 2 });
    await host.update('b', { displayString: 'waiting' });
    const direct = host.update('b', { isDirect: true }).catch(() => 'failed');
    await settle();
    const formerName = service.arrivals[0]!.headers['voxnik-save']!.split(' ')[0]!;

    host.told();
    if (way === 'signs out first') await host.clear();
    await host.signIn({ user: userOf(2), token: 'second-token' });
    expect(host.told()).toEqual(expect.arrayContaining(['actionDropped', 'queueChanged', 'CURRENT_USER']));
    service.fate = () => undefined;
    // The answer for the former user comes when the next one is already signed in. It must not
    // bring `c` into the new state.
    answerLate(undefined);
    await clock.advance(60_000);
    expect([await direct, host.getOpenQuestion(), host.getQueue(), host.title('c', 2)]).toEqual([
      'failed',
      undefined,
      [],
      undefined,
    ]);
    // Reads the store from its beginning: neither the former token and user nor entries or waiting
    // changes may be left there.
    expect(JSON.stringify(await device.store.read({ afterRevision: 0 }))).not.toMatch(
      /first-token|User 1|entries|waiting/,
    );

    await host.create('own', { displayString: 'own' });
    await settle();
    const underNewToken = service.arrivals.filter(({ headers }) => headers.authorization === 'Bearer second-token');
    expect(underNewToken.map(request => request.body.displayString)).toEqual(['own']);
    // The new user's saves are counted under a new name, so their numbers cannot be mistaken for
    // those of the former user.
    expect(underNewToken[0]!.headers['voxnik-save']).not.toContain(formerName);
  });

  test('the answer to a read of the last one never arrives', async () => {
    const { host } = await World.create();
    const read = host.rest('GET users/me/workspacesWithLists').catch(() => 'failed');
    await host.clear();
    expect(await read).toBe('failed');
  });

  test('the same user finds the unsent work again after the session has ended, and is never offered to drop it', async () => {
    const { host, service } = await World.create();
    service.fate = inTurn(VoxnikErrorCodes.NO_SESSION);
    await host.update('a', { displayString: 'kept' });
    await settle();
    // The ended session takes the token away, but the change stays queued without a question.
    // Signing in as the same user is enough to send it.
    expect([service.arrivals.length, host.data.accessToken.get(), host.getOpenQuestion()]).toEqual([
      1,
      null,
      undefined,
    ]);
    await host.signIn({ user: userOf(1), token: 'fresh' });
    await settle();
    expect(titles(service)).toEqual(['kept']);
  });
});
