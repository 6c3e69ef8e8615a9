import type { ApiDocumentationGroup } from '../ApiDocumentation';
import { listAllId, listEntryAllId, listEntryId, listId, listShortId, required } from '../parameters';
import { route, usualErrors } from '../route';
import { field, flag, list, number, object, oneOf, ref, text } from '../structures';

const values = (description: string) => field('listElementUUID_businessDataKey', text('Max Sample'), description);
const keyRule =
  "Its key is made of the field's UUID, an underscore and a business data key of its category. There may be any number of such keys.";

const counts = object(
  field('total', number(4), 'All entries.'),
  field('filteredTotal', number(1), 'Those that match the filter.'),
);

const filter = field(
  'filter',
  object(),
  [
    'A tree of `AND` and `OR` with the filter terms as `TERMS`: `{"AND": {"TERMS": [{"elementId": 233, "modus": "contains", "text": "Max"}]}}`.',
    "A term names a field, a `FilterTermModus`, and what to look for, under one of the `filterKeys` of the field's category.",
  ].join(' '),
);
const limit = field('limit', number(100), 'At most this many entries.');
const skip = field('skip', number(0), 'How many entries to skip.');

const nextWatermark = object(field('id', number(1)), field('updated_at', ref('DateString')));

export const entries: ApiDocumentationGroup = {
  id: 'entries',
  title: 'Entries',
  description: 'Entries are the items of a list.',
  routes: [
    route('GET', '/api/v1/lists/{listAllId}/entries/{listEntryAllId}', {
      title: 'Get an entry',
      description: 'Gives one entry with all its values.',
      parameters: [listAllId, listEntryAllId],
      answer: ref('Entry'),
      errors: usualErrors,
    }),
    route('POST', '/api/v1/lists/{listId}/entries', {
      title: 'Create an entry',
      description: [
        'Adds an entry to a list. Values that are not given begin with the defaults of their fields, and keys that fit no field are ignored.',
        'A day without a time is sent as its midnight in UTC, such as `2026-03-14T00:00:00.000Z`.',
      ].join('\n\n'),
      parameters: [listId],
      data: object(
        field('uuid', text('7f3ad3a6-0a55-4f6e-a3fb-1f7d1f2f9b10'), "The new entry's UUID, by which it can be found."),
        field('sortOrder', text('highest'), 'Its place: a number, or "highest" or "lowest".'),
        field('checklists', list(ref('Checklist'))),
        values(`A value of the entry. ${keyRule}`),
      ),
      answer: ref('Entry'),
      errors: usualErrors,
    }),
    route('POST', '/api/v1/lists/{listId}/entries/delete/filter', {
      title: 'Move entries to the trash',
      description: 'Moves entries to the trash, by their ids or by a filter.',
      parameters: [listId],
      data: object(
        field(
          'shouldDeleteAll',
          flag(false),
          'True for every entry that matches the filter except those in `listEntryIds`; false for only those in `listEntryIds`.',
        ),
        field('listEntryIds', list(number(3))),
        field('filter', object(), 'Used only when `shouldDeleteAll` is true.'),
      ),
      answer: list(ref('Entry')),
      errors: usualErrors,
    }),
    route('PUT', '/api/v1/lists/{listAllId}/entries/{entryAllId}/checklists', {
      title: "Replace an entry's checklists",
      description: 'Checklists that are left out are removed.',
      parameters: [listAllId, required('entryAllId', 'AllId', '1', 'The entry.')],
      data: object(field('checklists', list(ref('Checklist')), undefined, { required: true })),
      answer: ref('Entry'),
      errors: usualErrors,
    }),
    route(
      'GET',
      '/api/v1/entries/search{?query,limit,preferedListId,excludeListEntryUUIDs,searchInArchive,includeRelatedLists,includeRelatedWorkspaces,includeRelatedListElements}',
      {
        title: 'Search all lists',
        description:
          'Finds entries in all lists that the current user can see. A request with the `query` alone is answered, too.',
        parameters: [
          required('query', 'string', 'Sample', 'The text to search for.'),
          required('limit', 'number', '20', 'At most this many entries.'),
          required('preferedListId', 'ID', '26', 'This list is searched first.'),
          required(
            'excludeListEntryUUIDs',
            'array[UUID]',
            'b04e6d1c-57fa-4c0e-8a69-d3c2f9817e05',
            'Entries to leave out. Repeat the parameter for each of them.',
          ),
          required('searchInArchive', 'boolean', 'false', 'Whether to search trashed entries, too.'),
          required('includeRelatedLists', 'boolean', 'true', 'Whether to add the lists of the entries found.'),
          required('includeRelatedWorkspaces', 'boolean', 'true', 'Whether to add their workspaces.'),
          required('includeRelatedListElements', 'boolean', 'true', 'Whether to add the fields of their lists.'),
        ],
        answer: object(
          field('listEntries', list(ref('Entry'))),
          field('lists', list(ref('List'))),
          field('workspaces', list(ref('Workspace'))),
          field('listElements', list(ref('Element'))),
        ),
        errors: [400, 401, 500],
      },
    ),
    route('POST', '/api/v1/lists/{listShortId}/entries/filter/list', {
      title: 'Get the entries of a list view',
      description:
        'Gives the entries that match a filter, with how many there are in each group. `groupByElementId` and `taskStyle` are two ways of grouping; without either, `countDataPerGroup` is left out.',
      parameters: [listShortId],
      data: object(
        filter,
        field('groupByElementId', number(235), 'The persons or categories field to group by.'),
        limit,
        skip,
        field('exclude', list(), 'Groups to leave out: "todo" or "done", or the ids of a group.'),
        field(
          'allowDeprecated',
          flag(true),
          'Whether to include trashed entries. The counts then include them, too, and `countDataNonDeprecated` counts without them.',
        ),
        field(
          'taskStyle',
          flag(false),
          'Whether to divide the entries into the groups "todo" and "done". Only for lists with the tasks add-on (the list setting `tasks`); others answer with the error C13.',
        ),
      ),
      answer: object(
        field('countData', counts),
        field('countDataNonDeprecated', counts, 'Present only with `allowDeprecated`.'),
        field(
          'countDataPerGroup',
          list(counts),
          'With the value of each group under its value key. With `taskStyle`, an object of `todo` and `done`.',
          { alsoSentAs: ['object'] },
        ),
        field('listEntries', list(ref('Entry'))),
      ),
      errors: usualErrors,
    }),
    route('POST', '/api/v1/lists/{listShortId}/entries/filter', {
      title: 'Filter and sort entries',
      description: 'Gives the entries that match a filter, in the order that is asked for.',
      parameters: [listShortId],
      data: object(
        filter,
        limit,
        skip,
        field('allowDeprecated', flag(false), 'Whether to include trashed entries.'),
        field(
          'orderBy',
          list(
            object(
              field('column', text('updated_at'), 'A key of the entry to sort by.'),
              field('elementId', number(), 'A field to sort by, in place of `column`.'),
              field('direction', oneOf('desc', 'asc')),
            ),
          ),
          'One such object alone is accepted, too.',
        ),
      ),
      answer: list(ref('Entry')),
      errors: usualErrors,
    }),
    route('PUT', '/api/v1/lists/{listAllId}/entries/{listEntryId}/reorder', {
      title: 'Move an entry',
      description: 'Moves an entry behind another one.',
      parameters: [listAllId, listEntryId],
      data: object(field('beforeAnchorId', number(2), 'The entry that is to precede it; -1 moves it to the top.')),
      answer: ref('Entry'),
      errors: usualErrors,
    }),
    route('PUT', '/api/v1/lists/{listId}/entries/{listEntryId}', {
      title: 'Update an entry',
      description: [
        'Changes values of an entry. Those that are not sent stay as they are.',
        'A task is ticked by its label: under `tasks`, the `settings` of its list name the field (`listElementId`) and the label for what is done (`doneId`).',
      ].join('\n\n'),
      parameters: [listId, listEntryId],
      data: object(
        field(
          'updateAction',
          text('replace'),
          'How fields with several values are changed: "replace", "append" or "remove".',
        ),
        values(`A changed value. ${keyRule}`),
      ),
      answer: ref('Entry'),
      errors: usualErrors,
    }),
    route('PUT', '/api/v1/lists/{listId}/entries/{listEntryId}/elements/{elementId}', {
      title: 'Update one field of an entry',
      description: 'Changes the values of one field. Values of other fields are refused.',
      parameters: [listId, listEntryId, required('elementId', 'ID', '233', 'The field.')],
      data: object(values(`A value of the field. ${keyRule}`)),
      answer: ref('Entry'),
      errors: usualErrors,
    }),
    route('POST', '/api/v1/lists/{listShortId}/entries/sync', {
      title: "Synchronize a list's entries",
      description:
        'Gives the entries that were added or changed since the last answer, the oldest change first. Repeat it with the `nextWatermark` of each answer until one is empty.',
      parameters: [listShortId],
      data: object(
        limit,
        field(
          'watermark',
          object(
            field('id', number(1), undefined, { required: true }),
            field('updated_at', ref('DateString'), undefined, { required: true }),
          ),
          'The `nextWatermark` of the previous answer. Left out to begin.',
        ),
        field('excludeDeprecatedBefore', text('2026-03-01T00:00:00.000Z'), 'Leaves out what was trashed before.'),
      ),
      answer: object(
        field('listEntries', list(ref('Entry'))),
        field('nextWatermark', nextWatermark, 'Null when there was nothing new.', { alsoSentAs: ['null'] }),
      ),
      errors: usualErrors,
    }),
  ],
};
