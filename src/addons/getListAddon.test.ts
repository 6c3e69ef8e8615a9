import { expect, test } from 'vitest';
import { listAddons } from '@/shared/constants/addons';
import { makeList, todoTags } from '@/shared/testing/records';
import type { RoleId } from '@/shared/constants/roles';
import { holdRoles } from '@/ui/permissions/testing/holdRoles';
import { getEnabledSynchronizationAddonForList, getListAddon, getListAddons } from './getListAddon';

const { EMAILS, THEMES, TASKS, PUBLISH, CALENDAR_SYNC, ICAL_LINK, COLORFUL_ENTRIES } = listAddons;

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

test.each<[RoleId, string[]]>([
  ['listAdmin', ['themes', 'tasks', 'calendarSync', 'iCalLink', 'colorfulEntries', 'emailToList', 'publish']],
  ['listUser', ['calendarSync', 'iCalLink', 'emailToList']],
  ['commentOnlyListUser', ['calendarSync', 'iCalLink']],
  ['readOnlyListUser', ['calendarSync', 'iCalLink']],
])('%s finds the add-ons that are of use to this role', async (roleId, expected) => {
  const on = [CALENDAR_SYNC, ICAL_LINK, COLORFUL_ENTRIES, EMAILS].map(({ key }) => [key, {}]);
  const list = makeList(1, { settings: Object.fromEntries(on), backgroundId: 1, isPublic: false });
  await holdRoles(['List', 1, roleId]);
  expect(getListAddons(list).map(({ id }) => id)).toEqual(expected);
});

test('a list without a connected calendar has no synchronization', () => {
  const connected = makeList(1, { settings: { [CALENDAR_SYNC.key]: { provider: 'google' } } });
  expect([null, makeList(1), connected].map(list => getEnabledSynchronizationAddonForList(list)?.id)).toEqual([
    undefined,
    undefined,
    CALENDAR_SYNC.id,
  ]);
});
