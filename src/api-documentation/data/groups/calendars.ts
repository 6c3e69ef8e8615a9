import type { ApiDocumentationGroup } from '../ApiDocumentation';
import { required, workspaceAllId } from '../parameters';
import { route, usualErrors } from '../route';
import { field, object, ref, text } from '../structures';

export const calendars: ApiDocumentationGroup = {
  id: 'calendars',
  title: 'Calendar connections',
  description:
    "Lists can be synchronized with an outside calendar. The connection belongs to a person, so these routes need the person's own session: an API key and an OAuth access token are refused.",
  routes: [
    route('GET', '/api/v1/users/me/oauth/calendars/{provider}/callback{?scope,state,code}', {
      title: 'Return from a calendar provider',
      description:
        'The provider sends the browser here after the user has given consent. The answer is a small page that hands the `refreshToken` of the next route to the window that began the connection.',
      parameters: [
        required('provider', 'string', 'google', 'The calendar provider.'),
        required('scope', 'string', 'calendar', 'What the user has allowed.'),
        required('state', 'string', 'the-state-of-this-attempt', 'Ties the answer to the attempt.'),
        required('code', 'string', 'the-code-of-the-provider', "The provider's authorization code."),
      ],
      answer: 'page',
      errors: usualErrors,
      errorBody: 'page',
    }),
    route('POST', '/api/v1/workspaces/{workspaceAllId}/connections/calendar', {
      title: 'Create a list from a calendar',
      description:
        'Makes a new list and keeps it the same as an outside calendar. Name the calendar either by `calendarId` or, to have a new one made, by `calendarName`.',
      parameters: [workspaceAllId],
      data: object(
        field('listPrototype', ref('ListPrototype'), 'The new list.'),
        field('provider', text('google')),
        field('calendarId', text(), 'An existing calendar.'),
        field('calendarName', text('Appointments'), 'A new calendar.'),
        field('refreshToken', text('the-token-from-the-callback-page')),
        field('fromDate', ref('DateString'), 'The oldest date from which entries are synchronized. Null for all.', {
          alsoSentAs: ['null'],
        }),
      ),
      answer: ref('List'),
      errors: usualErrors,
    }),
  ],
};
