import type { Edit } from '@/shared/edits/Edit';
import type { Activity } from '@/shared/records/activity';
import type { AllId } from '@/shared/records/base';
import type { Checklist, Entry, EntryValues, FileRecord } from '@/shared/records/entry';
import type { SortObject } from '@/shared/records/view';
import type { EntryMove, EntryPlacement, EntrySelection, OutlinePlacement } from '@/shared/requests/entryRequests';
import type { Action, BareAction, Time } from '../actions';
import type { ByUuidInList, InList, None, ResourceIdentifiers } from '../resources';

type OnEntry<Payload = None> = Action<ByUuidInList, Payload, Entry>;
type OnEntries<Payload> = Action<InList, Payload, Entry[]>;

export interface NewEntryValues extends EntryValues {
  /** A number or decimal text, "highest" or "lowest"; absent, the user's setting decides. */
  sortOrder?: number | string | null;
  created_at?: Time;
  updated_at?: Time;
}

/** The listed entries; with an action's all-flag, every entry that matches `filter` except the listed ones. */
type Selection = EntrySelection & { listEntryUuids: string[] };

export interface EntryActions {
  CREATE_LIST_ENTRY: OnEntry<NewEntryValues>;
  /** The identifiers name the parent. */
  CREATE_SUBENTRY: Action<
    ByUuidInList,
    { subentry: NewEntryValues & ByUuidInList; listElementUuid: string },
    { parentEntry: Entry; subentry: Entry }
  >;
  UPDATE_LIST_ENTRY: OnEntry<Edit<EntryValues>>;
  /** A bare list, which a stored queue may hold, replaces. */
  UPDATE_CHECKLISTS_OF_LIST_ENTRY: OnEntry<Edit<{ checklists: Checklist[] }> | Checklist[]>;
  CONVERT_CHECKLIST_OF_LIST_ENTRY_TO_SUBENTRIES: OnEntry<{ checklistUuid: string; listElementUuid: string }>;
  DELETE_LIST_ENTRY: BareAction<ByUuidInList, void>;
  DEPRECATE_LIST_ENTRY: OnEntry<{ deprecated_at: Time; removeEntriesFromReferences?: boolean }>;
  RESTORE_LIST_ENTRY: OnEntry;
  REORDER_LIST_ENTRY: OnEntry<Omit<EntryPlacement, 'beforeAnchorId'>>;
  SAVE_VOLATILE_LIST_SORT_ORDER: OnEntries<{ orderBy: SortObject | SortObject[] }>;
  UPDATE_PATH_OF_LIST_ENTRY: OnEntry<Required<OutlinePlacement>>;

  ADD_FILES_TO_LIST_ENTRY: OnEntry<{ elementUuid: string; files: FileRecord[] }>;
  /** Copies files of other entries, but of the same field. */
  COPY_FILES_TO_LIST_ENTRY: OnEntry<{ elementUuid: string; fileIds: number[] }>;
  UPDATE_LIST_ENTRY_FILE: OnEntry<{ elementUuid: string; fileId: number; updateParams: { fileName: string } }>;
  DEPRECATE_LIST_ENTRY_FILE: OnEntry<{ elementUuid: string; fileId: number }>;

  CREATE_LIST_ENTRY_COMMENT: Action<
    ResourceIdentifiers['LIST_ENTRY_COMMENT'],
    { message: string; uuid: string; created_at?: Time },
    Activity
  >;
  CREATE_LIST_COMMENT: Action<ByUuidInList, { message: string; uuid: string; created_at: Time }, Activity>;
  /** `listEntryUuid` is not sent. It tells the page to which box the text returns if the edit is given up. */
  UPDATE_LIST_COMMENT: Action<ByUuidInList, { message: string; listEntryUuid?: string }, Activity>;
  DEPRECATE_LIST_COMMENT: BareAction<ByUuidInList, Activity>;

  DEPRECATE_LIST_ENTRIES: OnEntries<
    Selection & { shouldDeleteAll?: boolean; removeEntriesFromReferences?: boolean; deprecatedAt?: Time }
  >;
  DELETE_LIST_ENTRIES: OnEntries<Selection & { shouldDeleteAll?: boolean; deprecatedUntil?: Time }>;
  RESTORE_LIST_ENTRIES: OnEntries<Selection & { shouldRestoreAll?: boolean; deprecatedUntil?: Time }>;
  COPY_LIST_ENTRIES: OnEntries<Selection & { shouldCopyAll?: boolean }>;
  /** Without `listEntryUuidMap` the move cannot be shown before it is saved. */
  MOVE_LIST_ENTRIES_TO_LIST: OnEntries<Selection & EntryMove & { targetListId: number }>;
  BULK_ACTION_LIST_ENTRIES: OnEntries<
    Required<Selection> & {
      listElementId: AllId;
      selectAll: boolean;
      returnLimit: number;
      bulkAction: 'set' | 'add' | 'remove' | 'replace';
      value: unknown;
      replaceWith?: unknown;
    }
  >;
  ADJUST_DATES_FOR_DEPENDENCIES: OnEntries<{
    dependencyElementAllId: AllId;
    dateElementAllId: AllId;
    strategy: 'forwards' | 'backwards';
  }>;
}
