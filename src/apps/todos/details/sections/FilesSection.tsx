import { BrolixUiFiles } from '@/controls/files/BrolixUiFiles';
import { valueOf } from '@/shared/records/entry';
import { hasTodoTag } from '@/shared/todoTags';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { TaskSectionProps } from './TaskSectionProps';

export function FilesSection(task: TaskSectionProps) {
  const listElement = task.listElements.find(element => hasTodoTag(element, 'files'));
  if (!listElement) return null;
  const isUnset = !valueOf(task.listEntry$.getValue(), listElement, 'files')?.length;
  return (
    <VoxnikUiListSection class={isUnset ? 'voxnik-todos-entry-details__value-is-unset' : undefined}>
      <BrolixUiFiles {...task} listElement={listElement} showElementIcon showElementName />
    </VoxnikUiListSection>
  );
}
