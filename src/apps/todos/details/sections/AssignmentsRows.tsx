import { followListUsers } from '@/access/members/followListUsers';
import { BrolixUiPersons } from '@/controls/persons/BrolixUiPersons';
import { valueOf } from '@/shared/records/entry';
import { hasTodoTag } from '@/shared/todoTags';
import { useController } from '@/shell/useController';
import type { TaskSectionProps } from './TaskSectionProps';

/** Left out while nobody is assigned and the list has a single member. */
export function AssignmentsRows(task: TaskSectionProps) {
  const members = useController(followListUsers, task.list).users$.getValue() ?? [];
  const listElement = task.listElements.find(element => hasTodoTag(element, 'assignments'));
  if (!listElement) return null;
  const isUnset = !valueOf(task.listEntry$.getValue(), listElement, 'persons')?.length;
  if (isUnset && members.length < 2) return null;
  return (
    <BrolixUiPersons
      {...task}
      listElement={listElement}
      class={isUnset ? 'voxnik-todos-entry-details__value-is-unset' : undefined}
      showElementIcon
      showElementName
    />
  );
}
