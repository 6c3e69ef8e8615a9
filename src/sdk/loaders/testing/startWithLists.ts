import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { User } from '@/shared/records/user';
import { testNow, testUsers } from '@/shared/testing/records';
import { Device } from '../../testing/Device';
import { ManualClock } from '../../testing/ManualClock';
import { startHost } from '../../testing/startHost';

export const reader = { ...testUsers[0]!, timezone: 'Europe/Berlin', settings: {} } as User;

/** A host that has no network, and these lists available offline. */
export async function startWithLists(...lists: { list: List; elements: Element[]; entries: Entry[] }[]) {
  const clock = new ManualClock(Date.parse(testNow));
  const device = new Device('http://localhost', { clock });
  device.setOnline(false);
  const started = await startHost(device, { user: reader, token: 'token' });
  await started.context.write(
    draft => {
      for (const { list, elements, entries } of lists) {
        const listId = list.id;
        draft.lists.set(list);
        draft.listSynchronizations.set({
          listId,
          created_at: testNow,
          last_completed_at: testNow,
          wasSynchronizedAtLeastOnce: true,
        });
        draft.elements(listId).replace(elements);
        for (const entry of entries) draft.entries(listId).set(entry);
      }
    },
    { listIds: lists.map(({ list }) => list.id), publish: 'nothing' },
  );
  return { ...started, clock };
}
