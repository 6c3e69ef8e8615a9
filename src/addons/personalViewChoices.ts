import { ObservableValue } from '@/shell/ObservableValue';

// While their view is open, these two and its address follow each other.

/** The tag by which the starred view is filtered. */
export const voxnikUserTagsFilterByTagId$ = new ObservableValue<number | undefined>(undefined);

/** Whose tasks the assignments view shows. */
export const voxnikAssignedToUserId$ = new ObservableValue<number | undefined>(undefined);
