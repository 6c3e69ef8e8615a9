import { dropTextDraft, keepTextDraft } from '@/controls/text/textDrafts';
import { renameListEntry } from '@/entries/entryActions';
import { VoxnikUiTaskCheckbox } from '@/entries/tasks/VoxnikUiTaskCheckbox';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { taskDataOf } from '@/shell/taskDataOf';
import { VoxnikInlineEdit } from '@/ui/fields/VoxnikInlineEdit';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { TaskSectionProps } from './TaskSectionProps';

const block = 'voxnik-todos-entry-details';

export function TitleRow({ list, listEntry$, listElements, canEdit }: TaskSectionProps) {
  const listEntry = listEntry$.getValue();
  const taskData = taskDataOf({ list, listElements });
  const title = listEntry.displayString;
  const place = { listId: listEntry.listId, uuid: listEntry.uuid };

  async function saveTitle(text: string, oldText: string) {
    if (text !== oldText) await renameListEntry(listEntry, text);
    dropTextDraft(place);
  }

  return (
    <VoxnikUiListRow
      align="top"
      class={`${block}__title-row`}
      left={taskData && <VoxnikUiTaskCheckbox {...{ list, listEntry, taskData }} disabled={!canEdit} />}
      title={
        <VoxnikInlineEdit
          class={`${block}__title`}
          label={t('NEW_LIST_TEMPLATE.ELEMENTS.TITLE')}
          value={title}
          multiline
          startOn={canEdit ? 'click' : 'none'}
          onEdit={text => keepTextDraft({ ...place, text })}
          onEditEnd={saveTitle}
        >
          {title || <span class={`${block}__value-is-unset`}>{entryNameOf({ list })}</span>}
        </VoxnikInlineEdit>
      }
    />
  );
}
