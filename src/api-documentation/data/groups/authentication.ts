import type { ApiDocumentationGroup } from '../ApiDocumentation';
import { optional, required } from '../parameters';
import { route } from '../route';
import { field, number, object, text } from '../structures';

export const authentication: ApiDocumentationGroup = {
  id: 'authentication',
  title: 'Authentication',
  routes: [
    route('POST', '/api/v1/oauth/clients', {
      title: 'Register a new OAuth client',
      description:
        'Registers an app that wants to act for its users. The answer holds the secret, which is shown only once.',
      data: object(
        field('clientName', text('Meal planner'), "The app's name.", { required: true }),
        field('clientUrl', text('https://meals.example'), "The app's website."),
        field('redirectUri', text('https://meals.example/connected'), 'Where the authorization code is sent.', {
          required: true,
        }),
      ),
      answer: object(
        field('clientId', text('41d7c0f5-92ab-4e36-b8d1-5fe02a6c7b94')),
        field('clientSecret', text('made-up-secret-that-only-your-server-knows')),
      ),
      errors: [400, 401, 403, 500],
    }),
    route('GET', '/api/v1/oauth/authorize', {
      title: 'Ask a user for access',
      description: [
        'Open this address in the browser of the user. It leads to a page that asks whether your app may have access.',
        'When the user has agreed, the browser goes to the redirect URI with the query parameters `code` and `state`. The code can be exchanged for an access token within a minute. When the user has refused, there is an `error` in place of the code.',
      ].join('\n\n'),
      parameters: [
        required('client_id', 'string', '41d7c0f5-92ab-4e36-b8d1-5fe02a6c7b94', 'The client id from the registration.'),
        optional(
          'redirect_uri',
          'string',
          'https://meals.example/connected',
          'The registered redirect URI, to which further query parameters may be added.',
        ),
        optional('state', 'string', 'week-12', 'Comes back unchanged with the code.'),
      ],
      status: 303,
      errors: [400, 500],
      errorBody: 'page',
    }),
    route('POST', '/api/v1/oauth/token', {
      title: 'Get or refresh an access token',
      description: [
        'Exchanges an authorization code for an access token. With the `grant_type` "refresh_token" and a `refresh_token` in place of the `code`, it gives a new access token.',
        'The client id and secret may also be sent by HTTP Basic authentication. The body may be JSON or a web form. Failures have the form of RFC 6749: `error` and `error_description`.',
      ].join('\n\n'),
      data: object(
        field('grant_type', text('authorization_code'), 'What is exchanged.', { required: true }),
        field('code', text('the-code-from-the-redirect'), 'The authorization code.'),
        field('client_id', text('41d7c0f5-92ab-4e36-b8d1-5fe02a6c7b94')),
        field('client_secret', text('made-up-secret-that-only-your-server-knows')),
      ),
      answer: object(
        field('access_token', text('made-up-access-token'), 'Authenticates requests.'),
        field('token_type', text('Bearer')),
        field('expires_in', number(3600), 'For how many seconds the access token is valid.'),
        field('refresh_token', text('made-up-refresh-token'), 'For the next refresh.'),
      ),
      errors: [],
    }),
  ],
};
