import { inlineTitleEdit } from '@/entries/details/inlineTitleEdit';
import { VoxnikUiTaskCheckbox } from '@/entries/tasks/VoxnikUiTaskCheckbox';
import { entryNameOf } from '@/localization/entryNameOf';
import { taskDataOf } from '@/shell/taskDataOf';
import { VoxnikInlineEdit } from '@/ui/fields/VoxnikInlineEdit';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { TaskSectionProps } from './TaskSectionProps';

const block = 'voxnik-todos-entry-details';

export function TitleRow({ list, listEntry$, listElements, canEdit }: TaskSectionProps) {
  const listEntry = listEntry$.getValue();
  const taskData = taskDataOf({ list, listElements });
  const title = listEntry.displayString;

  return (
    <VoxnikUiListRow
      align="top"
      class={`${block}__title-row`}
      left={taskData && <VoxnikUiTaskCheckbox {...{ list, listEntry, taskData }} disabled={!canEdit} />}
      title={
        <VoxnikInlineEdit class={`${block}__title`} {...inlineTitleEdit(listEntry, canEdit)}>
          {title || <span class={`${block}__value-is-unset`}>{entryNameOf({ list })}</span>}
        </VoxnikInlineEdit>
      }
    />
  );
}
