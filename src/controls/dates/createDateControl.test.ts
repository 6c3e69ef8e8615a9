import { expect, onTestFinished, test } from 'vitest';
import { createReminders } from '@/activity/reminders/createReminders';
import { signInWith } from '@/localization/testing/signInWith';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { ReminderService, VoxnikStore } from '@/shell/services';
import { createDateControl, type DateOfEntry } from './createDateControl';
import { clearedDate } from './createDateEdit';

test('the reminder on a date changes only with the row that offers it', async () => {
  const { voxnik, inbox, ada, context } = await openAccount();
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  signInWith({});
  VoxnikStore.provide(() => voxnik);
  ReminderService.provide(() => createReminders(scope));

  const listEntry$ = new ObservableValue(await inbox.add('Flights'));
  await context.flush();
  listEntry$.setValue((await voxnik.entry(listEntry$.getValue()).load())!);
  const controlWith = (dialogParams: DateOfEntry['dialogParams']) =>
    createDateControl(scope, { current: { listEntry$, listElement: inbox.field('dueDate'), dialogParams } });
  const control = controlWith({});
  const on = (day: number, offset?: string) => ({
    ...clearedDate,
    date: `2040-05-${day}T10:00:00.000Z`,
    hasTime: true,
    reminder: offset ? { offset } : null,
  });
  async function savedReminders() {
    await context.flush();
    await ReminderService().loadReminders();
    return ada.call('GET users/me/reminders');
  }

  await control.save(on(20, '1 day'));
  expect(await savedReminders()).toMatchObject([{ offset: '1 day', alarmDate: '2040-05-19T10:00:00.000Z' }]);
  await control.save(on(20, '-2 hour'));
  await controlWith({ showReminder: false }).save(on(22));
  expect(await savedReminders()).toMatchObject([{ offset: '-2 hour', alarmDate: '2040-05-22T12:00:00.000Z' }]);
  await control.save(clearedDate);
  expect(await savedReminders()).toHaveLength(1);
  await control.save(on(22));
  expect(await savedReminders()).toEqual([]);
});
