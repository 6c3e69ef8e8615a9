import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { describedError } from '@/shared/constants/errorCodes';
import type { Element } from '@/shared/records/element';
import type { ReminderTemplate } from '@/shared/records/schedule';
import { newUuid } from '@/shared/uuid';
import { ApiRestClient, ReminderTemplateService, VoxnikConfirmService } from '@/shell/services';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { useDialogWork } from '@/ui/dialogs/useDialogWork';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { ReminderOffsetControl } from './ReminderOffsetControl';

interface Params {
  listElement: Element;
  /** The one to change. Without it one is added. */
  reminderTemplate?: ReminderTemplate;
}

/** A failure has the server's words where there are any. */
async function send(doing: 'SAVE' | 'DELETE', request: () => Promise<unknown>) {
  requireConnection();
  await request().catch((error: { description?: string }) => {
    const apology = t(`REMINDERS.REMINDER_TEMPLATE_MODAL.${doing}_ERROR`);
    throw error.description ? error : describedError('UNKNOWN_ERROR', apology);
  });
  await ReminderTemplateService().loadReminderTemplates().catch(console.warn);
}

const ask = (question: 'CONFIRMATION' | 'EXISTING') =>
  VoxnikConfirmService().confirmDelete({
    title: t(`REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_${question}_TITLE`),
    text: t(`REMINDERS.REMINDER_TEMPLATE_MODAL.DELETE_${question}_MESSAGE`),
    cancelButtonText: t('BUTTONS.NO'),
  });

function TemplateEditor({ dialog, listElement, reminderTemplate: given }: Params & { dialog: DialogHandle }) {
  const { id: elementId, listId } = listElement;
  const rest = ApiRestClient();
  const [offset, setOffset] = useState<string | null>(given?.offset ?? '1 day');
  const [createReminderForExisting, setForExisting] = useState(false);
  const [isDeleted, setIsDeleted] = useState(false);

  async function submit() {
    if (offset === given?.offset) return;
    const reminderTemplate = { uuid: given?.uuid ?? newUuid(), offset: offset!, listId, elementId };
    await send('SAVE', () =>
      given && !isDeleted
        ? rest('PUT reminders/templates/:uuid', { params: { uuid: given.uuid }, body: { reminderTemplate } })
        : rest('POST users/me/reminders/templates', { body: { reminderTemplate, createReminderForExisting } }),
    );
  }

  /** After a failure of the second step, another try begins there. */
  async function remove({ uuid }: ReminderTemplate) {
    if (!isDeleted) {
      await ask('CONFIRMATION');
      await send('DELETE', () => rest('DELETE reminders/templates/:uuid', { params: { uuid } }));
      setIsDeleted(true);
    }
    if (await ask('EXISTING').catch(() => false))
      await send('DELETE', () => rest('DELETE users/me/reminders', { query: { elementId } }));
  }

  const work = useDialogWork(dialog, { label: t('BUTTONS.SAVE'), canSubmit: () => !!offset, submit });
  return (
    <>
      {work.header}
      <DialogContent>
        <VoxnikUiList>
          <OfflineNotice />
          <ReminderOffsetControl offset={offset} onChange={setOffset} />
          <VoxnikUiListSection>
            {given ? (
              <VoxnikUiListRow title={t('BUTTONS.DELETE')} {...work.deleteRow(() => remove(given))} />
            ) : (
              <VoxnikUiListRow
                tag="label"
                title={t('REMINDERS.REMINDER_TEMPLATE_MODAL.ADD_REMINDER_FOR_EXISTING')}
                multiline
                right={<VoxnikUiSwitch value={createReminderForExisting} onChange={setForExisting} />}
              />
            )}
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}

/** Adds, changes or deletes the reminder that the user's new tasks get on this date field. It needs a connection. */
export const ReminderTemplateModal = (params: Params) =>
  createDialog({
    title: t(`REMINDERS.REMINDER_TEMPLATE_MODAL.${params.reminderTemplate ? 'CHANGE' : 'ADD'}_DEFAULT_REMINDER`),
    body: ({ dialog }) => <TemplateEditor dialog={dialog} {...params} />,
  });
