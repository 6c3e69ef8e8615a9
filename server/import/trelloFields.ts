import { t } from '../core/speech';
import type { ImportedField, ImportedList } from './buildImportedList';
import { importedTaskFields, importMapping, tagsIn } from './importedTaskFields';
import type { TrelloContent } from './readTrello';

const asLabels = (labels: readonly { id: string; name: string; colorHex?: string }[]) =>
  labels.map(({ id, ...label }) => ({ key: id, ...label }));

/** A board's columns and labels become fields beside those of a task. */
export function trelloFields(
  appType: string,
  { columns, labels }: Omit<TrelloContent, 'entries'>,
): Pick<ImportedList, 'fields' | 'tags'> {
  const own = importMapping(appType, 'trello');
  // An app that knows no boards takes them in like projects.
  const mapping = own.board ? own : importMapping(appType, 'asana');
  const [title, ...others] = importedTaskFields(mapping);
  const column: ImportedField = {
    key: 'column',
    name: t('KANBAN_VIEW.KANBAN_LIST'),
    categoryName: 'Categories',
    elementData: { multiple: false },
    labels: asLabels(columns),
  };
  const ofLabels: ImportedField = {
    key: 'labels',
    name: t('ELEMENTCATEGORIES.CATEGORIES'),
    categoryName: 'Categories',
    labels: asLabels(labels),
  };
  return { tags: tagsIn(mapping.board ?? mapping.project), fields: [title!, column, ...others, ofLabels] };
}
