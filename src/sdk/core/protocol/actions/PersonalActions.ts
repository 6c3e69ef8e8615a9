import type { Edit } from '@/shared/edits/Edit';
import type { RecurrencePattern, RecurrenceRule, Reminder } from '@/shared/records/schedule';
import type { UserTag, UserTagAssignment } from '@/shared/records/userTag';
import type { NewReminder, ReminderChanges } from '@/shared/requests/activityRequests';
import type { Action, BareAction } from '../actions';
import type { InList, None, ResourceIdentifiers } from '../resources';

type OnReminder<Payload = None> = Action<{ uuid: string }, Payload, Reminder>;

export type TagOnEntry = { listId: number; listEntryId: number; tagId: number };

export interface PersonalActions {
  /** Needs a date field (`elementId`) or a fixed time (`alarmDate`). */
  CREATE_REMINDER: OnReminder<Omit<NewReminder, 'uuid'>>;
  UPDATE_REMINDER: OnReminder<ReminderChanges>;
  DEPRECATE_REMINDER: OnReminder;

  CREATE_RECURRENCE_RULE: Action<
    InList,
    { elementId: number; entryId: number; rule: RecurrencePattern },
    RecurrenceRule
  >;
  DEPRECATE_RECURRENCE_RULE: BareAction<ResourceIdentifiers['RECURRENCE_RULE'], RecurrenceRule>;

  CREATE_USER_TAG: Action<None, Pick<UserTag, 'name' | 'colorHex'>, UserTag>;
  /** The user's tags in their order. Only `deprecated_at` deletes one. */
  UPDATE_USER_TAGS: Action<None, Edit<{ tags: Partial<UserTag>[] }>, UserTag[]>;
  ASSIGN_USER_TAG: Action<None, TagOnEntry, UserTagAssignment[]>;
  REMOVE_USER_TAG: Action<None, TagOnEntry, UserTagAssignment[]>;
  REMOVE_ALL_USER_TAGS_FROM_LIST: Action<None, InList, UserTagAssignment[]>;
}
