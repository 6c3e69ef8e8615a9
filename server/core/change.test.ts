/*
 * Checks what `change` promises when things go wrong: a failure leaves nothing behind, times keep
 * rising whatever the clock does, and reading goes on while writing fails. Each test looks at the
 * outcome through a client's calls, and the first also at memory, pushes and mails.
 */
import { expect, test, vi } from 'vitest';
import { users } from '../accounts/users';
import { openList } from '../entries/testing/openList';
import { createWorkspace } from '../lists/workspaceChanges';
import { sendMail } from '../mail/sendMail';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';
import { change } from './change';

test('a change that fails at its very end leaves no row, no memory, no push and no mail', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const listener = ann.listen();
  const caller = { user: users(server.context).get(ann.id), appType: 'todos' };
  const memory: string[] = [];

  const failing = () =>
    change(server.context, caller, outer => {
      // Joins the running transaction, so its end commits nothing and its mail has to wait for the
      // outer change.
      change(outer, caller, c => {
        memory.push(createWorkspace(c, { name: 'Work' }).name);
        c.db.onRollback(() => memory.pop());
        sendMail(c, { to: { name: 'Bob', address: 'bob@example.com' }, subject: 'Hi', paragraphs: [] });
      });
      // Runs in `settle`, after the work has returned and the inner change is long over: the
      // latest point at which a step can still fail.
      outer.beforeCommit(() => {
        throw new Error('too late');
      });
    });

  expect(failing).toThrow('too late');
  // The one that is left was there before; `Work` is gone.
  expect(await ann.call('GET users/me/workspacesWithLists')).toHaveLength(1);
  expect([memory, listener.take(), server.mails().filter(mail => mail.subject === 'Hi')]).toEqual([[], [], []]);
});

test('times rise although the clock stands still, or is set back over a restart', async () => {
  const clock = new TestClock();
  const server = await useTestServer({ clock });
  const ann = await server.register('Ann');
  const times = [(await ann.createList('A')).updated_at, (await ann.createList('B')).updated_at];
  // An hour back, so the third time can rise only if the last stamp outlives the restart.
  await server.restart(() => (clock.time -= 3_600_000));
  times.push((await ann.createList('C')).updated_at);

  // The set drops equal times and sorting orders ISO times as text, so the lists match only if
  // each time is later than the one before.
  expect([...new Set(times)].sort()).toEqual(times);
});

test('while the disk takes nothing, those who read are answered, also beside those who write', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const server = await useTestServer();
  const list = await openList(await server.register('Ann'));
  async function readAndWrite() {
    const settled = await Promise.allSettled([list.titles(), list.add('Milk'), list.titles()]);
    return settled.map(each => each.status);
  }

  // SQLite now refuses writes on this connection but still answers reads.
  server.context.db.exec('PRAGMA query_only = ON');
  expect(await readAndWrite()).toEqual(['fulfilled', 'rejected', 'fulfilled']);
  // `Milk` must not linger in memory after its write has failed.
  expect(await list.titles()).toEqual([]);
  server.context.db.exec('PRAGMA query_only = OFF');
  expect(await readAndWrite()).toEqual(['fulfilled', 'fulfilled', 'fulfilled']);
});
