import { mayInList } from '@/ui/permissions/mayInList';
import type { ValueProps } from '../FieldType';

export const mayEdit = ({ list, listEntry }: Pick<ValueProps, 'list' | 'listEntry'>): boolean =>
  !listEntry.deprecated_at && mayInList(list, 'updateListEntries');
