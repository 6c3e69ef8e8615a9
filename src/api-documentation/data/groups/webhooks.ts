/*
 * Describes how webhooks are created, read and removed. Each entry has an `answer`, so the DELETE
 * is documented with 200 and the `Webhook` as its body, not with 204. The entries share
 * `usualErrors`, because each can name a record that the caller may not see or change.
 */
import type { ApiDocumentationGroup } from '../ApiDocumentation';
import { listAllId, required } from '../parameters';
import { route, usualErrors } from '../route';
import { field, list, object, ref, text } from '../structures';

/**
 * The name has to equal the placeholder in the addresses below, because the value is filled in by
 * name: `/api/v1/webhooks/{webhookId}` becomes `/api/v1/webhooks/1`.
 */
const webhookId = required('webhookId', 'ID', '1', 'The webhook.');

/**
 * In the body of the POST, the three ids are references without an example of their own. A reader
 * of this data has to find a value by the key of the field, as `bodyOf` in the example test does
 * with 26 for `listId`.
 */
export const webhooks: ApiDocumentationGroup = {
  id: 'webhooks',
  title: 'Webhooks',
  description: 'A webhook sends news to your app, so that it need not ask for them.',
  routes: [
    route('POST', '/api/v1/webhooks', {
      title: 'Create a webhook',
      description: [
        'From now on, each event is sent to the `url` as a POST request whose body is a list of records. It may come twice, and after a later one.',
        'Without a list, an entry or a workspace, the webhook reports everything that the current user can see.',
      ].join('\n\n'),
      data: object(
        field('triggerType', ref('WebhookTriggerType'), undefined, { required: true }),
        field('url', text('https://meals.example/events'), 'Where events are sent: an https address.'),
        field('listId', ref('AllId'), 'Only events of this list.'),
        field('listEntryId', ref('AllId'), 'Only events of this entry. It needs its `listId`, too.'),
        field('workspaceId', ref('AllId'), 'Only events of this workspace.'),
        field('locale', text('en'), 'The language of the texts that are sent.'),
      ),
      answer: ref('Webhook'),
      errors: usualErrors,
    }),
    route('GET', '/api/v1/webhooks/list/{listAllId}', {
      title: "Get a list's webhooks",
      description: 'Gives the webhooks that report only events of this list.',
      parameters: [listAllId],
      answer: list(ref('Webhook')),
      errors: usualErrors,
    }),
    route('GET', '/api/v1/webhooks/{webhookId}', {
      title: 'Get a webhook',
      description: 'Gives one of your own webhooks.',
      parameters: [webhookId],
      answer: ref('Webhook'),
      errors: usualErrors,
    }),
    route('DELETE', '/api/v1/webhooks/{webhookId}', {
      title: 'Remove a webhook',
      description: 'Nothing is sent to its address any more.',
      parameters: [webhookId],
      answer: ref('Webhook'),
      errors: usualErrors,
    }),
  ],
};
