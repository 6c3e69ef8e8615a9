export const voxnikUserViewStateNames = [
  'userCalendar',
  'userTags',
  'userAssignments',
  'userAll',
  'userDone',
  'userAgenda',
  'userToday',
] as const;

export type UserViewStateName = (typeof voxnikUserViewStateNames)[number];

/** A list or a personal view, also with one of its entries open. */
export const isViewState = (name: string) => ['list', ...voxnikUserViewStateNames].includes(name.split('.')[0]!);
