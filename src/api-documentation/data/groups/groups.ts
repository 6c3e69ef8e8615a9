import type { ApiDocumentationGroup } from '../ApiDocumentation';
import { activity } from './activity';
import { authentication } from './authentication';
import { backgrounds } from './backgrounds';
import { calendars } from './calendars';
import { elementcategories } from './elementcategories';
import { elements } from './elements';
import { entries } from './entries';
import { files } from './files';
import { lists } from './lists';
import { notifications } from './notifications';
import { users } from './users';
import { webhooks } from './webhooks';
import { workspaces } from './workspaces';

/** In the order in which they are shown. */
export const groups: ApiDocumentationGroup[] = [
  authentication,
  activity,
  backgrounds,
  calendars,
  elementcategories,
  elements,
  entries,
  files,
  lists,
  notifications,
  users,
  webhooks,
  workspaces,
];
