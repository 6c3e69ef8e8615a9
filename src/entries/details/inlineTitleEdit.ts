import { saveTitle } from '@/controls/text/saveTitle';
import { dropTextDraft, keepTextDraft } from '@/controls/text/textDrafts';
import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import type { VoxnikInlineEditProps } from '@/ui/fields/VoxnikInlineEdit';
import { takeTitleRequest } from '../openNewEntry';

/** The props with which a `VoxnikInlineEdit` edits an entry's title. */
export function inlineTitleEdit(listEntry: Entry, canEdit: boolean): VoxnikInlineEditProps {
  const place = { listId: listEntry.listId, uuid: listEntry.uuid };
  return {
    label: t('NEW_LIST_TEMPLATE.ELEMENTS.TITLE'),
    value: listEntry.displayString,
    multiline: true,
    startOn: canEdit ? 'click' : 'none',
    startsOpen: () => canEdit && takeTitleRequest(listEntry.uuid),
    onEdit: (text, storedText) => keepTextDraft({ ...place, text, storedText }),
    async onEditEnd(text, storedText) {
      if (text !== storedText) await saveTitle(listEntry, text, storedText);
      dropTextDraft(place);
    },
  };
}
