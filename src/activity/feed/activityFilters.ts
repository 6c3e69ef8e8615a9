import { activityTypes } from '@/shared/constants/activityTypes';
import type { Activity } from '@/shared/records/activity';
import { getAppSettingsWithDefaults } from '@/shared/settings/settingsWithDefaults';
import { globals } from '@/shell/globals';
import { ObservableValue } from '@/shell/ObservableValue';
import { AuthenticationService } from '@/shell/services';
import type { FeedModus } from './FeedTarget';

const { NONE, COMMENTS, SYSTEM_MESSAGES } = activityTypes.FILTER;

export type ActivityFilter = typeof NONE | typeof COMMENTS | typeof SYSTEM_MESSAGES;

export const allActivityFilters: readonly ActivityFilter[] = [NONE, COMMENTS, SYSTEM_MESSAGES];

const settingsKeys = {
  USER: 'userActivityFilter',
  WORKSPACE: 'workspaceActivityFilter',
  LIST: 'listActivityFilter',
  LIST_ENTRY: 'listEntryActivityFilter',
} as const;

const getActivityFilterSettingsKey = (modus: FeedModus) => settingsKeys[modus];

/** Choices that no setting can hold last as long as the page: a guest's, and those whose setting the app fixes. */
export const unstoredFilters$ = new ObservableValue<Partial<Record<FeedModus, ActivityFilter>>>({});

export async function chooseFilter(modus: FeedModus, filter: ActivityFilter): Promise<void> {
  const session = AuthenticationService();
  const key = getActivityFilterSettingsKey(modus);
  const appSettings = { [key]: filter };
  const isStorable =
    !session.isGuest() && getAppSettingsWithDefaults({ appSettings, appType: globals.appType })[key] === filter;
  unstoredFilters$.setValue({ ...unstoredFilters$.getValue(), [modus]: isStorable ? undefined : filter });
  if (isStorable) await session.updateUserSettings(appSettings);
}

/** What both the tabs and the feed show: the person's choice if it is on offer, else the first. Markup follows it. */
export function filterInForce(modus: FeedModus, offered = allActivityFilters): ActivityFilter {
  const stored = AuthenticationService().getUserSettings()[getActivityFilterSettingsKey(modus)] || NONE;
  const chosen = unstoredFilters$.getValue()[modus] ?? stored;
  return offered.find(filter => filter === chosen) ?? offered[0] ?? NONE;
}

export const isComment = ({ type }: Activity) => type === activityTypes.TYPE.COMMENT;

export const passesFilter = (filter: ActivityFilter, activity: Activity) =>
  filter === NONE || isComment(activity) === (filter === COMMENTS);
