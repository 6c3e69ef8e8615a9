/*
 * Describes the routes for the current user and their phones. The two device routes give no
 * `answer`, so `route` documents their success as 204, without a content type or a body.
 */
import type { ApiDocumentationGroup } from '../ApiDocumentation';
import { route } from '../route';
import { field, object, ref, text } from '../structures';

/**
 * Both device routes use the same made-up token, so the DELETE example removes what the POST
 * example has registered, provided that it is sent later.
 */
export const users: ApiDocumentationGroup = {
  id: 'users',
  title: 'Users',
  routes: [
    route('GET', '/api/v1/users/me', {
      title: 'Get the current user',
      description: 'Gives the user whose API key or access token is sent.',
      answer: ref('User'),
      errors: [400, 401, 500],
    }),
    route('POST', '/api/v1/users/me/devices', {
      title: 'Register a device',
      description: 'Registers a phone of the current user for push notifications.',
      data: object(
        field('deviceToken', text('made-up-device-token'), "The phone's push token.", { required: true }),
        field('operatingSystem', ref('DeviceOperatingSystem'), undefined, { required: true }),
      ),
      errors: [400, 401, 500],
    }),
    route('DELETE', '/api/v1/users/me/devices', {
      title: 'Remove a device',
      description: 'The phone gets no further push notifications.',
      data: object(field('deviceToken', text('made-up-device-token'), undefined, { required: true })),
      errors: [400, 401, 500],
    }),
  ],
};
