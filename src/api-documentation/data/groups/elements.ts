import type { ApiDocumentationGroup } from '../ApiDocumentation';
import { listAllId, listId, required } from '../parameters';
import { route, usualErrors } from '../route';
import { field, list, number, object, ref, text } from '../structures';

export const elements: ApiDocumentationGroup = {
  id: 'elements',
  title: 'Elements',
  description: 'Elements are the fields of a list.',
  routes: [
    route('GET', '/api/v1/lists/{listAllId}/elements', {
      title: "Get a list's elements",
      description: 'Gives the fields of the list in their order.',
      parameters: [listAllId],
      answer: list(ref('Element')),
      errors: usualErrors,
    }),
    route('POST', '/api/v1/lists/{listId}/elements', {
      title: 'Add elements to a list',
      description:
        'Adds one or more fields behind the others. Existing entries get the default values.\n\nA field for labels brings them in its `elementData`: `{"predefinedCategories": [{"name": "Family"}, {"name": "Friends"}]}`.',
      parameters: [listId],
      data: list(
        object(
          field('uuid', text('0b9f6f0e-3a55-4d0e-9d43-5d8f2d6d1c07'), "The new field's UUID. May be left out."),
          field('name', text('Birthday'), undefined, { required: true }),
          field('elementData', object(), 'The settings of the field, as its category defines them.'),
          field('ElementCategory', number(4), 'The `id` of an `ElementCategory`.', { required: true }),
        ),
      ),
      answer: list(ref('Element')),
      errors: usualErrors,
    }),
    route('PUT', '/api/v1/lists/{listAllId}/elements/{elementAllId}/kanbanSort', {
      title: 'Reorder the columns of a board',
      description:
        'Moves a column (or section) of a board that is grouped by this field. A column is named by the ids of its categories or members, and the empty list names the column of entries without any.',
      parameters: [listAllId, required('elementAllId', 'AllId', '235', 'The field that the board is grouped by.')],
      data: object(
        field('beforeAnchorId', list(ref('ID')), 'The column that is to precede; -1 moves to the first place.', {
          alsoSentAs: ['number'],
        }),
        field('toSortId', list(ref('ID')), 'The column to move.'),
      ),
      answer: list(list(number(2))),
      errors: usualErrors,
    }),
    route('PUT', '/api/v1/lists/{listId}/elements/{elementId}', {
      title: 'Update an element',
      description:
        'Changes the name and the settings of a field. Settings replace the earlier ones as a whole, so send those that are to stay, too. Only labels stay by themselves: one goes when it is sent with a `deprecated_at`.',
      parameters: [listId, required('elementId', 'ID', '233', 'The field.')],
      data: list(
        object(
          field('name', text('Name'), undefined, { required: true }),
          field('elementData', object(), 'The settings.'),
        ),
      ),
      answer: list(ref('Element')),
      errors: usualErrors,
    }),
  ],
};
