import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { loadLaterTexts } from '@/localization/textTables';
import { mountWithDialogs } from '@/ui/dialogs/testing/mountWithDialogs';
import { DateEditDialog } from './DateEditDialog';

test.each([
  ['Duration', '{Enter}', { duration: '3 day' }],
  ['Duration', '{Control>}{Enter}{/Control}', { duration: '3 day' }],
  ['Remind me', '{Enter}', { reminder: { offset: '3 day' } }],
])('from the number of "%s", %s saves the date once it is valid', async (name, keys, saved) => {
  await loadLaterTexts();
  vi.spyOn(console, 'warn')
    .mockClear()
    .mockImplementation(() => {});
  await mountWithDialogs(<div />);
  const given = { duration: '1 day', reminder: { offset: '1 day' } };
  const closed = DateEditDialog({ title: 'Due', date: '2099-03-12T09:00:00.000Z', ...given }).open();

  const number = page.getByRole('textbox', { name });
  await number.fill('0');
  await userEvent.keyboard(keys);
  expect(console.warn).toHaveBeenCalledOnce();
  await number.fill('3');
  await userEvent.keyboard(keys);
  expect(await closed).toMatchObject({ ...given, ...saved });
});
