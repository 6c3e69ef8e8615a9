import { openRoute } from '../http/route';
import { listChanged } from '../lists/listChanges';
import { fieldsAsSeenBy, visibleFields } from './fieldsAsSeenBy';
import { forgetSchema } from './schemaOf';

export const fieldParts = [
  openRoute('GET lists/:listAllId/elements', c =>
    fieldsAsSeenBy(c, c.user?.id, visibleFields(c, c.user?.id, c.list.id)),
  ),
  listChanged.on((c, { list }) => forgetSchema(c, list.id)),
];
