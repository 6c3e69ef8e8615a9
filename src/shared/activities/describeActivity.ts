import { difference } from 'es-toolkit';
import { diffArrayWithObjects } from '../arrays';
import { activityTypes } from '../constants/activityTypes';
import type { Activity } from '../records/activity';
import { shorten } from '../text/shorten';
import type { TextKey } from '../texts/TextKey';
import { namedKinds, namesOn, type Reader, textOrNothing, type ValueChange, valueInWords } from './valueInWords';

const { TYPE, CREATED_IN, BULK_ACTIONS } = activityTypes;

/** What is absent reads as empty, so a comment that is still queued will do. */
export type ToldActivity = Partial<Activity>;

type TextName = 'user' | 'sender' | 'message' | 'workspace' | 'list' | 'listFrom' | 'listTo' | 'entry' | 'element';
type ChangeName = 'from' | 'to' | 'added' | 'removed' | 'group' | 'subgroup' | 'title' | 'offset' | 'date';

/** Plain text, never markup. */
export type TranslateValues = Partial<Record<TextName | ChangeName, string>> & { count?: number };

export interface TranslationParams {
  translateId: TextKey;
  translateValues: TranslateValues;
}

export interface Wording extends Reader {
  /** Stand in for values that are empty. */
  defaultValues?: TranslateValues;
  /** False leaves names and values whole, and tells the old value of a field beside the new one. */
  shortenStrings?: boolean;
}

type TailsUnder<Head extends string, Key = TextKey> = Key extends `${Head}${infer Tail}` ? Tail : never;
type EntryTail = TailsUnder<'ACTIVITIES.ENTRY_ACTIVITIES.'>;
type ListTail = Exclude<TailsUnder<'ACTIVITIES.LIST_ACTIVITIES.'>, EntryTail>;
type WorkspaceTail = Exclude<TailsUnder<'ACTIVITIES.WORKSPACE_ACTIVITIES.'>, EntryTail | ListTail>;

/** The end of a text's key. `feed` is the narrowest feed that has a sentence for it; every wider one has one too. */
export type Description = { values: TranslateValues } & (
  | { feed: 'entry'; tail: EntryTail }
  | { feed: 'list'; tail: ListTail }
  | { feed: 'workspace'; tail: WorkspaceTail }
  | { feed: 'none'; tail: 'COMMENT_ENTRY' | 'COMMENT_LIST' | 'INVALID_NOTIFICATION' }
);

const inEntry = (tail: EntryTail, values: TranslateValues = {}): Description => ({ feed: 'entry', tail, values });
const inList = (tail: ListTail, values: TranslateValues = {}): Description => ({ feed: 'list', tail, values });
const inWorkspace = (tail: WorkspaceTail, values = {}): Description => ({ feed: 'workspace', tail, values });
const unknown: Description = { feed: 'none', tail: 'INVALID_NOTIFICATION', values: {} };

const LONGEST_VALUE = 250;

export const cut = (text: unknown, { shortenStrings }: Wording, maxLength?: number) =>
  shortenStrings === false ? textOrNothing(text) : shorten(textOrNothing(text), maxLength);

export function withDefaults(values: TranslateValues, { defaultValues = {} }: Wording): TranslateValues {
  const needed = Object.entries(defaultValues).filter(([name]) => !values[name as keyof TranslateValues]);
  return { ...values, ...Object.fromEntries(needed) };
}

function describeChecklists({ valueFrom, valueTo }: ValueChange): Description {
  const listed = (value: unknown): { uuid: string; name?: unknown }[] => (Array.isArray(value) ? value : []);
  const diff = diffArrayWithObjects(listed(valueTo), listed(valueFrom), 'uuid');
  const added = diff.addedArrayElements.map(({ name }) => textOrNothing(name));
  const removed = diff.removedArrayElements.map(({ name }) => textOrNothing(name));
  if (added.length + removed.length !== 1) return inEntry('UPDATE_ENTRY.UPDATE_CHECKLISTS');
  return added.length
    ? inEntry('UPDATE_ENTRY.CREATE_CHECKLIST', { added: added[0] })
    : inEntry('UPDATE_ENTRY.DELETE_CHECKLIST', { removed: removed[0] });
}

/**
 * Names what was added and removed. Undefined where telling the new value says it better, or where there is no name for
 * one of a sentence's gaps.
 */
function describeNames(kindAndChange: [string, ValueChange], wording: Wording): Description | undefined {
  const [, change] = kindAndChange;
  const before = namesOn('valueFrom', kindAndChange, wording);
  const after = namesOn('valueTo', kindAndChange, wording);
  const joined = (names: string[]) => names.map(name => cut(name, wording)).join(', ');
  const [added, removed] = [joined(difference(after, before)), joined(difference(before, after))];
  const action = change.bulkAction ?? null;
  const told = (tail: EntryTail) => inEntry(tail, { added, removed });

  // "Set to" names the whole new value, also what was there before.
  if (action === BULK_ACTIONS.SET)
    return after.length ? inEntry('UPDATE_ENTRY.BULK.SET', { added: joined(after), removed }) : undefined;
  if (added && removed && action === BULK_ACTIONS.REPLACE) return told('UPDATE_ENTRY.BULK.REPLACE');
  if (added && (!removed || action === BULK_ACTIONS.ADD)) return told('UPDATE_ENTRY.BULK.ADD');
  if (removed && (!added || action === BULK_ACTIONS.REMOVE)) return told('UPDATE_ENTRY.BULK.REMOVE');
  return undefined;
}

