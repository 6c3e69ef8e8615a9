import { useState } from 'preact/hooks';
import { ListElementGenerator } from '@/lists/elements/ListElementGenerator';
import { t } from '@/localization/t';
import type { Checklist } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { textLimits } from '@/shared/text/textLimits';
import { ToastService, VoxnikConfirmService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { createDialog, type DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { Checklists } from './createChecklists';

interface Input {
  list: List;
  checklists: Checklists;
  checklist: Checklist;
}

const DELETE = 'checklist-options-dialog-delete';

function Options({ dialog, list, checklists, checklist }: Input & { dialog: DialogHandle }) {
  const wasHiding = !!checklist.shouldCheckedItemsBeHidden;
  const [name, setName] = useState(checklist.name);
  const [isHiding, setHiding] = useState(wasHiding);

  async function remove() {
    if (checklist.items.length > 0)
      await VoxnikConfirmService().confirmDelete({
        title: t('CHECKLIST_DELETE_CONFIRMATION.TITLE'),
        text: t('CHECKLIST_DELETE_CONFIRMATION.TEXT'),
      });
    await checklists.deleteChecklist(checklist);
  }

  async function convert() {
    requireConnection();
    await VoxnikConfirmService().confirm({
      title: t('CONVERT_CHECKLIST_TO_SUBENTRIES'),
      text: t('CONFIRM_CONVERTING_CHECKLIST_TO_SUBENTRIES'),
    });
    const converting = ListElementGenerator.getOrCreateSubentriesElementForList({ list }).then(async field => {
      await dialog.cancel();
      await checklists.convertToSubentries(checklist, field);
    });
    await ToastService().createSpinner(converting, { message: t('CONVERTING_CHECKLIST_TO_SUBENTRIES') });
  }

  dialog.setCloseHandler(async ({ reasonToClose, isCancel, resolve, reject }) => {
    if (isCancel && reasonToClose !== 'clickOutside') return reject();
    if (reasonToClose === DELETE) await remove();
    else if (name !== checklist.name || isHiding !== wasHiding)
      await checklists.updateChecklist(checklist, {
        ...(name !== checklist.name && { name }),
        ...(isHiding !== wasHiding && { shouldCheckedItemsBeHidden: isHiding }),
      });
    resolve();
  });
  const save = () => void dialog.submit('submitButtonClicked');

  return (
    <>
      <DialogHeader
        submitButton={
          <Button kind="primary" onClick={save}>
            {t('BUTTONS.SAVE')}
          </Button>
        }
      />
      <DialogContent>
        <VoxnikUiList>
          <VoxnikUiListSection>
            <VoxnikUiListRow
              tag="label"
              superTitle={t('ELEMENT_SETTINGS.NAME')}
              title={
                <VoxnikUiInput
                  aria-label={t('ELEMENT_SETTINGS.NAME')}
                  placeholder={t('ELEMENT_SETTINGS.NAME_PLACEHOLDER')}
                  maxLength={textLimits.name}
                  value={name}
                  onChange={setName}
                  onEnter={save}
                />
              }
            />
            <VoxnikUiListRow
              tag="label"
              title={t('DETAILS_VIEW.CHECKLIST_ACTIONS.HIDE_CHECKED_ITEMS')}
              right={<VoxnikUiSwitch value={isHiding} onChange={setHiding} />}
            />
          </VoxnikUiListSection>
          <VoxnikUiListSection>
            <VoxnikUiListRow
              icon="vx vx-subitems"
              title={t('CONVERT_CHECKLIST_TO_SUBENTRIES')}
              onClick={() => convert().catch(reportDialogFailure)}
            />
            <VoxnikUiListRow
              icon="vx vx-delete"
              kind="destructive-action"
              title={t('BUTTONS.DELETE')}
              onClick={() => void dialog.submit(DELETE)}
            />
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}

/** Saves when it is closed, also by a click outside. Only Esc and Cancel drop the changes. */
export const ChecklistOptionsDialog = (input: Input): DialogOpener =>
  createDialog({
    title: t('DETAILS_VIEW.CHECKLIST.DEFAULT_NAME'),
    isForm: true,
    body: ({ dialog }) => <Options {...input} dialog={dialog} />,
  });
