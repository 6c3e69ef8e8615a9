import { appByType, type ImportMapping } from '@/shared/constants/apps';
import { todoFieldDefinitions } from '@/shared/constants/listTemplates';
import { asNewField } from '../lists/furnishList';
import type { ImportedField } from './buildImportedList';

type TaskFieldKey = (typeof todoFieldDefinitions)[number]['tag'];

/** What a service's import is tagged with in the caller's app. */
export const importMapping = (appType: string, service: 'wunderlist' | 'trello' | 'asana' | 'mstodo'): ImportMapping =>
  appByType(appType)?.interfaces?.[service] ?? {};

export const tagsIn = (tags: string | readonly string[] = []): string[] => [tags].flat();

/**
 * The fields for tasks from another service, under the keys `title`, `stage` (with the labels `todo` and `done`),
 * `notes`, `dueDate`, `assignments` and `files`. Those that the mapping names play their role in the caller's app.
 */
export function importedTaskFields(mapping: ImportMapping): ImportedField<TaskFieldKey>[] {
  const tags = Object.values(mapping).flat();
  const ifMapped = (tag: string) => (tags.includes(tag) ? tag : undefined);
  return todoFieldDefinitions.map(definition => {
    const { labels, ...field } = asNewField(definition);
    return {
      ...field,
      key: definition.tag,
      tag: ifMapped(definition.tag),
      labels: labels?.map(label => ({ ...label, key: label.tag, tag: ifMapped(label.tag!) })),
    };
  });
}
