import { expect, test, vi } from 'vitest';
import { provideTodosServices } from '@/apps/todos/testing/provideTodosServices';
import { eventBus } from '@/shared/eventBus';
import { ApiRestClient, SubscriptionService, ToastService, VoxnikConfirmService } from '@/shell/services';
import { openList } from '../../../server/entries/testing/openList';
import { useTestServer } from '../../../server/testing/useTestServer';
import { createManageSubscriptions } from './createManageSubscriptions';

async function setUp() {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const home = await openList(ann, 'Home');
  const page = await provideTodosServices(server, ann);
  const [rest, toast] = [vi.fn(ann.call), vi.fn()];
  ApiRestClient.provide(() => rest as never);
  ToastService.provide(() => ({ create: toast }) as never);
  const settled = () => Promise.allSettled(rest.mock.results.map(({ value }) => value));
  return { ann, home, page, rest, toast, settled, list: { listId: home.list.id }, service: SubscriptionService() };
}

test('the server is asked once, and again after a failure or a gap; a late answer undoes nothing', async () => {
  const { ann, home, rest, settled, list, service } = await setUp();
  async function answer() {
    service.isUserSubscribedTo(list);
    await settled();
    return service.isUserSubscribedTo(list);
  }
  await ann.call('POST users/me/subscriptions/lists/:listAllId', { params: home.params });
  rest.mockRejectedValueOnce(new Error('lost'));
  expect([await answer(), await answer(), await answer(), rest.mock.calls.length]).toEqual([false, true, true, 2]);

  await ann.call('DELETE users/me/subscriptions/lists/:listAllId', { params: home.params });
  eventBus.emit('voxnik-activities-outdated');
  expect(await answer()).toBe(false);

  let answerLate = (_: null) => {};
  rest.mockReturnValueOnce(new Promise(resolve => (answerLate = resolve)));
  eventBus.emit('voxnik-activities-outdated');
  service.isUserSubscribedTo(list);
  await service.subscribeMeTo(list);
  answerLate(null);
  expect(await answer()).toBe(true);
});

test('the device on which somebody assigns themselves learns that they now follow the task', async () => {
  const { ann, home, page, settled, list, service } = await setUp();
  const milk = await home.add('Milk');
  const followed = { ...list, listEntryId: milk.id };
  await page.hearPushes();
  service.isUserSubscribedTo(followed);
  await settled();
  await page.voxnik.entry(milk).load();
  const assigned = { [`${home.tagged('assignments').uuid}_persons`]: [ann.id] };
  await page.voxnik.dispatch(page.voxnik.entry(milk).update(assigned, { from: milk }));
  await expect.poll(() => service.isUserSubscribedTo(followed)).toBe(true);
  expect(service.isUserSubscribedTo(list)).toBe(false);
});

test('a subscription that could not be ended comes back last; that to an archived task can be ended', async () => {
  const { home, page, toast, list, service } = await setUp();
  const milk = await home.add('Milk');
  await service.subscribeMeTo({ ...list, listEntryId: milk.id });
  await service.subscribeMeTo(list);
  await home.trash(milk);
  VoxnikConfirmService.provide(() => ({ confirmDelete: async () => true }) as never);
  const c = createManageSubscriptions(page.scope);
  await c.load();
  const [ofMilk, ofList] = c.subscriptions$.getValue()!.toSorted((a, b) => a.id - b.id);

  await page.setOnline(false);
  await c.deleteSubscription(ofMilk!);
  expect(c.subscriptions$.getValue()).toEqual([ofList, ofMilk]);
  expect(toast.mock.calls).toMatchObject([[{ message: expect.stringContaining('offline') }]]);

  await page.setOnline(true);
  await c.deleteSubscription(ofMilk!);
  expect(await service.getSubscriptionsForMe()).toEqual([ofList]);
});

test('somebody who follows thousands of tasks goes on working while others move them', async () => {
  const { list, service } = await setUp();
  const start = performance.now();
  for (let listEntryId = 1; listEntryId <= 10_000; listEntryId++)
    eventBus.emit('socket::push::subscriptions', { action: 'create', data: [{ ...list, listEntryId }] } as never);
  expect(performance.now() - start).toBeLessThan(10_000);
  expect(service.isUserSubscribedTo({ ...list, listEntryId: 10_000 })).toBe(true);
});
