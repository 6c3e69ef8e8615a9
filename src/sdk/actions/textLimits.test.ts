import { expect, test, vi } from 'vitest';
import { textLimits } from '@/shared/text/textLimits';
import { newUuid } from '@/shared/uuid';
import { openAccount } from './testing/openAccount';

test('the longest text that the queue takes is saved, and a longer one is refused at once', async () => {
  const account = await openAccount();
  const { voxnik, inbox, context } = account;
  const task = await inbox.add('Milk');
  const entry = voxnik.entry(task);
  const writes: [limit: number, write: (text: string) => Promise<unknown>][] = [
    [textLimits.text, text => inbox.add(text)],
    [textLimits.text, text => voxnik.dispatch(entry.update(inbox.titled(text)))],
    [textLimits.note, text => voxnik.dispatch(entry.update({ [`${inbox.field('notes').uuid}_text`]: text }))],
    [textLimits.text, text => inbox.add('Steps', { checklists: [{ name: '', items: [{ text, checked: false }] }] })],
    [textLimits.name, name => voxnik.dispatch(voxnik.list({ id: inbox.listId }).update({ name }))],
    [
      textLimits.text,
      (message, uuid = newUuid()) =>
        voxnik.dispatch({
          action: 'CREATE_LIST_ENTRY_COMMENT',
          identifiers: { listId: task.listId, listEntryUuid: task.uuid, uuid },
          payload: { uuid, message },
        }),
    ],
  ];

  const steps = (size: number) => [
    { uuid: 'steps', name: '', items: Array(size).fill({ text: 'Stir', checked: false }) },
  ];

  vi.spyOn(console, 'error').mockImplementation(() => {});
  await account.goOffline();
  const from = { checklists: [] };
  for (const write of [entry.updateChecklists(steps(10_001), { from }), entry.update({ checklists: steps(10_001) })])
    await expect(voxnik.dispatch(write)).rejects.toMatchObject({ description: expect.stringMatching(/at most/) });
  for (const [limit, write] of writes) {
    await expect(write('x'.repeat(limit + 1))).rejects.toMatchObject({ description: expect.stringMatching(/at most/) });
    await write('x'.repeat(limit));
  }
  expect(context.getQueue()).toHaveLength(writes.length);
  await account.goOnline();
  expect([account.questions(), context.getQueue()]).toEqual([[], []]);
});
