import type { Identified, IsoTime, Stamped } from './base';
import type { Category } from './element';
import type { PublicUser } from './user';

export interface Checklist {
  uuid: string;
  name: string;
  items: { text: string; checked: boolean }[];
  shouldCheckedItemsBeHidden?: boolean;
}

export interface FileRecord extends Identified, Stamped {
  fileName: string;
  size: number;
  mimetype: string | null;
  isImage: boolean;
  fileUrl: string | null;
  /** Null for an uploaded file. */
  provider: string | null;
  width: number | null;
  height: number | null;
  listId: number | null;
  elementId: number | null;
  uploaderId: number;
}

/** The slim copy that an entry holds of one it refers to; of an entry that the reader may not see, only its place. */
export type RelatedEntry = Partial<Entry> & { uuid: string; listId: number; ACCESS_DENIED?: true };

export interface DependencyTag {
  type: 'ss' | 'ff' | 'fs' | 'sf';
  lag?: string | null;
  text?: string;
}

/** What stands on an entry under `<element uuid>_<value key>`. */
export interface ValueTypes {
  text: string | null;
  textType: string | null;
  searchText: string | null;
  number: number | null;
  numberText: string | null;
  link: string | null;
  date: IsoTime | null;
  hasTime: boolean | null;
  endDate: IsoTime | null;
  duration: string | null;
  checked: boolean;
  categories: number[];
  categories_sort: Category[];
  value: number | string | null;
  valueErrorMessage: string | null;
  persons: number[];
  persons_sort: PublicUser[];
  files: number[];
  filesData: FileRecord[];
  references: string[];
  references_sort: RelatedEntry[];
  references_count: number;
  references_parents: string[];
  references_parents_sort: RelatedEntry[];
  parents: string[];
  path: string | null;
  connected: boolean;
  sortOrder: number | null;
  milestone: boolean | null;
  tags: Record<string, DependencyTag> | null;
}

export type ValueKey = keyof ValueTypes;

/** Some of an entry's keys, as they are written. */
export type EntryValues = Record<string, unknown>;

export interface Occurrence {
  /** Absent while the occurrence is only shown, not stored. */
  id?: number;
  ruleId: number;
  sequence: number;
  state?: string | null;
  /** The wall clock at which it was to begin, if the clocks skipped that time: the next one is counted from there. */
  skippedTime?: number;
}

/** Where a moved or imported entry came from. */
export interface EntryOrigin {
  id?: number;
  uuid?: string;
  shortId?: string;
  listId?: number;
  displayString?: string;
  listShortId?: string;
  listName?: string;
  listEntryShortId?: string;
  listEntryDisplayString?: string;
  isListEntryDeprecated?: boolean;
  [key: string]: unknown;
}

/** A list's item, in the to-do app a task. Read its fields' values with `valueOf`. */
export interface Entry extends Stamped {
  /** Absent, like `shortId`, until the server has saved the entry. */
  id?: number;
  shortId?: string;
  uuid: string;
  listId: number;
  displayString: string;
  /** A number or a decimal text; always read as a number. */
  sortOrder: number | string;
  comment_count: number;
  checklists: Checklist[];
  occurrence?: Occurrence | null;
  created_by: number | null;
  updated_by: number | null;
  deprecated_by: number | null;
  created_by_displayname?: string | null;
  updated_by_displayname?: string | null;
  deprecated_by_displayname?: string | null;
  origin_created_at?: IsoTime | null;
  origin_updated_at?: IsoTime | null;
  origin_deprecated_at?: IsoTime | null;
  originProvider?: string | null;
  originData?: EntryOrigin | null;
  /** On what a move leaves behind in the trash: the entry that has taken over. */
  movedTo?: { listId: number; uuid: string };
  [valueKey: string]: unknown;
}

export interface SavedEntry extends Entry {
  id: number;
  shortId: string;
}

export const valueKey = (element: { uuid: string }, key: ValueKey): string => `${element.uuid}_${key}`;

export const valueOf = <Key extends ValueKey>(entry: EntryValues, element: { uuid: string }, key: Key) =>
  entry[valueKey(element, key)] as ValueTypes[Key] | undefined;
