import type { List } from '@/shared/records/list';
import { appConfig } from '@/shell/appConfig';
import { mayInList } from './mayInList';

export const mayChangeInBulk = (list: List): boolean =>
  appConfig.get('supportListEntryBulkActions') && mayInList(list, 'updateListEntries');
