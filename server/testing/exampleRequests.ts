/*
 * Builds an input for any request name out of the records of one furnished test account.
 * `exampleOf` fills the placeholders in the name from a table of usual records and lays the
 * request's own example from `examplesOf` over them. `examplesOf` holds the bodies, queries and
 * headers, and the params that differ from the usual ones. Its requests share pieces such as
 * `filter`, `values` and `page`, so a change to one of these reaches many examples. Nothing is
 * sent here, and everything is built anew on each call from the account passed in.
 */
import { aggegrateModi } from '@/shared/constants/aggregations';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { resourceTypes } from '@/shared/constants/resources';
import { userViewModi } from '@/shared/constants/viewTypes';
import { valueKey } from '@/shared/records/entry';
import type { RequestName } from '@/shared/requests/requests';
import { newUuid } from '@/shared/uuid';
import type { FurnishedAccount } from './furnishedAccount';
import { testPassword } from './startTestServer';

/**
 * The parts are plain objects, not the input types of the requests. A field that is renamed in a
 * request therefore still compiles here and shows only when the example is sent.
 */
export type Example = Partial<Record<'params' | 'query' | 'body', object>> & { headers?: Record<string, string> };

/**
 * The keys are checked against the request names, but a request may be absent and then gets its
 * usual params alone. The whole table is built even if one example is wanted, so the account needs
 * all the fields and records read here, whichever request is asked for. Only the organization may
 * be missing.
 */
