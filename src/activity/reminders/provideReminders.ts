import { loader } from '@/shell/loader';
import type { Scope } from '@/shell/Scope';
import { ReminderService, ReminderTemplateService } from '@/shell/services';
import { createReminders } from './createReminders';
import { createReminderTemplates } from './createReminderTemplates';

const loadRinging = loader(() => import('./ringReminders'));

export function provideReminders(scope: Scope): void {
  ReminderService.provide(() => createReminders(scope));
  ReminderTemplateService.provide(() => createReminderTemplates(scope));
}

export async function startRinging(scope: Scope): Promise<void> {
  (await loadRinging()).ringReminders(scope);
}
