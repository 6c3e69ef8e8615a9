import { expect, test } from 'vitest';
import { RouterService } from '@/shell/services';
import { routeAddresses } from '@/start/routes/routeAddresses';
import type { RouteParams } from '@/start/routes/State';
import { getEntryHref, getListHref, getViewHref } from './routeTargets';

const { routeTo, addressOf } = routeAddresses({
  list: { url: '/c/:listShortId/:listName?v&hide', params: { listName: { value: '' } } },
  'list.entry': { url: '^/i/:listShortId/:entryShortId/:entryName?v&hide', params: { entryName: { value: '' } } },
  userToday: { url: '/today' },
  'userToday.entry': { url: '/:listShortId/:entryShortId' },
});

function startAt(state: string, params: RouteParams) {
  const current = routeTo(state, params)!;
  const href = (name: string, given: RouteParams) => addressOf(routeTo(name, given, current)!);
  RouterService.provide(() => ({ stateName: () => state, params: () => current.params, href }) as never);
}

const inEntry = { listShortId: 'L', listName: 'work', v: 'V', hide: 'views', entryShortId: 'E', entryName: 'call' };

test.each([
  [() => getListHref(), '/c/L/work?v=V&hide=views'],
  [() => getListHref({ listName: 'My Work!', includeView: false }), '/c/L/my-work?hide=views'],
  [() => getListHref({ listShortId: 'M', listName: '!!!' }), '/c/M/?hide=views'],
  [() => getViewHref({ viewShortId: 'W' }), '/c/L/work?v=W&hide=views'],
  [() => getEntryHref({ relativeToCurrentState: true }), '/i/L/E/call?v=V&hide=views'],
  [() => getEntryHref({ entryShortId: 'F' }), '/i/L/F/?v=V&hide=views'],
  [() => getEntryHref({ listShortId: 'M', entryShortId: 'F', entryName: 'Buy milk' }), '/i/M/F/buy-milk?hide=views'],
  [() => getEntryHref({ includeView: false, absolute: true }), 'http://localhost/i/L/E/call?hide=views'],
])('from an open entry: %s', (href, expected) => {
  startAt('list.entry', inEntry);
  expect(href()).toBe(expected);
});

test.each(['userToday', 'userToday.entry'])('an entry opens inside the personal view %s', state => {
  startAt(state, { listShortId: 'L', entryShortId: 'E' });
  expect(getEntryHref({ listShortId: 'M', entryShortId: 'F', relativeToCurrentState: true })).toBe('/today/M/F');
});