function examplesOf(own: FurnishedAccount): Partial<Record<RequestName, Example>> {
  // `entry` is the one that the usual params name. `neighbour` serves as anchor when sorting and
  // as target of references, and `trashed` is for requests that need an entry already deleted,
  // such as restoring it.
  const { fields, entry, neighbour, trashed, member, file, otherList } = own;
  // Goes into bodies and queries. The list in the path comes from `exampleOf`, except where an
  // example names the trashed list.
  const listId = own.list.list.id;
  // The stage field must have at least two labels. With a single one `done` would be undefined,
  // and JSON would send `[done]` as `[null]`.
  const [todo, done] = fields.stage.elementData.predefinedCategories!.map(label => label.id);
  // Aims a request at another field than the usual one, which is the files field. The result is a
  // whole example: it stands alone where no body is needed, and is otherwise spread beside `body`
  // or `query`.
  const on = ({ id }: { id: number }) => ({ params: { elementAllId: id } });
  // An object, not a text: `body: name` sends just the name, and `...name` adds it to a larger
  // body.
  const name = { name: 'New' };
  // Far ahead, so that a reminder or a recurrence set to this day is still to come. It is also the
  // end of the calendar's range below, so the two dates have to be moved together.
  const day = '2090-01-02T00:00:00.000Z';
  // Spread into bodies as well as queries. In a body the numbers stay numbers; in a query `send`
  // turns them into text, as in `skip=0&limit=5`.
  const page = { skip: 0, limit: 5 };
  // One term for each kind of condition: label, text, date and the person's own tags. The last has
  // no `elementId`, because tags belong to a person and not to a field of the list. Plain and
  // negated terms are mixed so that both forms are sent.
  const terms = [
    { elementId: fields.stage.id, modus: 'contains', negated: false, filterCategories: [todo] },
    { elementId: fields.notes.id, modus: 'contains', negated: true, text: 'x' },
    { elementId: fields.date.id, dateType: 10, negated: true, dateFrom: day, dateTo: day },
    { type: 'userTags', modus: 'contains', negated: true, tagIds: [own.tag.id] },
  ];
  // Bodies take this tree as it is. The export gets it in its query and needs `JSON.stringify`
  // there, since `send` would turn the bare object into `[object Object]`.
  const filter = { OR: { TERMS: terms } };
  // A list of orders, which one of the requests takes under the name `sort`. The simple export
  // takes a single order instead, hence `orderBy[0]` there, again as JSON text.
  const orderBy = [{ elementId: fields.date.id, direction: 'desc' }];
  // Names one entry by its uuid for the requests that work on many at once. Copying uses it as the
  // whole body, while moving, deleting and bulk changes add their own keys. Requests on deprecated
  // entries name the trashed one instead.
  const selection = { listEntryUuids: [entry.uuid] };
  // The keys come from `valueKey`, because they depend on the field and on the part of its value:
  // the date field has one for the date and another for the duration. Persons, files and labels
  // are given by id, references by uuid. `sortOrder` belongs to the entry itself and so has a
  // plain key. The same values serve for creating an entry and for replacing its contents.
  const values = {
    [valueKey(fields.notes, 'text')]: 'New',
    [valueKey(fields.stage, 'categories')]: [done],
    [valueKey(fields.date, 'date')]: day,
    [valueKey(fields.date, 'duration')]: '1 day',
    [valueKey(fields.persons, 'persons')]: [member.id],
    [valueKey(fields.files, 'files')]: [file.id],
    [valueKey(fields.references, 'references')]: [own.referenced.uuid],
    [valueKey(fields.dependencies, 'references')]: [neighbour.uuid],
    sortOrder: 5,
  };
  // The total of the number field, used for the board and as the graph's y axis. The table
  // aggregation does not take this form: it maps the field's uuid straight to the modus.
  const sum = { elementId: fields.number.id, aggregateModus: aggegrateModi.SUM, identifier: 'sum' };
  // Labels of the stage field run along x and persons along y. The request for aggregations
  // spreads this and sets `filter` to null, so a board without a filter is sent as well.
  const board = { filter, elementIdX: fields.stage.id, elementIdY: fields.persons.id, aggregateParams: sum };
  // A list, since these requests gather entries from several lists; one source is enough here.
  // Each source brings its own date field, filter and order, and these must belong to the list it
  // names.
  const sources = [{ listId, dateElementId: fields.date.id, filter, orderBy }];
  // Three days across a turn of the year, from 30 December to 2 January. It is wrapped in `body`
  // already, so the calendar and its aggregations take it as their whole example.
  const calendar = { body: { sources, dateFrom: '2089-12-30T00:00:00.000Z', dateTo: day, limitPerDay: 5 } };
  // The watermark is an id together with a time. The time is read from the entry, so it fits the
  // account whatever the server's clock says. The activities take the same body with a `filter`
  // added.
  const sync = { watermark: { id: 1, updated_at: entry.created_at }, excludeDeprecatedBefore: day, limit: 5 };
  // A label is named along with its list and field. Kept apart from the array below to be spread
  // into it.
  const label = { listId, elementId: fields.stage.id, categoryId: todo };
  // The two kinds are found by different keys: a label by list, field and category, a workspace by
  // its id alone. Adding and removing send the same array, so the removal names just what the
  // adding would create.
  const resourceTags = [
    { resourceType: resourceTypes.CATEGORY, tag: 'new', ...label },
    { resourceType: resourceTypes.WORKSPACE, tag: 'new', workspaceId: own.workspace.id },
  ];
  // Names no entry, which is all that a template for reminders needs. A single reminder spreads
  // this and adds `entryId` and `alarmDate`. The offset is a text of amount and unit, like the `3
  // day` and `8 minute` further down.
  const relative = { listId, elementId: fields.date.id, offset: '2 day' };
  // The mention uses the name of a member of this account, so it points to someone who exists
  // there. Writing on an entry, a list or a workspace and changing a comment all take this body.
  const comment = { body: { message: `@${member.user.username}`, created_at: day } };
  // The content travels as text inside the JSON body, so this example needs no `FormData`. `size`
  // describes `data` and has to be changed along with it.
  const pasted = { body: { files: [{ data: 'AAAA', mimetype: 'text/plain', size: 3 }] } };
  // The two values must stay equal, since the second confirms the first. The request to change the
  // password adds the old one, which has to be the account's current password.
  const newPassword = { newPassword: 'red5cherries', newPasswordConfirmation: 'red5cherries' };
  // Inviting to a list, inviting to a workspace and adding a user to an organization share this
  // body. A field that only one of them needs should be added there and not here.
  const invitation = { body: { ...name, email: 'new@example.com' } };
  // Creating and changing a client take the same body. The change finds its client through the
  // usual `clientId`, which the request for a new one has no use for.
  const app = { body: { clientName: 'New', redirectUri: 'https://app.example', clientUrl: '', isPublic: true } };
  // Shared by the activities of an organization and of a person. The person's path exists in two
  // spellings, which are separate request names, so each has its own line below. The 0 does get
  // sent, as `send` leaves out only undefined values.
  const feed = { query: { filter: 0, ...page } };
  // The usual `accessAllId` is `own.access`, so requests on a workspace's accesses have to replace
  // it with the access to the workspace.
  const inWorkspace = { params: { accessAllId: own.workspaceAccess.id } };
  // The usual `uuid` is that of a reminder. Without this, changing or deleting a template would
  // look for one under a reminder's uuid.
  const template = { params: { uuid: own.reminderTemplate.uuid } };

  // With the first row as header this text has the columns A and B and one row of data, 1 and 2.
  // The preview and the import itself share it and differ in where the name goes: the preview
  // takes it beside these keys, the import inside `list`.
  const table = { importMethod: 'csv', csvString: 'A,B\n1,2', delimiter: ',', shouldUseFirstRowAsHeader: true };
  // Stands for a board, a folder or a group chosen from another service; the id is a text. The
  // uuid is drawn anew on each call of `examplesOf`, while all uses within one call share it.
  const chosen = { id: '1', ...name, uuid: newUuid() };
  // The smallest useful export, one list with one open task. The import into a given workspace and
  // the one without a workspace both take it.
  const exported = { body: { wunderlistData: [{ title: 'New', tasks: [{ title: 'New', completed: false }] }] } };

  // An account may lack an organization. The `?.` after it yields undefined instead of throwing,
  // which would otherwise spoil the examples of all other requests too, as they are built
  // together. The organization's own requests make sense only with an account that has one.
  const firm = own.organization;
  // The SCIM requests identify themselves by the organization's secret and not by a person. `send`
  // spreads these headers last, so they replace a header of the same name that the caller brings
  // along.
  const asProvider = { headers: { authorization: `Bearer ${firm?.scimSecret}` } };
  // `resourceId` is not among the usual params, so each request on a single resource needs this.
  // The colleague is named by uuid here, whereas the organization's other requests use the numeric
  // id.
  const onColleague = { ...asProvider, params: { resourceId: firm?.colleague.uuid } };
  // The usual access is not one of the organization's, so it is replaced here. Changing and
  // deleting share the object, and the delete is therefore sent with the role in its body too.
  const inFirm = { params: { accessAllId: firm?.access.id }, body: { roleId: 'organizationUser' } };

  // A key must match the request name letter for letter, down to a closing slash as in `PUT
  // users/me/views/:viewAllId/`, because `exampleOf` looks it up as it is. Params are given where
  // the usual record would not do: restoring an entry, for instance, needs one that is deleted.
  return {
    'POST auth/login': { body: { emailOrUsername: member.email, password: testPassword } },
    'POST auth/register': {
      body: { fullname: 'N', email: 'n@example.com', password: testPassword, passedUrlParams: { language: 'en' } },
    },
    'POST auth/passwordreset/init': { body: { email: 'n@example.com' } },
    'POST auth/take-over': { body: { ticket: 'x' } },
    'POST auth/second-factor': { body: { ticket: 'x', token: '123456' } },
    'POST users/me/emails': { body: { email: 'further@example.com' } },
    'GET users/isEmailAvailable': { query: { query: member.email } },
    'DELETE users/me': { body: { password: testPassword } },
    'PUT users/me/changeProfile': { body: { fullname: 'New', initials: 'N', imageLink: own.picture.shortId } },
    'PUT users/me/settings': {
      body: {
        dateFormat: 'DD.MM.YYYY',
        decimalFormat: 1,
        startOfTheWeek: '1',
        defaultSortOrderForNewEntries: 'lowest',
      },
    },
    'PUT users/me/background': { body: { deviceType: 'mobile', backgroundId: 1, dark: true } },
    'PUT users/me/changeTimezone': { body: { timezone: 'Asia/Tokyo' } },
    'PUT users/me/changePassword': { body: { oldPassword: testPassword, ...newPassword } },
    'PUT users/me/tokens': { body: { asana_token: 'x' } },
    'PUT users/me/newsletterStatus': { body: { newNewsletterStatus: true } },
    'POST users/me/app-instances': { body: { appType: 'base' } },
    'DELETE users/me/app-instances': { body: { appType: 'todos', password: testPassword } },
    'POST users/me/devices': { body: { deviceToken: 'x', operatingSystem: 'iOS' } },
    'DELETE users/me/devices': { body: { deviceToken: 'x' } },
    'POST users/me/sendListAddress': { body: { listId, hash: 'abc' } },
    'POST users/:userAllId/invite': { params: { userAllId: own.invited.id }, body: { email: own.invitedAddress } },
    'POST lists/:listAllId/accesses': { body: { userId: member.id, roleId: 'listAdmin' } },
    'PUT lists/:listAllId/accesses/:accessAllId': { body: { roleId: 'listAdmin' } },
    'POST lists/:listAllId/invites': invitation,
    'PUT lists/:listAllId/users/:userAllId/replace': {
      params: { userAllId: own.invited.id },
      body: { replacementUserId: member.id },
    },
    'POST workspaces/:workspaceAllId/accesses': { body: { userId: member.id } },
    'PUT workspaces/:workspaceAllId/accesses/:accessAllId': { ...inWorkspace, body: { roleId: 'workspaceUser' } },
    'DELETE workspaces/:workspaceAllId/accesses/:accessAllId': inWorkspace,
    'POST workspaces/:workspaceAllId/invites': invitation,

    'PUT organizations/:organizationId': { body: name },
    'PUT organizations/:organizationId/permissions': { body: { canUsersChangeTheirNames: false } },
    'PUT organizations/:organizationId/saml': {
      body: { samlLoginUrl: 'https://id.example', samlProvisionUsers: true },
    },
    'PUT organizations/:organizationId/scim': { body: { scimIsEnabled: true } },
    'POST organizations/:organizationId/users': invitation,
    'DELETE organizations/:organizationId/users/:userId/accesses': { params: { userId: member.id } },
    'POST organizations/:organizationId/accesses': {
      body: { userId: firm?.colleague.id, roleId: 'organizationEditor' },
    },
    'PUT organizations/:organizationId/accesses/:accessAllId': inFirm,
    'DELETE organizations/:organizationId/accesses/:accessAllId': inFirm,
    'POST organizations/:organizationId/groups': { body: name },
    'PUT organizations/:organizationId/groups/:groupId': { body: { ...name, description: 'x' } },
    'POST organizations/:organizationId/groups/:groupId/users': { body: { userId: firm?.colleague.id } },
    'POST organizations/:organizationId/groups/:groupId/subgroups': { body: { subgroupId: firm?.subgroup.id } },
    'GET organizations/:organizationId/activities': feed,
    'GET organizations/:organizationId/volume-details': { query: { appType: 'todos' } },
    'POST organizations/:organizationId/acquisition': { body: { userId: member.id } },

    'GET organizations/:scimOrganizationId/:resources': {
      ...asProvider,
      query: { filter: 'userName pr', startIndex: 1, count: 9, attributes: 'userName,emails.value' },
    },
    'POST organizations/:scimOrganizationId/:resources': {
      ...asProvider,
      body: { userName: `new@${firm?.domain}`, name: { familyName: 'New' }, active: true },
    },
    'GET organizations/:scimOrganizationId/:resources/:resourceId': {
      ...onColleague,
      query: { excludedAttributes: 'x' },
    },
    'PUT organizations/:scimOrganizationId/:resources/:resourceId': {
      ...onColleague,
      body: { userName: 'new', externalId: 'x', name: { givenName: 'New', familyName: 'New' }, emails: [] },
    },
    'PATCH organizations/:scimOrganizationId/:resources/:resourceId': {
      ...onColleague,
      body: { Operations: [{ op: 'replace', path: 'name.givenName', value: 'New' }] },
    },
    'DELETE organizations/:scimOrganizationId/:resources/:resourceId': onColleague,

    'POST oauth/clients': app,
    'PUT oauth/clients/:clientId': app,
    'GET oauth/authorize': { query: { client_id: own.clientId, redirect_uri: 'https://app.example/?a=1', state: 'x' } },
    'POST oauth/authorize': { body: { requestKey: own.requestKey } },
    'POST oauth/token': { body: { grant_type: 'refresh_token', client_id: own.clientId, refresh_token: 'x' } },

    'POST workspaces': { body: name },
    'PUT workspaces/:workspaceAllId': { body: { ...name, description: 'x' } },
    'PUT workspaces/:workspaceAllId/lists/sort': { body: { toSortId: listId, beforeAnchorId: -1 } },
    'POST workspaces/:workspaceAllId/lists': { body: name },
    'PUT lists/:listAllId': { body: { ...name, settings: own.list.list.settings } },
    'PUT lists/:listAllId/visibility': { body: { visibility: 0 } },
    'PUT lists/:listAllId/background': { body: { backgroundId: own.background.id } },
    'PUT lists/:listAllId/move/:targetWorkspaceAllId': { body: { beforeAnchorId: otherList.list.id } },
    'PUT deprecated-lists/:listAllId/restore': { params: { listAllId: own.trashedList.id } },
    'DELETE deprecated-lists/:listAllId': { params: { listAllId: own.trashedList.id } },
    'POST users/me/resource-tags': { body: { resourceTags } },
    'DELETE users/me/resource-tags': { body: { resourceTags } },

    'POST lists/:listAllId/elements': {
      body: [
        { elementcategory: elementCategoryIds.References, elementData: { childListUUID: otherList.list.uuid } },
        {
          elementcategory: elementCategoryIds.References,
          elementData: { childListUUID: 'new', newChildListName: 'N' },
        },
        { elementcategory: elementCategoryIds.Formula, elementData: { formula: '1 + 1' } },
        { elementcategory: elementCategoryIds.Number, elementData: { format: { name: 'decimal' } } },
        { elementcategory: elementCategoryIds.Persons, businessData: { persons: [member.id] } },
      ],
    },
    'PUT lists/:listAllId/elements/sort': { body: { toSortId: fields.date.id, beforeAnchorId: fields.number.id } },
    'PUT lists/:listAllId/elements/:elementAllId': {
      ...on(fields.stage),
      body: { elementData: { predefinedCategories: [{ id: done, ...name }] }, businessData: { categories: [done] } },
    },
    'POST lists/:listAllId/elements/:elementAllId/copy': { body: { newElementParams: name, copyEntryValues: true } },
    'PUT lists/:listAllId/elements/:elementAllId/setAsPrimary': on(fields.notes),
    'PUT lists/:listAllId/elements/:elementAllId/changeElementcategory': {
      ...on(fields.notes),
      body: { newElementcategory: elementCategoryIds.Date, migrationParameters: { elementData: {} } },
    },
    'POST lists/:listAllId/elements/:elementAllId/countLostValues': {
      ...on(fields.notes),
      body: { newElementcategory: elementCategoryIds.Date },
    },
    'PUT lists/:listAllId/mind-maps/:elementAllId': { ...on(fields.outline), body: { mindmapData: {} } },
    'PUT lists/:listAllId/elements/:elementAllId/kanbanSort': {
      ...on(fields.stage),
      body: { toSortId: [todo], beforeAnchorId: [done] },
    },
    'DELETE lists/:listAllId/elements/:elementAllId/categories-sort-order-combination': {
      ...on(fields.stage),
      query: { combination: [todo, done] },
    },
    'PUT lists/:listAllId/dependencies/:dependencyElementAllId/dates/:dateElementAllId': {
      body: { strategy: 'forwards' },
    },

    'POST users/me/lists/:listAllId/views': { body: { ...name, type: own.view.type, settings: {} } },
    'GET users/me/lists/:listAllId/views/preferred': { query: { viewType: 'any', similarViewAllId: own.view.id } },
    'PUT users/me/lists/:listAllId/views/preferred': { body: { viewId: own.view.id } },
    'PUT lists/:listAllId/views/sort': { body: { toSortAllId: own.view.id, beforeAnchorAllId: null } },
    'PUT lists/:listAllId/views/:viewAllId': { body: { ...name, isPublic: true } },
    'POST users/me/lists/:listAllId/filters': { body: { ...name, filterTree: filter } },
    'PUT lists/:listAllId/filters/:filterAllId': { body: { filterTree: filter } },
    'GET users/me/views/preferred': { query: { viewType: userViewModi.USER_TODAY } },
    'PUT users/me/views/:viewAllId/': { params: { viewAllId: own.personalView.uuid }, body: { settings: { a: 1 } } },

    'POST clone/list/:listAllId/workspace/:targetWorkspaceAllId': { body: name },
    'POST clone/workspace/:workspaceAllId': { body: { ...name, lists: [{ ...name, oldListId: listId }] } },
    'POST workspaces/:workspaceAllId/lists/import/csv/preview': { body: { ...table, ...name } },
    'POST workspaces/:workspaceAllId/lists/import/csv': { body: { ...table, list: { ...name, uuid: newUuid() } } },
    'POST workspaces/:workspaceAllId/lists/import/wunderlist': exported,
    'POST workspaces/import/wunderlist': exported,
    'POST workspaces/:workspaceAllId/lists/import/trello': {
      body: { trelloToken: 'x', trelloBoards: [{ ...chosen, selected: true }] },
    },
    'POST workspaces/:workspaceAllId/lists/import/asana': {
      body: { asanaToken: 'x', asanaProjects: [{ gid: '1', uuid: newUuid() }] },
    },
    'POST imports/mstodo/sign-ins': { body: { returnUrl: 'x:///integrations/mstodo' } },
    'POST imports/mstodo/tokens': { body: { state: 'x', code: 'x' } },
    'GET imports/mstodo/data': { query: { token: 'x' } },
    'POST workspaces/:workspaceAllId/lists/import/mstodo': {
      body: { token: 'x', includeCompletedTasks: true, folders: [chosen] },
    },
    'POST workspaces/import/mstodo': {
      body: { token: 'x', includeCompletedTasks: true, groups: [{ ...chosen, folders: [chosen] }] },
    },
    'GET lists/:listAllId/export': {
      query: { exportFormat: 'csv', dateFormat: 'DD.MM.YYYY', filter: JSON.stringify(filter), delimiter: ';' },
    },
    'GET lists/:listAllId/simple-export': { query: { orderBy: JSON.stringify(orderBy[0]) } },
    'GET lists/:listUuid/ical/:hash': { query: { filter: own.filter.uuid } },
    'POST backgrounds/users/:userAllId': { params: { userAllId: own.person.id }, body: { fileId: own.picture.id } },
    'POST backgrounds/lists/:listAllId': { body: { fileId: own.picture.id } },
    'PUT backgrounds/:backgroundId': { body: { style: 1 } },

    'GET lists/:listAllId/entriesViaUUIDs': { query: { uuids: [entry.uuid] } },
    'GET lists/:listAllId/entries/search': { query: { query: 'e', limit: 5 } },
    'POST lists/:listAllId/filter/listEntryIds': { body: { listEntryIds: [entry.id], filter } },
    'POST lists/:listAllId/entries/filter': { body: { filter, orderBy, ...page } },
    'POST lists/:listAllId/entries/filter/list': {
      body: { sort: orderBy, taskStyle: true, groupByElementId: fields.stage.id, exclude: ['done'] },
    },
    'POST lists/:listAllId/entries/filter/kanban': { body: board },
    'POST lists/:listAllId/entries/filter/kanban-aggregations': { body: { ...board, filter: null } },
    'POST lists/:listAllId/entries/filter/table-aggregations': {
      body: { aggregate: { [fields.number.uuid]: aggegrateModi.SUM } },
    },
    'POST lists/:listAllId/entries/filter/graph': {
      body: {
        graphParameters: {
          xAxisElementParams: [{ elementId: fields.date.id, aggregateInterval: 'day' }],
          yAxisElementParams: [sum],
        },
      },
    },
    'POST lists/:listAllId/entries': { body: { ...values, originData: { uuid: neighbour.uuid } } },
    'PUT lists/:listAllId/entries/:entryAllId': { body: { ...values, updateAction: 'replace' } },
    'PUT lists/:listAllId/entries/:entryAllId/elements/:elementAllId': {
      ...on(fields.stage),
      body: { [valueKey(fields.stage, 'categories')]: [done] },
    },
    'POST lists/:listAllId/entries/:entryAllId/elements/:elementAllId/subentries': {
      ...on(fields.outline),
      body: { [valueKey(fields.outline, 'references')]: [neighbour.uuid] },
    },
    'DELETE lists/:listAllId/deprecated-entries/:entryAllId': { params: { entryAllId: trashed.uuid } },
    'PUT lists/:listAllId/entries/:entryAllId/restore': { params: { entryAllId: trashed.id } },
    'PUT lists/:listAllId/entries/:entryAllId/reorder': {
      body: { beforeAnchorUuid: neighbour.uuid, elementIdX: fields.stage.id, valuesX: [done] },
    },
    'PUT lists/:listAllId/entries/save-volatile-sort-order': { body: { orderBy } },
    'PUT lists/:listAllId/entries/:entryAllId/path': {
      body: { beforeAnchorAllId: neighbour.id, elementAllId: fields.outline.id, targetDepth: 1, connected: true },
    },
    'PUT lists/:listAllId/entries/:entryAllId/checklists': {
      body: { checklists: [{ uuid: 'a', ...name, items: [{ text: 'New', checked: true }] }] },
    },
    'PUT lists/:listAllId/entries/:entryAllId/checklists/:checklistUuid/convert-to-subentries/:elementAllId': on(
      fields.outline,
    ),
    'POST lists/:listAllId/entries/delete/filter': { body: { ...selection, shouldDeleteAll: true, filter } },
    'POST lists/:listAllId/deprecated-entries/delete/filter': { body: { listEntryUuids: [trashed.uuid] } },
    'POST lists/:listAllId/deprecated-entries/restore/filter': { body: { listEntryIds: [trashed.id] } },
    'POST lists/:listAllId/entries/copy/filter': { body: selection },
    'PUT lists/:listAllId/elements/:elementAllId/entries/filter/:bulkAction': {
      ...on(fields.references),
      body: { ...selection, value: [], replaceWith: [own.referenced.uuid], returnLimit: 5 },
    },
    'PUT lists/:listAllId/moveToList/:targetListAllId': {
      body: { ...selection, suggestionsMap: { [fields.notes.uuid]: otherList.tagged('notes').uuid } },
    },

    'GET files/:fileAllId/convert': { query: { w: 2, h: 2 } },
    'POST lists/:listAllId/elements/:elementAllId/files': pasted,
    'POST lists/:listAllId/elements/:elementAllId/fileLinks': {
      body: { files: [{ fileUrl: 'https://example.com/a', fileName: 'a', size: 1, mimetype: 'text/html' }] },
    },
    'POST lists/:listAllId/elements/:elementAllId/files/:fileAllId': { body: { updateParams: { fileName: 'New' } } },
    'POST lists/:listAllId/entries/:entryAllId/elements/:elementAllId/files/copy': { body: { fileIds: [file.id] } },

    'POST multiple-lists/updated-at': { body: { listIds: [listId] } },
    'POST lists/:listAllId/entries/sync': { body: sync },
    'POST lists/:listAllId/activities/sync': { body: { ...sync, filter: 2 } },
    'GET lists/:listAllId/recently-changed-resources': { query: { fromDate: entry.created_at } },
    'POST lists/:listAllId/elements/:elementAllId/entries/:entryAllId/recurrence/rules': {
      ...on(fields.date),
      body: { frequency: 'MONTHLY', interval: 2, dateTimeStart: day, byDay: [{ weekday: 'MO', nth: 1 }], count: 3 },
    },
    'POST lists/:listAllId/recurrence/rules/:ruleId/occurrences': { body: { sequence: 3 } },
    'GET entries/search': { query: { query: 'e', listIds: [listId], preferedListId: listId, ...page } },
    'POST users/me/entries': { body: { sources, ...page } },
    'POST users/me/entries/tags': { body: page },
    'POST users/me/entries/assigned-to/:assignedToUserAllId': {
      params: { assignedToUserAllId: member.id },
      body: page,
    },
    'POST users/me/entries/calendar': calendar,
    'POST users/me/entries/calendar-aggregations': calendar,

    'GET users/me/activities': feed,
    'GET users/me/activites': feed,
    'DELETE workspaces/:workspaceAllId/activities/:activityAllId': {
      params: { activityAllId: own.workspaceComment.id },
    },
    'POST users/me/lists/:listAllId/entries/:entryAllId/activities': comment,
    'POST users/me/lists/:listAllId/activities': comment,
    'POST users/me/workspaces/:workspaceAllId/activities': comment,
    'PUT lists/:listAllId/activities/:activityAllId': comment,
    'POST users/me/tags': { body: { ...name, colorHex: '#abc' } },
    'PUT users/me/tags': { body: { tags: [{ id: own.tag.id, ...name, sortOrder: 1, deprecated_at: null }] } },
    'GET users/me/reminders': { query: { overdue: true, ...page } },
    'POST users/me/reminders': { body: { reminders: [{ ...relative, entryId: entry.id, alarmDate: day }] } },
    'PUT users/me/reminders': { body: { markAsDone: true } },
    'DELETE users/me/reminders': { query: { elementId: fields.date.id } },
    'PUT reminders/:uuid': { body: { reminder: { offset: '3 day' }, timeToPostpone: '8 minute' } },
    'POST users/me/reminders/templates': { body: { reminderTemplate: relative, createReminderForExisting: true } },
    'PUT reminders/templates/:uuid': { ...template, body: { reminderTemplate: relative } },
    'DELETE reminders/templates/:uuid': template,
    'POST webhooks': {
      body: { triggerType: 4, url: 'https://1.1.1.1', provider: 'chat', locale: 'en', listId, listEntryId: trashed.id },
    },
    'GET users/me/notifications': {
      query: { listId, isRead: false, ...page, updatedOrCreatedSince: day, direction: 'asc' },
    },
    'PUT users/me/notifications': { body: { update: { isRead: true }, where: { listId, reminderId: 1 } } },
  };
}

