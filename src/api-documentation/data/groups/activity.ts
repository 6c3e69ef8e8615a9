import type { ApiDocumentationGroup } from '../ApiDocumentation';
import { listAllId, listEntryAllId, optional, required, workspaceAllId } from '../parameters';
import { route, usualErrors } from '../route';
import { field, list, number, object, ref, text } from '../structures';

const paging = [
  optional('limit', 'number', '25', 'At most this many activities; fewer where they are long.'),
  optional('skip', 'number', '0', 'How many activities to skip.'),
  optional('filter', 'ActivityFilter', '0', 'The kind of activity.'),
];

const feed = object(
  field('total', number(1), 'How many there are without `limit` and `skip`.'),
  field('activities', list(ref('Activity')), 'The newest first.'),
);

const message = object(
  field('message', text('Bring the tent, please.'), 'The text of the comment.', { required: true }),
);

export const activity: ApiDocumentationGroup = {
  id: 'activity',
  title: 'Activities',
  description: 'Activities are the comments that people write and the changes that the server records.',
  routes: [
    route('GET', '/api/v1/workspaces/{workspaceAllId}/activities{?limit,skip,filter}', {
      title: "Search a workspace's activities",
      description: 'Gives what happened in the workspace itself and in those of its lists that the caller can see.',
      parameters: [workspaceAllId, ...paging],
      answer: feed,
      errors: usualErrors,
    }),
    route('POST', '/api/v1/users/me/workspaces/{workspaceAllId}/activities', {
      title: 'Comment on a workspace',
      description: 'Adds a comment of the current user to a workspace.',
      parameters: [workspaceAllId],
      data: message,
      answer: ref('Activity'),
      errors: [400, 401, 403, 404],
    }),
    route('DELETE', '/api/v1/workspaces/{workspaceAllId}/activities/{activityAllId}', {
      title: "Remove a workspace's comment",
      description: 'Removes a comment. Only its author and those who may change the workspace can do that.',
      parameters: [workspaceAllId, required('activityAllId', 'AllId', '41', 'The comment.')],
      answer: ref('Activity'),
      errors: usualErrors,
    }),
    route('POST', '/api/v1/lists/{listAllId}/activities/sync', {
      title: "Synchronize a list's activities",
      description:
        'Gives the activities that were added or changed since the last answer, the oldest change first. Repeat it with the `nextWatermark` of each answer until one is empty.',
      parameters: [listAllId],
      data: object(
        field('listAllId', ref('AllId'), 'The same as in the address; may be left out.'),
        field('limit', number(200), 'At most this many activities; fewer where they are long.'),
        field('filter', ref('ActivityFilter'), 'The kind of activity.'),
        field(
          'watermark',
          object(
            field('id', ref('ID'), 'The newest activity of the previous answer.'),
            field('updated_at', ref('DateString'), 'When it was changed.', { required: true }),
          ),
          'How far the previous answer came. Null to begin.',
          { alsoSentAs: ['null'] },
        ),
        field(
          'excludeDeprecatedBefore',
          ref('DateString'),
          'Leaves out what was deleted before this time. May be null.',
          { alsoSentAs: ['null'] },
        ),
      ),
      answer: object(
        field('activities', list(ref('Activity'))),
        field(
          'nextWatermark',
          object(field('id', ref('ID')), field('updated_at', ref('DateString'))),
          'For the next request. Null when there was nothing new.',
          { alsoSentAs: ['null'] },
        ),
      ),
      errors: usualErrors,
    }),
    route('GET', '/api/v1/lists/{listAllId}/entries/{listEntryAllId}/activities{?limit,skip,filter}', {
      title: "Search an entry's activities",
      description: "Gives the entry's comments and recorded changes.",
      parameters: [listAllId, listEntryAllId, ...paging],
      answer: feed,
      errors: usualErrors,
    }),
    route('POST', '/api/v1/users/me/lists/{listAllId}/entries/{listEntryAllId}/activities', {
      title: 'Comment on an entry',
      description: 'Adds a comment of the current user to an entry.',
      parameters: [listAllId, listEntryAllId],
      data: message,
      answer: ref('Activity'),
      errors: usualErrors,
    }),
    route('PUT', '/api/v1/lists/{listAllId}/activities/{activityAllId}', {
      title: 'Change a comment',
      description: 'Changes the text of a comment in a list or on one of its entries. Only its author can do that.',
      parameters: [listAllId, required('activityAllId', 'AllId', '42', 'The comment.')],
      data: message,
      answer: ref('Activity'),
      errors: usualErrors,
    }),
    route('DELETE', '/api/v1/lists/{listAllId}/activities/{activityAllId}', {
      title: "Remove a list's comment",
      description: 'Removes a comment from a list or from one of its entries.',
      parameters: [listAllId, required('activityAllId', 'AllId', '42', 'The comment.')],
      answer: ref('Activity'),
      errors: usualErrors,
    }),
    route('GET', '/api/v1/lists/{listAllId}/activities{?limit,skip,filter}', {
      title: "Search a list's activities",
      description: 'Gives what happened in the list and to its entries.',
      parameters: [listAllId, ...paging],
      answer: feed,
      errors: usualErrors,
    }),
    route('GET', '/api/v1/users/me/activites{?limit,skip,filter}', {
      title: 'Search your own feed',
      description:
        'Gives what happened in all workspaces and lists of the current user. The address is also served in its correct spelling, "activities".',
      parameters: paging,
      answer: feed,
      errors: [400, 401, 500],
    }),
  ],
};
