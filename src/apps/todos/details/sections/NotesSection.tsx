import { BrolixUiTextfield } from '@/controls/text/BrolixUiTextfield';
import { hasTodoTag } from '@/shared/todoTags';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { TaskSectionProps } from './TaskSectionProps';

export function NotesSection({ listElements, listEntry$, canEdit }: TaskSectionProps) {
  const element = listElements.find(each => hasTodoTag(each, 'notes'));
  if (!element) return null;
  return (
    <VoxnikUiListSection>
      <BrolixUiTextfield {...{ listEntry$, element, canEdit }} />
    </VoxnikUiListSection>
  );
}
