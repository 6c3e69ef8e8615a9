import { BrolixUiDate } from '@/controls/dates/BrolixUiDate';
import { dayOnly } from '@/controls/dates/dayOnly';
import { valueOf } from '@/shared/records/entry';
import { hasTodoTag } from '@/shared/todoTags';
import type { TaskSectionProps } from './TaskSectionProps';

export function DueDateRow(task: TaskSectionProps) {
  const listElement = task.listElements.find(element => hasTodoTag(element, 'dueDate'));
  if (!listElement) return null;
  const isUnset = !valueOf(task.listEntry$.getValue(), listElement, 'date');
  return (
    <BrolixUiDate
      {...task}
      listElement={listElement}
      class={isUnset ? 'voxnik-todos-entry-details__value-is-unset' : undefined}
      dialogParams={dayOnly}
      showElementIcon
      showElementName
      showClearButton
    />
  );
}
