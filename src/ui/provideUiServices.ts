/*
 * Binds the shell's toast and confirmation services to the UI classes that implement them.
 */
import { ToastService, VoxnikConfirmService } from '@/shell/services';
import { Confirmations } from './menus/Confirmations';
import { Toasts } from './toasts/Toasts';

export function provideUiServices(): void {
  ToastService.provide(() => new Toasts());
  VoxnikConfirmService.provide(() => new Confirmations());
}
