/*
 * Describes the routes for reading and marking notifications as plain data, which `route`
 * completes with an id and the list of responses. The three entries spread the same `ofApp` header
 * into their request and end their description with the same `whichApp` text, so the header and
 * the sentence that explains it go together. Each has an `answer` and no `status`, so its success
 * is documented as 200.
 */
import type { ApiDocumentationGroup } from '../ApiDocumentation';
import { required } from '../parameters';
import { route } from '../route';
import { field, flag, list, number, object, ref } from '../structures';

/** Each app has its own notifications. */
const ofApp = {
  headers: [{ name: 'Voxnik-App-Type', value: 'base' }],
};
/**
 * Renaming the header means changing `ofApp` as well, since the name is written out in both.
 */
const whichApp =
  'Notifications belong to an app: name the general app by the header `Voxnik-App-Type`. Without it, you get those of the to-do app.';

/**
 * Two routes share an address, but the method goes in front of the id:
 * `get-api-v1-users-me-notifications` and `put-api-v1-users-me-notifications`. The parameters of
 * the GET have no placeholder in its address, so they belong in the query, as in
 * `?limit=15&skip=0`. In the PUT, `notificationId` and `reminderId` carry no example number, which
 * `bodyOf` in the example test turns into empty lists.
 */
export const notifications: ApiDocumentationGroup = {
  id: 'notifications',
  title: 'Notifications',
  routes: [
    route('GET', '/api/v1/users/me/notifications', {
      title: 'Get your notifications',
      description: `Gives the notifications of the current user. A parameter that is left out does not narrow the answer.\n\n${whichApp}`,
      ...ofApp,
      parameters: [
        required('limit', 'number', '15', 'At most this many notifications.'),
        required('skip', 'number', '0', 'How many notifications to skip.'),
        required('isSystemNotification', 'boolean', 'false', 'Only notifications with this flag.'),
        required('notificationType', 'NotificationType', 'mention', 'Only notifications of this type.'),
        required(
          'updatedOrCreatedSince',
          'DateString',
          '2026-03-01T00:00:00.000Z',
          'Only notifications that were created or updated since.',
        ),
        required('direction', 'string', 'desc', 'Sorted by the date of creation, "asc" or "desc".'),
      ],
      answer: object(
        field('notifications', list(ref('Notification')), 'With further details for people to read.'),
        field('thereAreMoreResults', flag(false)),
      ),
      errors: [400, 401, 500],
    }),
    route('GET', '/api/v1/users/me/new-notifications-in-minimal-format', {
      title: 'Get your new notifications in short',
      description: `Gives the ids of all notifications that are still marked as new.\n\n${whichApp}`,
      ...ofApp,
      answer: list(ref('MinNotification')),
      errors: [400, 401, 500],
    }),
    route('PUT', '/api/v1/users/me/notifications', {
      title: 'Mark notifications as new or read',
      description: `Without \`where\`, all notifications of the current user are marked. The answer holds the changed ones.\n\n${whichApp}`,
      ...ofApp,
      data: object(
        field('update', object(field('isNew', flag(false)), field('isRead', flag(true))), undefined, {
          required: true,
        }),
        field(
          'where',
          object(
            field('notificationId', list(number()), 'Only these notifications, so an empty list names none.'),
            field('workspaceId', number(7), 'Without it, all workspaces.'),
            field('listId', number(26)),
            field('listEntryId', number()),
            field('reminderId', list(number()), 'Only notifications of these reminders, so an empty list names none.'),
          ),
          'Which notifications to mark. All conditions have to hold.',
        ),
      ),
      answer: list(ref('Notification')),
      errors: [400, 401, 500],
    }),
  ],
};
