/*
 * Describes the routes for workspaces, their lists and their members. Routes with `workspaceAllId`
 * in their address use `usualErrors`, which includes 403 and 404; the two without it name no
 * existing record and list only 400, 401 and 500. A new route should choose its errors by the same
 * rule.
 */
import type { ApiDocumentationGroup } from '../ApiDocumentation';
import { workspaceAllId } from '../parameters';
import { route, usualErrors } from '../route';
import { field, list, object, ref, text } from '../structures';

/**
 * That each workspace comes with its lists is said only in the description of the first route, as
 * its answer is the same `Workspace` reference that the other routes use. In the PUT, neither
 * field is marked as required, in keeping with a partial update. The members come as an object
 * written out in place, with two lists side by side, so it has no type title to refer to.
 */
export const workspaces: ApiDocumentationGroup = {
  id: 'workspaces',
  title: 'Workspaces',
  routes: [
    route('GET', '/api/v1/users/me/workspacesWithLists', {
      title: 'Get your workspaces with their lists',
      description:
        'Gives all workspaces that the current user can see. Each has its lists, in the form of `List`, under the key `lists`.',
      answer: list(ref('Workspace')),
      errors: [400, 401, 500],
    }),
    route('GET', '/api/v1/workspaces/{workspaceAllId}', {
      title: 'Get a workspace',
      description: 'Gives one workspace, without its lists.',
      parameters: [workspaceAllId],
      answer: ref('Workspace'),
      errors: usualErrors,
    }),
    route('POST', '/api/v1/workspaces', {
      title: 'Create a workspace',
      description: 'Adds a workspace that belongs to the current user.',
      data: object(field('name', text('Office'), undefined, { required: true })),
      answer: ref('Workspace'),
      errors: [400, 401, 500],
    }),
    route('PUT', '/api/v1/workspaces/{workspaceAllId}', {
      title: 'Update a workspace',
      description: 'Changes the name or the description of a workspace. What is not sent stays as it is.',
      parameters: [workspaceAllId],
      data: object(field('name', text('Home')), field('description', text('Everything private'))),
      answer: ref('Workspace'),
      errors: usualErrors,
    }),
    route('GET', '/api/v1/workspaces/{workspaceAllId}/lists', {
      title: "Get a workspace's lists",
      description: 'Gives those lists of the workspace that the current user can see.',
      parameters: [workspaceAllId],
      answer: list(ref('List')),
      errors: usualErrors,
    }),
    route('GET', '/api/v1/workspaces/{workspaceAllId}/accesses', {
      title: "Get a workspace's members",
      description: 'Gives who may enter the workspace, and in which role.',
      parameters: [workspaceAllId],
      answer: object(
        field('accesses', list(ref('Access'))),
        field('users', list(ref('User')), 'The members, with what others may see of them.'),
      ),
      errors: usualErrors,
    }),
  ],
};
