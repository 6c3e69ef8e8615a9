import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { loadLaterTexts } from '@/localization/textTables';
import type { Element } from '@/shared/records/element';
import { ApiRestClient, ReminderTemplateService, ToastService, VoxnikStore } from '@/shell/services';
import { mountWithDialogs } from '@/ui/dialogs/testing/mountWithDialogs';
import { ReminderTemplateModal } from './ReminderTemplateModal';

test('a default reminder that could not be saved says so, and is sent again as it was filled in', async () => {
  await loadLaterTexts();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const rest = vi.fn().mockRejectedValueOnce(new Error('broken')).mockResolvedValue({});
  ApiRestClient.provide(() => rest as never);
  VoxnikStore.provide(() => ({ isOnline: () => true, onConnectionChanged: () => () => {} }) as never);
  ReminderTemplateService.provide(() => ({ loadReminderTemplates: async () => {} }) as never);
  await mountWithDialogs(<div />);

  const closed = ReminderTemplateModal({ listElement: { id: 7, listId: 3 } as Element }).open();
  await page.getByRole('textbox', { name: 'Remind me' }).fill('2');
  await page.getByText('Add this reminder for existing items.').click();
  await page.getByRole('button', { name: 'Save', exact: true }).click();
  await expect
    .poll(() => ToastService().getAll()[0]?.content$.getValue().message)
    .toBe('Could not save the default reminder. Please try again.');
  await page.getByRole('button', { name: 'Save', exact: true }).click();
  await closed;
  expect(rest.mock.lastCall).toMatchObject([
    'POST users/me/reminders/templates',
    { body: { reminderTemplate: { listId: 3, elementId: 7, offset: '2 day' }, createReminderForExisting: true } },
  ]);
});
