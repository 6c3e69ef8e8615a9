/*
 * Starts the phone features that need a signed-in person: widget, shortcuts, shares, pushes, the
 * status bar's theme and waiting pictures. They run as separate blocks once the phone is ready, so
 * one that fails leaves the others running.
 */
import { openNotification } from '@/activity/notifications/openNotification';
import { sendWaitingFiles } from '@/collection/quickAdd/phoneFiles';
import type { Notification } from '@/shared/records/activity';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import {
  AuthenticationService,
  BackgroundsService,
  VoxnikMobilePushNotificationService,
  VoxnikMobileStatusBarService,
  VoxnikStore,
} from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { runBlocks } from '../../runBlocks';
import { phoneIsReady } from './phoneIsReady';
import { provideShortcuts } from './provideShortcuts';
import { receiveShares } from './receiveShares';
import { startWidget } from './startWidget';
import { whenUserHasArrived } from './whenUserHasArrived';

/**
 * While there is no active background, the status bar keeps the theme it has.
 */
const followTheme = (scope: Scope) =>
  scope.add(
    BackgroundsService().activeBackground$.stream(
      background => background && VoxnikMobileStatusBarService().showTheme(background.theme),
    ),
  );

/** For a tapped notification, which may have started the app. */
const openWhenReady = (notification: Notification) =>
  void whenUserHasArrived()
    .then(() => openNotification(notification))
    .catch(reportDialogFailure);

const startPushes = (scope: Scope) =>
  scope.add(
    ObservableValue.when(AuthenticationService().currentUser$, () =>
      VoxnikMobilePushNotificationService().start(scope, openWhenReady),
    ),
  );

/** Pictures for tasks that were made without a connection. */
function sendPicturesWhenOnline(scope: Scope) {
  // Called when the connection returns and also through the current user, since files may still
  // wait from an earlier run. A failure is reported and doesn't end the listening.
  const send = () => void sendWaitingFiles().catch(reportDialogFailure);
  scope.add(VoxnikStore().onConnectionChanged(({ onLine }) => onLine && send()));
  scope.add(ObservableValue.when(AuthenticationService().currentUser$, send));
}

/** What the phone app adds to the screens behind the sign-in. Its services are there by now. */
export async function startPhoneFeatures(scope: Scope): Promise<void> {
  // The blocks use the shell's components, which may not be touched before this settles.
  await phoneIsReady();
  // Every block is handed the scope, but `receiveShares` and `provideShortcuts` take none: their
  // listeners are not tied to it.
  runBlocks([startWidget, provideShortcuts, receiveShares, startPushes, followTheme, sendPicturesWhenOnline], scope);
}
