import { expect, onTestFinished, test, vi } from 'vitest';
import type { Entry } from '@/shared/records/entry';
import { Scope } from '@/shell/Scope';
import { createReminderEdit } from './createReminderEdit';

test.each([
  ['2026-10-25T00:00:00Z', true],
  ['2026-10-24T23:59:00Z', false],
])('at 2:45, shortly before clocks go back to 2:00, a reminder for %s can be saved: %s', (alarm, canSave) => {
  vi.useFakeTimers({ now: Date.parse('2026-10-25T00:45:00Z'), toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const edit = createReminderEdit(new Scope(), { listEntry: {} as Entry });
  edit.alarm$.setValue(Date.parse(alarm));
  expect(edit.canSave()).toBe(canSave);
});
