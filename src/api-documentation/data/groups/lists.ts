import type { ApiDocumentationGroup } from '../ApiDocumentation';
import { listAllId, listShortId, workspaceAllId } from '../parameters';
import { route, usualErrors } from '../route';
import { field, list, object, ref, text } from '../structures';

export const lists: ApiDocumentationGroup = {
  id: 'lists',
  title: 'Lists',
  routes: [
    route('GET', '/api/v1/users/me/lists', {
      title: 'Get your lists',
      description: 'Gives all lists that the current user can see.',
      answer: list(ref('List')),
      errors: [400, 401, 500],
    }),
    route('GET', '/api/v1/lists/{listShortId}', {
      title: 'Get a list',
      description: 'Gives one list, without its entries and elements.',
      parameters: [listShortId],
      answer: ref('List'),
      errors: usualErrors,
    }),
    route('POST', '/api/v1/workspaces/{workspaceAllId}/lists', {
      title: 'Create a list',
      description:
        'Adds a list to a workspace. It begins with the fields of a task list. With the header `Voxnik-App-Type` it belongs to the general app instead, and begins with a title alone.',
      headers: [{ name: 'Voxnik-App-Type', value: 'base' }],
      parameters: [workspaceAllId],
      data: object(field('name', text('Holidays'), undefined, { required: true })),
      answer: ref('List'),
      errors: usualErrors,
    }),
    route('PUT', '/api/v1/lists/{listAllId}', {
      title: 'Update a list',
      description: 'Changes details of a list. What is not sent stays as it is.',
      parameters: [listAllId],
      data: object(
        field('name', text('Address book')),
        field('description', text('Friends and family')),
        field('itemName', text('Contact'), 'What one entry of the list is called.'),
      ),
      answer: ref('List'),
      errors: usualErrors,
    }),
  ],
};
