import { memoryLocationPlugin, servicesPlugin, UIRouter, type RawParams } from '@uirouter/core';
import { expect, test } from 'vitest';
import { RouterService } from '@/shell/services';
import { getCardHref } from './getCardHref';
import { getEntryHref, getListHref, getViewHref } from './routeTargets';

const optional = { value: null, squash: true };

async function startAt(state: string, params: RawParams) {
  const router = new UIRouter();
  router.plugin(servicesPlugin);
  router.plugin(memoryLocationPlugin);
  const states = [
    { name: 'list', url: '/c/:listShortId/:listName?v&hide', params: { listName: optional } },
    { name: 'list.entry', url: '^/i/:listShortId/:entryShortId/:entryName?v&hide', params: { entryName: optional } },
    { name: 'userToday', url: '/today' },
    { name: 'userToday.entry', url: '/:listShortId/:entryShortId' },
  ];
  for (const state of states) router.stateRegistry.register(state);
  const { stateService, globals } = router;
  await stateService.go(state, params);
  const current = { ...globals.params };
  RouterService.provide(
    () =>
      ({
        stateName: () => globals.current.name!,
        params: () => current,
        href: (...target: Parameters<typeof stateService.href>) => stateService.href(...target).replace('#', ''),
        go: (...target: Parameters<typeof stateService.go>) => stateService.go(...target),
      }) as never,
  );
}

const inEntry = { listShortId: 'L', listName: 'work', v: 'V', hide: 'views', entryShortId: 'E', entryName: 'call' };

test.each([
  [() => getListHref(), '/c/L/work?v=V&hide=views'],
  [() => getListHref({ listName: 'My Work!', includeView: false }), '/c/L/my-work?hide=views'],
  [() => getListHref({ listShortId: 'M', listName: '!!!' }), '/c/M?hide=views'],
  [() => getViewHref({ viewShortId: 'W' }), '/c/L/work?v=W&hide=views'],
  [() => getEntryHref({ relativeToCurrentState: true }), '/i/L/E/call?v=V&hide=views'],
  [() => getEntryHref({ entryShortId: 'F' }), '/i/L/F?v=V&hide=views'],
  [() => getEntryHref({ listShortId: 'M', entryShortId: 'F', entryName: 'Buy milk' }), '/i/M/F/buy-milk?hide=views'],
  [() => getEntryHref({ includeView: false, absolute: true }), 'http://localhost/i/L/E/call?hide=views'],
])('from an open entry: %s', async (href, expected) => {
  await startAt('list.entry', inEntry);
  expect(href()).toBe(expected);
});

test.each(['userToday', 'userToday.entry'])('an entry opens inside the personal view %s', async state => {
  await startAt(state, { listShortId: 'L', entryShortId: 'E' });
  expect(getEntryHref({ listShortId: 'M', entryShortId: 'F', relativeToCurrentState: true })).toBe('/today/M/F');
});

test("the address of a card is the router's own, from whichever route", async () => {
  const entries = [
    { listShortId: 'L', entryShortId: 'F', entryName: 'Buy milk' },
    { listShortId: 'L', entryShortId: 'G-_1', entryName: 'Ärger & Co. $& 2/3' },
    { listShortId: 'L', entryShortId: 'H', entryName: '!!!' },
    { listShortId: 'L', entryShortId: 'E' },
    { listShortId: 'L', entryShortId: '../~$&?', entryName: 'Odd' },
    { listShortId: 'M', entryShortId: 'F', entryName: 'Buy milk' },
  ];
  for (const [state, params] of [
    ['list', { listShortId: 'L' }],
    ['list.entry', inEntry],
    ['userToday', {}],
  ] as const) {
    await startAt(state, params);
    expect(entries.map(getCardHref)).toEqual(
      entries.map(entry => getEntryHref({ ...entry, relativeToCurrentState: true })),
    );
  }
});
