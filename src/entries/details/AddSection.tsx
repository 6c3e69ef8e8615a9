import { ReminderModal } from '@/activity/reminders/ReminderModal';
import { t } from '@/localization/t';
import { track } from '@/shell/track';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { DialogToggleOptions } from '@/ui/dialogs/useDialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { chooseMenuRow, hasMenuRow } from '@/ui/menus/menuRows';
import { VoxnikUiActionSheet } from '@/ui/menus/VoxnikUiActionSheet';
import { mayInList } from '@/ui/permissions/mayInList';
import type { Checklists } from '../checklists/createChecklists';
import type { EntryInList } from '../EntryInterfaces';
import type { EntryRecurrence } from '../recurrence/createEntryRecurrence';

type Props = EntryInList & { checklists: Checklists; series: EntryRecurrence };

const opening = (icon: string, title: string, open: DialogToggleOptions<unknown>['open'], disabled = false) => (
  <DialogToggle mode="modal" {...{ open, disabled }}>
    {toggle => <VoxnikUiListRow {...toggle} {...{ icon, title, disabled }} />}
  </DialogToggle>
);

/**
 * Rows that add what the entry does not have yet. To an archived entry nothing can be added, except a field to its
 * list.
 */
export function AddSection({ list, listEntry, checklists, series }: Props) {
  const isLive = !listEntry.deprecated_at;
  const addsField = mayInList(list, 'createListElements') && hasMenuRow('fieldSettings', { list });
  const mayUpdate = isLive && mayInList(list, 'updateListEntries');
  const mayRepeat = isLive && mayInList(list, 'createListEntries');
  if (!addsField && !mayUpdate && !mayRepeat) return null;

  function addChecklist() {
    track('createChecklist', { clicked: 'button' });
    checklists.createChecklist().catch(reportDialogFailure);
  }

  const rows = () => (
    <VoxnikUiListSection>
      {addsField && opening('vx vx-add', t('CUSTOM_ELEMENT'), () => chooseMenuRow('fieldSettings', { list }))}
      {mayUpdate && <VoxnikUiListRow icon="vx vx-bulk" title={t('CHECKLIST')} onClick={addChecklist} />}
      {mayRepeat && opening('vx vx-repeat', t('REPEATER'), () => series.getRecurrenceDialog(), !!listEntry.occurrence)}
      {mayUpdate && opening('vx vx-reminder', t('REMINDERS.REMINDER'), () => ReminderModal({ listEntry }))}
    </VoxnikUiListSection>
  );

  return (
    <VoxnikUiListSection>
      <VoxnikUiActionSheet title={t('BUTTONS.ADD')} preferredDropdownPositionX="right" rows={rows}>
        {toggle => <VoxnikUiListRow {...toggle} kind="action" icon="vx vx-add" title={t('BUTTONS.ADD')} />}
      </VoxnikUiActionSheet>
    </VoxnikUiListSection>
  );
}
