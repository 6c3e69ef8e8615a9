import { getListEntryNameForList, type EntryNameRequest } from '@/shared/text/getListEntryNameForList';
import { t } from './t';

/** What a list calls its items: by its own words, else "Task" and "Tasks" in the user's language. */
export const entryNameOf = (request: EntryNameRequest = {}) =>
  getListEntryNameForList({
    defaultName: t('LIST_ENTRIES.DEFAULT_ENTRY_NAME_SINGULAR'),
    defaultNamePlural: t('LIST_ENTRIES.DEFAULT_ENTRY_NAME_PLURAL'),
    ...request,
  });
