import { expect, test } from 'vitest';
import { activityTypes } from '../constants/activityTypes';
import { getUserSettingsWithDefaults } from '../settings/settingsWithDefaults';
import { englishText } from '../texts/englishText';
import type { ToldActivity } from './describeActivity';
import { type ActivityTextHead, getTranslationParamsForActivity } from './getTranslationParamsForActivity';

const { TYPE, CREATED_IN, BULK_ACTIONS } = activityTypes;

function sentence(activity: ToldActivity, feed: 'ENTRY' | 'LIST' | 'WORKSPACE' | 'USER' | 'ORGANIZATION') {
  const translateIdHead: ActivityTextHead = `ACTIVITIES.${feed}_ACTIVITIES.`;
  const { translateId, translateValues } = getTranslationParamsForActivity({
    activity: { userDisplayname: 'Ann', elementName: 'X', listName: 'Home', workspaceName: 'Ours', ...activity },
    translateIdHead,
    userSettings: getUserSettingsWithDefaults(),
    defaultValues: { entry: 'Untitled' },
  });
  return englishText(translateId, translateValues);
}

const update = (changedData: ToldActivity['changedData']) => ({ type: TYPE.UPDATED_AT, changedData });
const names = (valueFromAsStrings: string[], valueToAsStrings: string[], bulkAction?: number) =>
  update({ persons: { valueFromAsStrings, valueToAsStrings, bulkAction } });
const inOrganization = (type: number, originProvider: string | null, userId?: number) => ({
  type,
  userId,
  originProvider,
  created_in: CREATED_IN.ORGANIZATION,
  changedData: { userDisplayname: 'Bob', groupName: 'Sales' } as never,
});

test.each<[ToldActivity, Parameters<typeof sentence>[1], string]>([
  [{ type: TYPE.CREATED_AT, listEntryDisplayString: 'a'.repeat(60) }, 'LIST', `Ann created ${'a'.repeat(47)}...`],
  [{ type: TYPE.CREATED_AT }, 'USER', 'Ann created Untitled in Home (Ours).'],
  [update({ text: { valueFrom: 'old', valueTo: 'b'.repeat(300) } }), 'ENTRY', `Ann changed X to ${'b'.repeat(247)}...`],
  [update({}), 'ENTRY', 'Ann changed X.'],
  [update({ number: { valueTo: '5' } }), 'ENTRY', 'Ann cleared X.'],
  [names(['A', 'B'], ['C']), 'ENTRY', 'Ann changed X to C.'],
  [names(['A'], ['A', 'B'], BULK_ACTIONS.SET), 'ENTRY', 'Ann set X to A, B.'],
  [names(['A'], [], BULK_ACTIONS.SET), 'ENTRY', 'Ann cleared X.'],
  [names(['A', 'B'], ['B'], BULK_ACTIONS.REPLACE), 'ENTRY', 'Ann removed A from X.'],
  [update({ references: { valueToAsStrings: [''] } }), 'ENTRY', 'Ann added Untitled to X.'],
  [{ type: TYPE.DELETED_AT, created_in: CREATED_IN.LIST }, 'ENTRY', 'Ann deleted collection Home.'],
  [{ type: TYPE.CREATED_AT, created_in: CREATED_IN.WORKSPACE }, 'USER', 'Ann created workspace Ours'],
  [{ type: 99 }, 'WORKSPACE', 'Failed to retrieve data for this notification.'],
  [inOrganization(TYPE.ADDED_USER_TO_GROUP, 'scim', 1), 'ORGANIZATION', 'Ann added user Bob to Sales.'],
  [inOrganization(TYPE.REMOVED_GROUP_FROM_ORGANIZATION, 'ldap'), 'ORGANIZATION', 'LDAP removed group Sales.'],
  [inOrganization(99, null), 'ORGANIZATION', 'Unknown activity by Unknown Provider'],
])('sentence %#', (activity, feed, expected) => {
  expect(sentence(activity, feed)).toBe(expected);
});
