import { deleteDB } from 'idb';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { User } from '@/shared/records/user';
import { makeTodoList } from '@/shared/testing/lists';
import { newUuid } from '@/shared/uuid';
import { browserEnvironment } from './browserEnvironment';
import { createHost } from './createHost';
import { TinyService } from './engine/testing/TinyService';
import { testBuildConstants } from './facade/testing/connectFacade';
import { IndexedDbStore } from './store/IndexedDbStore';

const refused = { request: () => Promise.reject(new DOMException('Blocked', 'SecurityError')) };

test.each([
  ['with', navigator.locks],
  ['without', undefined],
  ['with refused', refused],
])('two hosts %s Web Locks send each change once, and sign out together', async (_, found) => {
  const locks = vi.spyOn(navigator, 'locks', 'get').mockReturnValue(found as never);
  onTestFinished(() => locks.mockRestore());
  const name = newUuid();
  const service = new TinyService();
  const start = () =>
    createHost({
      ...browserEnvironment(testBuildConstants),
      store: new IndexedDbStore(name),
      fetch: service.fetch,
      openSocket: () => ({ id: undefined, send() {}, close() {} }),
    }).context;
  const hosts = [start(), start()] as const;
  onTestFinished(() => Promise.all(hosts.map(host => host.closeStore())).then(() => deleteDB(name)));

  const { list, elements } = makeTodoList();
  const listId = list.id;
  await hosts[0].signIn({ user: { id: 1, settings: {} } as User, token: 'token' });
  await hosts[0].write(draft => {
    draft.lists.set(list);
    draft.elements(listId).replace(elements);
    draft.listSynchronizations.set({
      listId,
      created_at: '',
      last_completed_at: null,
      wasSynchronizedAtLeastOnce: true,
    });
  });
  await expect.poll(() => hosts[1].data.elements(listId).isKnown).toBe(true);

  const create = (host: (typeof hosts)[number]) =>
    host.dispatch({
      action: 'CREATE_LIST_ENTRY',
      identifiers: { listId, uuid: newUuid() },
      payload: {},
      uuid: newUuid(),
    });
  for (let round = 0; round < 5; round++) await Promise.all(hosts.map(create));
  await expect
    .poll(() => hosts.map(host => host.serverData.entries(listId).size), { timeout: 15_000 })
    .toEqual([10, 10]);
  expect(service.arrivals).toHaveLength(10);

  await hosts[1].clear();
  await expect.poll(() => [hosts[0].data.accessToken.get(), hosts[0].data.entries(listId).size]).toEqual([null, 0]);
});
