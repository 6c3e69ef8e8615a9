import type { Scope } from '@/shell/Scope';
import { ReminderService } from '@/shell/services';
import { createReminders } from './createReminders';

export const provideReminders = (scope: Scope) => ReminderService.provide(() => createReminders(scope));
