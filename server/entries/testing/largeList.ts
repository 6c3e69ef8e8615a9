import { setImmediate as turn } from 'node:timers/promises';
import { addEntry } from '@/shared/entries/createEntry';
import { newUuid } from '@/shared/uuid';
import { users } from '../../accounts/users';
import { change } from '../../core/change';
import { lifetime } from '../../core/lifetime';
import type { TestPerson, TestServer } from '../../testing/startTestServer';
import { editEntries } from '../editEntries';
import { openList } from './openList';

/** Changing so many tasks takes several portions. */
export const taskCount = 1000;

export async function largeList(server: TestServer, person: TestPerson) {
  const list = await openList(person, 'Large');
  change(server.context, { user: users(server.context).get(person.id), appType: 'todos' }, c =>
    editEntries(c, list.list.id, edit => {
      for (let place = 0; place < taskCount; place++)
        addEntry(edit, [], { uuid: newUuid(), [list.titleKey]: `Task ${place}`, sortOrder: place });
    }),
  );
  server.flushPushes();
  return list;
}

/** Waits without taking any time from the work of the server. */
export async function until(isSo: () => boolean) {
  while (!isSo()) await turn();
}

/** Starts the server again as after a sudden end, in the middle of a long change. */
export async function kill(server: TestServer) {
  lifetime(server.context).hasEnded = true;
  await server.restart();
}
