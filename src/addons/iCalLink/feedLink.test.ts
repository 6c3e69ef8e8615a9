import { expect, test } from 'vitest';
import { globals } from '@/shell/globals';
import { feedLink } from './feedLink';

test.each([
  ['http://base.localhost:3000/', 'http://localhost:3000'],
  ['https://base.localhost', 'https://localhost'],
  ['http://localhost:3000', 'http://localhost:3000'],
  ['https://base.example.org', 'https://base.example.org'],
  ['https://base.localhost.example.org', 'https://base.localhost.example.org'],
])('calendar apps read the feed of %s at %s', (serverUrl, expected) => {
  Object.assign(globals, { serverUrl });
  expect(feedLink({ uuid: 'list' }, 'secret')).toBe(`${expected}/api/v1/lists/list/ical/secret`);
});
