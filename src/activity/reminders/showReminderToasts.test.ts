import { expect, onTestFinished, test, vi } from 'vitest';
import { loadLaterTexts } from '@/localization/textTables';
import { signInWith } from '@/localization/testing/signInWith';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { HOUR, MINUTE } from '@/shared/dates/zonedTime';
import { entryIdOf } from '@/shared/entries/entryIdOf';
import { newUuid } from '@/shared/uuid';
import { Scope } from '@/shell/Scope';
import { ReminderService, ToastService, VoxnikStore } from '@/shell/services';
import { Toasts } from '@/ui/toasts/Toasts';
import { createReminders } from './createReminders';
import { followDueReminders } from './followDueReminders';
import { showReminderToasts } from './showReminderToasts';

test('five due reminders have toasts and the rest are counted, without a connection and only for open tasks', async () => {
  const { voxnik, inbox, goOffline, goOnline, ada } = await openAccount();
  const scope = new Scope();
  onTestFinished(() => (scope.destroy(), void vi.useRealTimers()));
  await loadLaterTexts();
  const updateSettings = signInWith({ notificationSettings: { reminders: { toast: true } } });
  VoxnikStore.provide(() => voxnik);
  ReminderService.provide(() => createReminders(scope));
  ToastService.provide(() => new Toasts());

  await goOffline();
  const start = Date.now();
  async function remindOf(title: string, minutes: number, values = {}) {
    const entry = await inbox.add(title, values);
    const alarmDate = new Date(start + minutes * MINUTE).toISOString();
    const reminder = { listId: entry.listId, entryId: entryIdOf(entry), alarmDate };
    await voxnik.dispatch(voxnik.reminder({ uuid: newUuid() }).create(reminder));
    return entry;
  }
  const a = await remindOf('A', 50);
  for (const [index, title] of [...'BCDEFG'].entries()) await remindOf(title, 40 - index);
  await remindOf('Done', 55, inbox.ticked);
  await voxnik.dispatch(voxnik.entry(await remindOf('Archived', 55)).deprecate());
  await remindOf('Later', 90);

  vi.setSystemTime(start + HOUR);
  await ReminderService().loadReminders();
  showReminderToasts(scope, { due$: followDueReminders(scope), openTask() {} });
  const toasts = () =>
    ToastService()
      .getAll()
      .map(toast => toast.content$.getValue());
  const shows = (...texts: string[]) =>
    expect.poll(() => toasts().map(({ title, message }) => (title === 'Reminder' ? message : title))).toEqual(texts);
  const click = new Event('click') as MouseEvent;

  await shows('There are 2 more reminders', ...'ABCDE');
  expect(toasts()[1]).toMatchObject({ message: '10 minutes ago', type: 'error' });
  await voxnik.dispatch(voxnik.entry(a).update(inbox.ticked, { from: a }));
  await shows('There are 2 more reminders', ...'BCDE');
  toasts()[0]!.onReloadButtonClicked!(click, undefined!);
  await shows('There is one more reminder.', ...'BCDEF');

  await updateSettings({ notificationSettings: { reminders: { toast: false } } });
  await shows();
  await updateSettings({ notificationSettings: { reminders: { toast: true } } });
  toasts()[0]!.onOkayButtonClicked!(click, undefined!);
  await shows();
  await goOnline();
  const saved = (await ada.call('GET users/me/reminders')) as { checked_at: string | null }[];
  expect(saved.filter(each => each.checked_at)).toHaveLength(6);
});
