import { VoxnikErrorCodes, type ErrorRecord } from '@/shared/constants/errorCodes';
import { voxnikIsOnMobile } from '@/shell/device/device';
import type { Scope } from '@/shell/Scope';
import { NavigationBarParameterService, VoxnikStore, VoxnikTitleService } from '@/shell/services';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { screens, type Screens } from '../screens';
import type { Arrival } from './State';

export const loadScreen = <Name extends keyof Screens>(name: Name): Promise<Screens[Name]> => screens[name]();

/** The person signs in first, and then comes to this screen. */
export function forbidIfGuest({ user }: Arrival): void {
  if (!user) throw VoxnikErrorCodes.GUEST;
}

/** The connection may be back already; if so, the next try succeeds. */
export function failAsOffline(error: ErrorRecord = VoxnikErrorCodes.NOT_AVAILABLE_OFFLINE): never {
  VoxnikStore().checkConnection().catch(console.warn);
  throw error;
}

type BarParams = Parameters<ReturnType<typeof NavigationBarParameterService>['setParams']>[0];

export function setTitles(pageTitle: string, bar: BarParams): void {
  VoxnikTitleService().setTitle(pageTitle);
  // The first page has no bar.
  if (NavigationBarParameterService.isProvided()) NavigationBarParameterService().setParams(bar);
}

export const setBarTitle = (title: string): void => setTitles('', { title, showHomeButton: voxnikIsOnMobile });

/** A dialog that is the whole screen, and goes with its state. */
export function showAsScreen(scope: Scope, dialog: DialogOpener<unknown>): void {
  dialog.open().catch(reportDialogFailure);
  scope.add(() => void dialog.cancel('stateChange'));
}
