import type { Element } from '@/shared/records/element';
import { type Checklist, type Entry, type EntryValues, valueKey } from '@/shared/records/entry';
import type { TypedText } from '@/shared/text/TypedText';
import { RESOURCE_DID_NOT_CHANGE } from '../facade/Subscriptions';
import type { ActionPayload } from '../protocol/actions';
import type { NewEntryValues } from '../protocol/actions/EntryActions';
import type { ByUuidInList, InList } from '../protocol/resources';
import { build, builders } from './builders';
import { changedRecord } from './changedRecord';
import { entryBaseFor, type Began } from './edits';
import type { Reads } from './Reads';

function createdNow<Values extends NewEntryValues>(values: Values): Values {
  const now = new Date();
  return { ...values, created_at: values.created_at ?? now, updated_at: values.updated_at ?? now };
}

export function entryObjects({ loaders, makeSubscribe }: Reads) {
  function entry({ listId, uuid }: ByUuidInList) {
    const identifiers = { listId, uuid };
    return {
      ...loaders('LIST_ENTRY', identifiers, 'load', 'loadActivities'),
      subscribe: makeSubscribe('LIST_ENTRIES', { listId }, event => changedRecord(event.changes, uuid)),
      create: (values: NewEntryValues = {}) => build('CREATE_LIST_ENTRY', identifiers, createdNow(values)),
      createSubentry: (payload: ActionPayload<'CREATE_SUBENTRY'>) =>
        build('CREATE_SUBENTRY', identifiers, { ...payload, subentry: createdNow(payload.subentry) }),
      /**
       * Files, people, labels and relations need `from` or an `updateAction`; else they undo what others have saved.
       */
      update: (values: EntryValues, began?: Began<EntryValues>) =>
        build('UPDATE_LIST_ENTRY', identifiers, {
          ...values,
          updated_at: values.updated_at ?? new Date(),
          ...(began && { mergeBase: entryBaseFor(values, began.from) }),
        }),
      /** Changes only what has changed since `from`, whatever somebody else has saved. */
      updateText: (element: Pick<Element, 'uuid'>, { text, textType }: TypedText, from: string) =>
        build('UPDATE_LIST_ENTRY', identifiers, {
          [valueKey(element, 'text')]: text,
          [valueKey(element, 'textType')]: textType,
          updated_at: new Date(),
          mergeBase: { [valueKey(element, 'text')]: from },
        }),
      updateChecklists: (checklists: Checklist[], { from }: Began<Pick<Entry, 'checklists'>>) =>
        build('UPDATE_CHECKLISTS_OF_LIST_ENTRY', identifiers, {
          checklists,
          mergeBase: { checklists: from.checklists },
        }),
      deprecate: (payload?: Partial<ActionPayload<'DEPRECATE_LIST_ENTRY'>>) =>
        build('DEPRECATE_LIST_ENTRY', identifiers, { ...payload, deprecated_at: payload?.deprecated_at ?? new Date() }),
      ...builders(identifiers, {
        updatePath: 'UPDATE_PATH_OF_LIST_ENTRY',
        delete: 'DELETE_LIST_ENTRY',
        restore: 'RESTORE_LIST_ENTRY',
        reorder: 'REORDER_LIST_ENTRY',
        addFiles: 'ADD_FILES_TO_LIST_ENTRY',
        copyFiles: 'COPY_FILES_TO_LIST_ENTRY',
        updateFile: 'UPDATE_LIST_ENTRY_FILE',
        deprecateFile: 'DEPRECATE_LIST_ENTRY_FILE',
        convertChecklistToSubentries: 'CONVERT_CHECKLIST_OF_LIST_ENTRY_TO_SUBENTRIES',
      }),
    };
  }

  const entries = ({ listId }: InList) => ({
    ...loaders(
      'LIST_ENTRIES',
      { listId },
      'load',
      'count',
      'loadViaUUID',
      'search',
      'loadEntryUsingAllId',
      'loadAggregationsForTableView',
      'loadAggregationsForKanbanView',
      'loadForListView',
      'loadForKanbanView',
      'loadForGraphView',
      'applyFilter',
      'tryToMatchFilter',
    ),
    subscribe: makeSubscribe('LIST_ENTRIES', { listId }, ({ changes }) =>
      changes.reloadNeeded ? RESOURCE_DID_NOT_CHANGE : changes,
    ),
    /** The screen is to load its entries again; the callback gets the author, where one is known. */
    onReloadNeeded: makeSubscribe('LIST_ENTRIES', { listId }, ({ changes }) =>
      changes.reloadNeeded ? changes.user : RESOURCE_DID_NOT_CHANGE,
    ),
    ...builders(
      { listId },
      {
        copy: 'COPY_LIST_ENTRIES',
        moveListEntriesToList: 'MOVE_LIST_ENTRIES_TO_LIST',
        bulkAction: 'BULK_ACTION_LIST_ENTRIES',
        adjustDatesForDependencies: 'ADJUST_DATES_FOR_DEPENDENCIES',
        deprecate: 'DEPRECATE_LIST_ENTRIES',
        delete: 'DELETE_LIST_ENTRIES',
        restore: 'RESTORE_LIST_ENTRIES',
        saveVolatileSortOrder: 'SAVE_VOLATILE_LIST_SORT_ORDER',
      },
    ),
  });

  const globalEntries = loaders(
    'GLOBAL_ENTRIES',
    {},
    'search',
    'load',
    'loadForCalendarView',
    'loadAggregationsForCalendarView',
    'loadForTagsView',
    'loadForAssignmentsView',
    'loadStatisticsForTodosApp',
    'loadDataForTodosAppWidget',
  );

  return {
    entry,
    entries,
    globalEntries: () => globalEntries,
    activity: ({ listId, uuid }: ByUuidInList) =>
      builders({ listId, uuid }, { update: 'UPDATE_LIST_COMMENT', deprecate: 'DEPRECATE_LIST_COMMENT' }),
  };
}