function describeValue(kind: string, change: ValueChange, { elementData }: ToldActivity, wording: Wording) {
  const inWords = (side: 'valueFrom' | 'valueTo') =>
    cut(valueInWords(side, [kind, change], elementData, wording), wording, LONGEST_VALUE);
  const values = { to: inWords('valueTo'), ...(wording.shortenStrings === false && { from: inWords('valueFrom') }) };

  if (kind === 'checked') return inEntry(change.valueFrom ? 'UPDATE_ENTRY.UNCHECK' : 'UPDATE_ENTRY.CHECK', values);
  const byNames = namedKinds.includes(kind) && describeNames([kind, change], wording);
  if (byNames) return { ...byNames, values: { ...values, ...byNames.values } };
  if (!values.to) return inEntry('UPDATE_ENTRY.CLEAR', values);
  return inEntry(values.from ? 'UPDATE_ENTRY.DEFAULT_FROM' : 'UPDATE_ENTRY.DEFAULT', values);
}

function describeUpdate(activity: ToldActivity, wording: Wording): Description {
  const [kind, recorded] = Object.entries(activity.changedData ?? {})[0] ?? [];
  const change = recorded ?? {};
  if (kind === 'checklists') return describeChecklists(change);
  if (kind === 'categories' && change.valueToIsDone) return inEntry('UPDATE_ENTRY.MARKED_AS_DONE');
  if (kind === 'categories' && change.valueFromIsDone) return inEntry('UPDATE_ENTRY.MARKED_AS_NOT_DONE');

  const names = { from: cut(change.valueFrom, wording), to: cut(change.valueTo, wording) };
  switch (activity.created_in) {
    case CREATED_IN.WORKSPACE:
      return inWorkspace('RENAME_WORKSPACE', names);
    case CREATED_IN.LIST:
      return inList('RENAME_LIST', names);
    case CREATED_IN.LIST_ELEMENT:
      if (kind === 'name') return inList('RENAME_ELEMENT', names);
      return kind === 'elementcategory' ? inList('CHANGE_ELEMENTCATEGORY', names) : unknown;
    default:
      return kind ? describeValue(kind, change, activity, wording) : inEntry('UPDATE_ENTRY.ELEMENT_ONLY');
  }
}

function describeHappening(activity: ToldActivity, wording: Wording): Description {
  const { type, created_in, changedData } = activity;
  const count = { count: activity.bulk_rowcount ?? 0 };
  const lists = {
    listFrom: cut(changedData?.listFrom?.name, wording),
    listTo: cut(changedData?.listTo?.name, wording),
  };
  const [ofWorkspace, ofList, ofField] = [CREATED_IN.WORKSPACE, CREATED_IN.LIST, CREATED_IN.LIST_ELEMENT].map(
    place => created_in === place,
  );

  switch (type) {
    case TYPE.BULK_COUNT:
      return inList('UPDATE_ENTRIES_BULK', count);
    case TYPE.COPIED_AT:
      return inList('COPY_ENTRIES_BULK', count);
    case TYPE.IMPORTED_AT:
      return inList('IMPORT_ENTRIES_BULK', count);
    case TYPE.COMMENT: {
      const values = { message: textOrNothing(activity.message) };
      return { feed: 'none', tail: ofList ? 'COMMENT_LIST' : 'COMMENT_ENTRY', values };
    }
    case TYPE.CREATED_AT:
      if (ofWorkspace) return inWorkspace('CREATE_WORKSPACE');
      if (ofList || ofField) return inList(ofList ? 'CREATE_LIST' : 'CREATE_ELEMENT');
      if (!changedData?.listEntryFrom) return inEntry('CREATE_ENTRY');
      return inEntry(changedData.listEntryFrom.isListEntryDeprecated ? 'MOVE_ENTRY' : 'COPY_ENTRY', lists);
    case TYPE.UPDATED_AT:
      return describeUpdate(activity, wording);
    case TYPE.DEPRECATED_AT:
      if (ofWorkspace) return inWorkspace('DEPRECATE_WORKSPACE');
      if (ofList || ofField) return inList(ofList ? 'DEPRECATE_LIST' : 'DEPRECATE_ELEMENT');
      return changedData ? inEntry('MOVE_ENTRY_AWAY', lists) : inEntry('DEPRECATE_ENTRY');
    case TYPE.RESTORED_AT:
      if (ofWorkspace) return inWorkspace('RESTORE_WORKSPACE');
      if (ofList || ofField) return inList(ofList ? 'RESTORE_LIST' : 'RESTORE_ELEMENT');
      return inEntry('RESTORE_ENTRY');
    case TYPE.DELETED_AT:
      if (ofWorkspace || ofField) return unknown;
      return ofList ? inWorkspace('DELETE_LIST') : inList('DELETE_ENTRY');
    case TYPE.ALL_DEPENDENCIES_ARE_DONE:
      return inEntry('ALL_DEPENDENCIES_OF_ENTRY_ARE_DONE');
    case TYPE.PUBLISHED_LIST:
      return inList('PUBLISHED_LIST');
    case TYPE.UNPUBLISHED_LIST:
      return inList('UNPUBLISHED_LIST');
    default:
      return unknown;
  }
}

/** What happened, apart from where it is told: feeds and notifications each have their own sentences for it. */
export function describeActivity(activity: ToldActivity, wording: Wording): Description {
  const description = describeHappening(activity, wording);
  const user = cut(activity.userDisplayname, wording);
  const values = {
    user,
    sender: user,
    workspace: cut(activity.workspaceName, wording),
    list: cut(activity.listName, wording),
    entry: cut(activity.listEntryDisplayString, wording),
    element: cut(activity.elementName, wording),
    ...description.values,
  };
  return { ...description, values: withDefaults(values, wording) };
}
