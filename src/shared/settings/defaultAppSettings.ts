import { activityTypes } from '../constants/activityTypes';
import type { NotificationTriggerId, NotificationUiTypeId } from '../constants/notifications';
import { userViewModi } from '../constants/viewTypes';
import { onboardingHints } from './onboardingHints';

type AddonSettings = Record<string, unknown> | null;

const { NONE, COMMENTS } = activityTypes.FILTER;

const notificationSettings: Record<NotificationTriggerId, Record<NotificationUiTypeId, boolean>> = {
  general: { email: true, toast: false, notification: true, desktopNotification: false, pushNotification: true },
  activities: { email: false, toast: false, notification: true, desktopNotification: false, pushNotification: false },
  comments: { email: false, toast: false, notification: true, desktopNotification: true, pushNotification: true },
  mentions: { email: true, toast: true, notification: true, desktopNotification: true, pushNotification: true },
  reminders: { email: true, toast: true, notification: true, desktopNotification: true, pushNotification: true },
};

export const defaultAppSettings = {
  soundEnabled: true,
  createEntrySubscriptionWhenAssigned: true,
  navigationBarListsMenuWorkspaceVisibilityMap: { 'recent-lists': true } as Record<string, boolean>,
  recentListShortIds: [] as string[],
  defaultSortOrderForNewEntries: 'lowest' as 'lowest' | 'highest',
  workspaceActivityFilter: NONE as number,
  listActivityFilter: NONE as number,
  userActivityFilter: NONE as number,
  listEntryActivityFilter: NONE as number,
  notificationSettings,
  ...onboardingHints,
  welcomeDialogDismissed: true,
  recentListsSettings: { navigationBarListsMenu: true, homeScreen: false } as AddonSettings,
  userCalendarSettings: null as AddonSettings,
  userTagsSettings: null as AddonSettings,
  assignmentsViewSettings: null as AddonSettings,
};

export type AppSettings = typeof defaultAppSettings & { smartListsVisibility?: Record<string, string> };

/** Where the to-do app's defaults differ. */
export const todoDefaults: Partial<AppSettings> = {
  navigationBarListsMenuWorkspaceVisibilityMap: {},
  listElementSettingsInfoDismissed: true,
  workspaceOnboardingVideoDismissed: true,
  themeOnboardingDismissed: true,
  addElementExampleInDetailsViewDismissed: true,
  taskAddonInfoDismissed: true,
  userAssignmentsInfoDismissed: true,
  userTagsInfoDismissed: true,
  listEntryActivityFilter: COMMENTS,
  smartListsVisibility: {
    [userViewModi.USER_ASSIGNMENTS]: 'auto',
    [userViewModi.USER_CALENDAR]: 'auto',
    [userViewModi.USER_TAGS]: 'auto',
    [userViewModi.USER_TODAY]: 'auto',
    [userViewModi.USER_AGENDA]: 'auto',
    [userViewModi.USER_ALL]: 'hidden',
    [userViewModi.USER_DONE]: 'hidden',
  },
};

/** What holds in the to-do app whatever is stored. The empty record switches personal tags on. */
export const todoFixedSettings: Partial<AppSettings> = {
  userTagsSettings: {},
  workspaceActivityFilter: COMMENTS,
  listActivityFilter: COMMENTS,
  userActivityFilter: COMMENTS,
};
