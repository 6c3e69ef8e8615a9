import type { Scope } from '@/shell/Scope';
import { NotificationService } from '@/shell/services';
import { registerMenuRow } from '@/ui/menus/menuRows';
import { createNotifications } from './createNotifications';
import { NotificationDialog } from './notificationDialogs';

export function provideNotifications(scope: Scope): void {
  NotificationService.provide(() => createNotifications(scope));
  registerMenuRow('notifications', NotificationDialog);
}
