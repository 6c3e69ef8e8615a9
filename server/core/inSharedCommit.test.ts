/*
 * Checks that changes which share a commit still succeed or fail one by one, and that the order of
 * waiting works is fair between users. The first test compares memory with the disk by asking
 * again after a restart; the second moves a test clock to make works seem long.
 */
import { expect, test } from 'vitest';
import { users } from '../accounts/users';
import { editEntries } from '../entries/editEntries';
import { openList } from '../entries/testing/openList';
import { updateList } from '../lists/listChanges';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';
import { type Change, change } from './change';
import { inSharedCommit } from './inSharedCommit';
import { nextTurn } from './turns';

const fail = () => {
  throw new Error('refused');
};
/** A broken foreign key that is noticed only at the commit. */
const spoilCommit = (c: Change) =>
  c.db.exec("PRAGMA defer_foreign_keys = ON; INSERT INTO userChanges VALUES (-1, 'lists', '')");

// The columns after the title are what `b` does, how the three changes end, the final name, and
// the number of pushes. In the second row `b` itself gets through and the fault shows at the
// commit, yet `a` and `c` must still be kept.
test.each([
  ['one change fails alone', fail, ['fulfilled', 'rejected', 'fulfilled'], 'Home a c', 2],
  ['only the one that spoils the commit fails', spoilCommit, ['fulfilled', 'rejected', 'fulfilled'], 'Home a c', 2],
])('in a shared commit %s, on the disk and in memory', async (_, disturb, outcomes, name, pushes) => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const home = await openList(ann, 'Home');
  const { uuid, listId } = await home.add('Home');
  const listener = ann.listen();
  const caller = { user: users(server.context).get(ann.id), appType: 'todos' };
  // Builds on the text it finds, so the result tells which changes took effect: `Home a c` means
  // that `c` saw `a` but nothing of `b`.
  const append = (letter: string) => (c: Change) => {
    editEntries(c, listId, ({ entries }) => {
      const displayString = `${entries.get(uuid)!.displayString} ${letter}`;
      entries.set({ ...entries.get(uuid)!, displayString });
      updateList(c, home.list, { name: displayString });
    });
    // Comes after the edits, so there is already something to undo in the entry and in the list's
    // name.
    if (letter === 'b') disturb(c);
  };

  const settled = await Promise.allSettled(
    ['a', 'b', 'c'].map(letter =>
      inSharedCommit(server.context, ann.id, () => change(server.context, caller, append(letter))),
    ),
  );
  const names = async () => [
    ...(await home.titles()),
    (await ann.call('GET lists/:listAllId', { params: home.params })).name,
  ];
  expect(settled.map(each => each.status)).toEqual(outcomes);
  // One push for each change that lasted, none for `b`.
  expect(listener.takePushes('lists')).toHaveLength(pushes);
  expect(await names()).toEqual([name, name]);
  // Until here the answers may come from memory; from now on they have to come from the disk.
  await server.restart();
  expect(await names()).toEqual([name, name]);
});

test('whoever has much to do lets others go first, and has all done in its order', async () => {
  const clock = new TestClock();
  const { context } = await useTestServer({ clock });
  const done: string[] = [];
  const ask = (userId: number, work: string, time: number) =>
    inSharedCommit(context, userId, () => {
      // Stands for the time that the work takes, in milliseconds.
      clock.advance(time);
      done.push(work);
    });
  let portions = 0;
  // Forty turns wait as long works would, queued before the first question is asked.
  for (let work = 0; work < 40; work++) void nextTurn(context).then(() => portions++);
  await Promise.all([ask(2, 'b1', 0), ask(1, 'a1', 60), ask(1, 'a2', 60), ask(1, 'a3', 0), ask(2, 'b2', 0)]);
  // `b2` was asked last but overtakes `a2`, because user 1 has already taken 60 ms; the works of
  // user 1 keep their own order.
  expect(done).toEqual(['b1', 'a1', 'b2', 'a2', 'a3']);
  // They do not stand in the line of the long works.
  expect(portions).toBeLessThan(10);
});
