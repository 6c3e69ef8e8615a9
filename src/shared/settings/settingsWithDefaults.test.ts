import { expect, test } from 'vitest';
import { activityTypes } from '../constants/activityTypes';
import { dateFormats, timeFormats } from '../constants/formats';
import { deepFreeze } from '../deepFreeze';
import { getLocalizedUserSettings } from './getLocalizedUserSettings';
import { getUserSettingsForAppWithDefaults } from './settingsWithDefaults';

const { NONE, COMMENTS } = activityTypes.FILTER;

const stored = deepFreeze({
  notificationSettings: { mentions: { email: false } },
  recentListsSettings: null,
  userTagsSettings: { old: 1 },
  listActivityFilter: NONE,
  listEntryActivityFilter: NONE,
  unknown: 1,
});

test('gaps are filled at any depth, and stored values stay', () => {
  const settings = getUserSettingsForAppWithDefaults({ appSettings: stored, appType: 'base' });
  expect(settings).toMatchObject({
    ...stored,
    notificationSettings: { mentions: { email: false, toast: true }, general: { email: true } },
    navigationBarListsMenuWorkspaceVisibilityMap: { 'recent-lists': true },
  });
  expect(settings.smartListsVisibility).toBeUndefined();
});

test('the to-do app has defaults of its own and overrules some stored values', () => {
  const settings = getUserSettingsForAppWithDefaults({ appSettings: stored, appType: 'todos' });
  expect([settings.userTagsSettings, settings.navigationBarListsMenuWorkspaceVisibilityMap]).toEqual([{}, {}]);
  expect([settings.listActivityFilter, settings.listEntryActivityFilter]).toEqual([COMMENTS, NONE]);
});

test('a changed result leaves the defaults alone', () => {
  getUserSettingsForAppWithDefaults().notificationSettings.general.email = false;
  expect(getUserSettingsForAppWithDefaults().notificationSettings.general.email).toBe(true);
});

test.each([
  [{}, timeFormats.CLOCK_12],
  [getLocalizedUserSettings('ru'), timeFormats.CLOCK_24],
  [{ dateFormat: dateFormats.DMY_DOT, timeFormat: timeFormats.CLOCK_12 }, timeFormats.CLOCK_12],
])('the clock of %j is %s', (userSettings, timeFormat) => {
  expect(getUserSettingsForAppWithDefaults({ userSettings }).timeFormat).toBe(timeFormat);
});
