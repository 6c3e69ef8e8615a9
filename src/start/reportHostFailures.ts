import { t } from '@/localization/t';
import type { WorkerError } from '@/sdk/core/protocol/events';
import type { Scope } from '@/shell/Scope';
import { ToastService, VoxnikStore } from '@/shell/services';

function report(error: WorkerError) {
  const look = { type: 'error', showOkayButton: true } as const;
  if (error.type === 'SOCKET_ERROR') ToastService().create({ ...look, title: error.name, message: error.message });
  else if (error.type === 'QUOTA_EXCEEDED')
    ToastService().create({
      ...look,
      uniqueKey: 'voxnik-offline-storage-quota-exceeded',
      message: t('STORE.ERROR_MESSAGES.STORAGE_FULL'),
    });
}

/** A full disk and the socket's failures become toasts. */
export function reportHostFailures(scope: Scope): void {
  scope.add(VoxnikStore().onWorkerError(report));
}
