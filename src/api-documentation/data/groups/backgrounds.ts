import type { ApiDocumentationGroup } from '../ApiDocumentation';
import { required } from '../parameters';
import { route, usualErrors } from '../route';
import { ref } from '../structures';

export const backgrounds: ApiDocumentationGroup = {
  id: 'backgrounds',
  title: 'Backgrounds',
  routes: [
    route('PUT', '/api/v1/backgrounds/{backgroundId}', {
      title: 'Update a background',
      description:
        'Changes the `theme` and the `style` of a background that belongs to the current user, or to a list that this user may change. Its other values stay as they are.',
      parameters: [required('backgroundId', 'ID', '1000', 'The background.')],
      data: ref('Background'),
      answer: ref('Background'),
      errors: usualErrors,
    }),
  ],
};
