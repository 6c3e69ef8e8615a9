import { t } from '@/localization/t';
import { type Followed, kindOf } from './Followed';

const warnings = {
  list: 'LIST_UNSUBSCRIBE_DROPDOWN.TEXT',
  filter: 'FILTER_UNSUBSCRIBE_DROPDOWN.TEXT',
  entry: 'LIST_ENTRY_UNSUBSCRIBE_DROPDOWN.TEXT',
} as const;

export const unsubscribeWarning = (followed: Followed) => t(warnings[kindOf(followed)]);
