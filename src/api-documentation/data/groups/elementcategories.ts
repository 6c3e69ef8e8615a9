import type { ApiDocumentationGroup } from '../ApiDocumentation';
import { route } from '../route';
import { list, ref } from '../structures';

export const elementcategories: ApiDocumentationGroup = {
  id: 'elementcategories',
  title: 'Elementcategories',
  routes: [
    route('GET', '/api/v1/elementcategories', {
      title: 'Get all elementcategories',
      description: 'Gives the types that a field can have, in the order of their ids. They are the same for everybody.',
      answer: list(ref('ElementCategory')),
      errors: [400, 401, 500],
    }),
  ],
};