/** The request as it makes sense in this account, naming as many of its records as it can. */
export function exampleOf(name: RequestName, own: FurnishedAccount): Example {
  // This one list appears below under its id, its uuid and its short id, depending on the
  // placeholder.
  const { list } = own.list;
  // Maps each placeholder to the record that suits the requests in general. Records are named in
  // different forms on purpose of variety: the entry by uuid, the workspace by id but as a source
  // by uuid. A new placeholder needs a value here or in the request's own params; otherwise it is
  // undefined, and `send` writes that word into the path.
  const usual: Record<string, unknown> = {
    listAllId: list.id,
    listUuid: list.uuid,
    sourceListAllId: list.shortId,
    targetListAllId: own.otherList.list.id,
    workspaceAllId: own.workspace.id,
    sourceWorkspaceAllId: own.workspace.uuid,
    targetWorkspaceAllId: own.person.folder.id,
    userAllId: own.member.id,
    accessAllId: own.access.id,
    emailAllId: own.email.id,
    elementAllId: own.fields.files.id,
    dependencyElementAllId: own.fields.dependencies.id,
    dateElementAllId: own.fields.date.id,
    entryAllId: own.entry.uuid,
    checklistUuid: own.checklist.uuid,
    bulkAction: 'replace',
    fileAllId: own.file.id,
    viewAllId: own.view.id,
    filterAllId: own.filter.id,
    activityAllId: own.comment.id,
    tagAllId: own.tag.id,
    ruleId: own.rule.id,
    occurrenceId: own.entry.occurrence?.id,
    backgroundId: own.background.id,
    uuid: own.reminder.uuid,
    hash: own.hash,
    webhookId: own.webhook.id,
    clientId: own.clientId,
    requestKey: own.requestKey,
    organizationId: own.organization?.id,
    samlOrganizationId: own.organization?.id,
    scimOrganizationId: own.organization?.id,
    resources: 'Users',
    groupId: own.organization?.group.id,
    subgroupId: own.organization?.subgroup.id,
    userId: own.organization?.colleague.id,
  };
  // Undefined for a request that has no example of its own. The last line copes with this, as
  // spreading undefined adds nothing.
  const example = examplesOf(own)[name];
  // Takes the names after the colons and skips the whole match that comes first in each result:
  // `PUT lists/:listAllId/move/:targetWorkspaceAllId` yields `listAllId` and
  // `targetWorkspaceAllId`. Usual values that the name does not mention are left out.
  const params = Object.fromEntries([...name.matchAll(/:(\w+)/g)].map(([, key = '']) => [key, usual[key]]));
  // The order decides twice. The example's params come after the usual ones, so restoring a
  // deprecated list gets the trashed list and not the usual one. The joined params come after
  // `...example`, which would otherwise put its own incomplete set back in their place.
  return { ...example, params: { ...params, ...example?.params } };
}
