import { ChecklistRows } from '@/entries/checklists/ChecklistRows';
import { createChecklists } from '@/entries/checklists/createChecklists';
import { NewChecklistItemRow } from '@/entries/checklists/NewChecklistItemRow';
import { useChecklistDrag } from '@/entries/checklists/useChecklistDrag';
import { useController } from '@/shell/useController';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { TaskSectionProps } from './TaskSectionProps';

/** A task's subtasks are the items of its first checklist. */
export function ChecklistSection({ listEntry$, canEdit }: TaskSectionProps) {
  const checklists = useController(createChecklists, listEntry$);
  const drag = useChecklistDrag(checklists);
  const checklist = checklists.checklists$.getValue()[0] ?? checklists.blank;
  return (
    <VoxnikUiListSection>
      <ChecklistRows {...{ checklists, checklist, drag, canEdit }} />
      <NewChecklistItemRow
        {...{ checklists, checklist, canEdit }}
        draftName={`subtask-${listEntry$.getValue().uuid}`}
        emptyClass="voxnik-todos-entry-details__value-is-unset"
      />
    </VoxnikUiListSection>
  );
}
