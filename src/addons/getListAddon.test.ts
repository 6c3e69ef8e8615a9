import { expect, test } from 'vitest';
import { listAddons } from '@/shared/constants/addons';
import { makeList, todoTags } from '@/shared/testing/records';
import { getEnabledSynchronizationAddonForList, getListAddon } from './getListAddon';

const { EMAILS, THEMES, TASKS, PUBLISH, CALENDAR_SYNC } = listAddons;

test.each([
  ['a record under its key, even an empty one', EMAILS, { settings: { [EMAILS.key]: {} } }, true],
  ['null under its key', EMAILS, { settings: { [EMAILS.key]: null } }, false],
  ['a background, whatever its id', THEMES, { backgroundId: 0 }, true],
  ['no background', THEMES, { settings: { [THEMES.key]: {} } }, false],
  ["a to-do list's tag", TASKS, { resourceTags: todoTags('list') }, true],
  ['a tag of another app', TASKS, { resourceTags: [{ appType: 'base', tag: 'tasks' }] }, false],
  ['a published list', PUBLISH, { isPublic: true }, true],
])('by %s an add-on is on or off', (_, { id }, values, enabled) => {
  expect(getListAddon(makeList(1, values), id).enabled).toBe(enabled);
});

test('a list without a connected calendar has no synchronization', () => {
  const connected = makeList(1, { settings: { [CALENDAR_SYNC.key]: { provider: 'google' } } });
  expect([null, makeList(1), connected].map(list => getEnabledSynchronizationAddonForList(list)?.id)).toEqual([
    undefined,
    undefined,
    CALENDAR_SYNC.id,
  ]);
});
