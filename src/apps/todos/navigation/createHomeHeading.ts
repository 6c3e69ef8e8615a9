import { stringifyConnection } from '@/localization/stringifyConnection';
import { t } from '@/localization/t';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';

/** What a phone's home screen is headed with: trouble with the connection, else a running synchronization, else the user. */
export function createHomeHeading(scope: Scope) {
  const voxnik = VoxnikStore();
  const connection$ = new ObservableValue(voxnik.getConnection());
  const isSynchronizing$ = new ObservableValue(false);
  const begin = scope.newestOnly();

  const isNewest = begin();
  voxnik.getSyncStatus().then(({ inProgress }) => isNewest() && isSynchronizing$.setValue(inProgress), console.warn);
  scope.add(
    voxnik.onSyncStatusChanged(({ inProgress }) => {
      begin();
      isSynchronizing$.setValue(inProgress);
    }),
  );
  scope.add(voxnik.onConnectionChanged(connection => connection$.setValue(connection)));

  return {
    /** Read in markup, it follows all three, and the language. */
    getText(): string {
      const connection = connection$.getValue();
      if (!connection.onLine) return stringifyConnection(connection);
      if (isSynchronizing$.getValue()) return t('SYNCHRONIZING');
      return AuthenticationService().currentUser$.getValue()?.fullname ?? '';
    },
  };
}
