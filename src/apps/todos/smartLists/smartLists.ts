import type { TodosStatistics } from '@/sdk/core/protocol/todosAnswers';
import { userViewModi } from '@/shared/constants/viewTypes';
import type { UserSettings } from '@/shared/records/user';
import type { TextKey } from '@/shared/texts/TextKey';
import type { UserViewStateName } from '@/start/routes/voxnikUserViewStateNames';

/** A fixed collection of tasks across all of the user's lists. */
export interface SmartList {
  /** The type of its personal view; also its key in the statistics and in the user's settings. */
  type: number;
  translateId: TextKey;
  iconClassNames: string;
  iconColor: string;
  stateName: UserViewStateName;
}

const smartList = (type: number, translateId: TextKey, icon: string, color: string, stateName: UserViewStateName) => ({
  type,
  translateId,
  iconClassNames: `vx vx-${icon}`,
  iconColor: `var(--glyph-${color})`,
  stateName,
});

/** In the order of every listing. */
export const smartLists: readonly SmartList[] = [
  smartList(
    userViewModi.USER_ASSIGNMENTS,
    'USER_ADD_ONS.USER_ASSIGNMENTS.NAME',
    'members',
    'purple',
    'userAssignments',
  ),
  smartList(userViewModi.USER_TAGS, 'USER_ADD_ONS.USER_TAGS.NAME', 'favorites-o', 'red', 'userTags'),
  smartList(userViewModi.USER_TODAY, 'DATE_AND_TIME.TODAY', 'today', 'green', 'userToday'),
  smartList(userViewModi.USER_AGENDA, 'DATE_AND_TIME.WEEK', 'week', 'orange', 'userAgenda'),
  smartList(userViewModi.USER_ALL, 'USER_ASSIGNMENTS_VIEW.FILTER.ALL', 'bulk', 'brown', 'userAll'),
  smartList(userViewModi.USER_DONE, 'NEW_LIST_TEMPLATE.STAGE_CATEGORIES.DONE', 'check', 'grey', 'userDone'),
];

export const getSmartList = (type: number | undefined) => smartLists.find(each => each.type === type);

export const visibilities = [
  { visibility: 'auto', translateId: 'AUTO' },
  { visibility: 'visible', translateId: 'VISIBLE' },
  { visibility: 'hidden', translateId: 'HIDDEN' },
] as const;

export const getVisibility = (visibility: string | undefined) =>
  visibilities.find(each => each.visibility === visibility);

/**
 * The smart lists that the navigation shows. Unless the user has chosen always or never, one is shown while it has
 * tasks.
 */
export const listedSmartLists = ({ smartListsVisibility }: UserSettings, { byViewType }: TodosStatistics) =>
  smartLists.filter(({ type }) => {
    const visibility = smartListsVisibility?.[type];
    // A smart list stays while its filter hides all of its tasks. Otherwise nobody could switch the filter off.
    const hasTasks = !!(byViewType[type]?.total || byViewType[type]?.hidden);
    return visibility === 'visible' || (visibility !== 'hidden' && hasTasks);
  });
