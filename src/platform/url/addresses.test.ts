import { beforeEach, expect, test } from 'vitest';
import { globals } from '@/shell/globals';
import { getPublicListUrl } from './getPublicListUrl';
import { addressOfSite, convertToNonPublicHref, isOriginOfApp } from './hosts';
import { isValidUrl } from './isValidUrl';
import { createMailLink } from './mailLinks';
import { parseUrl } from './parseUrl';
import { fileUrl, getAbsolutePath, isInAppUrl } from './serverUrls';

const server = 'http://todo.example.org';
beforeEach(() => void Object.assign(globals, { serverUrl: `${server}/`, sites: { site: 'todos', addresses: {} } }));

const dockSettings = {
  wikiNavigation: { dockMode: 'innerLeft', sortOrder: 2, isOpen: true },
  filters: { dockMode: 'innerLeft', sortOrder: 1, isOpen: true },
  listViews: { dockMode: 'innerLeft', isOpen: true },
  workspaceLists: { dockMode: 'outerLeft', isOpen: true },
  calendarUndatedEntries: { dockMode: 'innerRight', isOpen: false },
  entryDetails: { dockMode: 'innerRight', isOpen: true },
};

test.each<[() => unknown, unknown]>([
  [() => getAbsolutePath('//login'), `${server}/login`],
  [() => getAbsolutePath(`${server}/login`), `${server}/login`],
  [() => new URL(getAbsolutePath(`${server}.evil.org/x`)).origin, server],
  [
    () => [`${server}/c`, '/c', '//evil.org', `${server}@evil.org`, 'http://'].map(isInAppUrl),
    [true, true, false, false, false],
  ],
  [() => fileUrl({ fileId: 7, listId: 0, relative: true }), '/api/v1/lists/0/files/7'],
  [() => fileUrl({ fileId: '../users', listId: null }), `${server}/api/v1/files/..%2Fusers`],
  [() => getPublicListUrl({ listShortId: 'L', listName: '?', hide: [] }), 'http://public.example.org/c/L'],
  [
    () =>
      getPublicListUrl({
        listShortId: 'L',
        listName: 'My List',
        viewShortId: 'V',
        hide: ['views', 'filters'],
        dockSettings,
      }),
    'http://public.example.org/c/L/my-list?v=V&hide=views,filters&dockLeft=listViews,filters,wikiNavigation',
  ],
  [() => convertToNonPublicHref('http://public.example.org/c'), `${server}/c`],
  [
    () => [server, 'http://base.example.org', 'http://public.example.org', 'null'].map(isOriginOfApp),
    [true, true, false, false],
  ],
  [() => convertToNonPublicHref(`${server}/public.html`), `${server}/public.html`],
  [() => createMailLink({ subject: ' A & B ', body: 'one\ntwo' }), 'mailto:?subject=A%20%26%20B&body=one%0D%0Atwo'],
  [() => createMailLink({ email: 'a@b.org?bcc=c@d.org' }), 'mailto:a@b.org%3Fbcc=c@d.org'],
])('%s', (build, expected) => expect(build()).toEqual(expected));

test.each([
  [
    ' https://a.org:81/p/q?x=%C3%A4&&y=1=2&z#top',
    { protocol: 'https:', hostname: 'a.org', port: '81', path: '/p/q', hash: 'top', params: { x: 'ä', y: '1', z: '' } },
  ],
  ['app://login', { protocol: 'app:', host: 'login', path: '' }],
  ['a.org/p?next=https://b.org', { protocol: '', host: 'a.org', path: '/p', params: { next: 'https://b.org' } }],
])('parseUrl(%s)', (url, parts) => expect(parseUrl(url)).toMatchObject(parts));

test.each(['', '?'])('parseUrl refuses "%s"', url => expect(() => parseUrl(url)).toThrow('Could not parse'));

test.each([
  ['https://a.org/x?y=1', true],
  ['a.org', true],
  ['http://a.org', false],
  ['localhost:3000/a.html', false],
  ['a.o', false],
  ['a.org/a b', false],
])('isValidUrl(%s)', (url, isValid) => expect(isValidUrl(url)).toBe(isValid));

test.each([
  ['http://localhost:3000', {}, 'http://base.localhost:3000'],
  ['http://10.0.0.5:3000', { base: 3001 }, 'http://10.0.0.5:3001'],
  ['https://tasks.example.org', { base: 'https://work.example.org' }, 'https://work.example.org'],
  ['https://tasks.example.org', {}, undefined],
])('from %s with %j, the general app is at %s', (serverUrl, addresses, expected) => {
  Object.assign(globals, { serverUrl, sites: { site: 'todos', addresses } });
  expect(addressOfSite('base')).toBe(expected);
});
