import { getListEntryNameForList, type EntryNameRequest } from '@/shared/text/getListEntryNameForList';
import { t } from './t';
import { takesSingular } from './takesSingular';

/** What a list calls its items: by its own words, else "Task" and "Tasks" in the user's language. */
export const entryNameOf = ({ amount = 1, ...request }: EntryNameRequest & { amount?: number } = {}) =>
  getListEntryNameForList({
    defaultName: t('LIST_ENTRIES.DEFAULT_ENTRY_NAME_SINGULAR'),
    defaultNamePlural: t('LIST_ENTRIES.DEFAULT_ENTRY_NAME_PLURAL'),
    ...request,
    plural: request.plural || !takesSingular(amount),
  });
