import { VoxnikStore } from '@/shell/services';
import { sessionStore } from '@/shell/device/storage';
import type { PhoneShell } from './PhoneShell';

const FAILED_KEY = 'voxnik-failed-phone-update';

/** New versions of the page inside the phone app. The shell downloads them; the next start of the app installs them. */
export function createMobileUpdateService(shell: Partial<PhoneShell>) {
  async function updates(): Promise<PhoneShell['updates']> {
    if (!shell.updates) throw new Error("The live-update component isn't installed.");
    return shell.updates;
  }

  const service = {
    fetchUpdate: async () => (await updates()).fetchUpdate(),
    installUpdate: async () => (await updates()).installUpdate(),
    getVersionInfo: async () => (await updates()).getVersionInfo(),
    isUpdateAvailableForInstallation: async () => (await updates()).isUpdateAvailableForInstallation(),

    /**
     * Installs a waiting version, if there is one. The promise then never settles, because a new page replaces this
     * one.
     */
    async onDeviceReady(): Promise<void> {
      if (!(await service.isUpdateAvailableForInstallation())) return void service.fetchUpdate().catch(console.warn);
      if (sessionStore.getItem(FAILED_KEY)) return;
      await VoxnikStore().closeIndexedDB();
      await service.installUpdate().catch((error: unknown) => {
        console.error(error);
        // The database can only be opened again by a new page. The mark stops that page from trying the update again
        // before the app's next start.
        sessionStore.setItem(FAILED_KEY, 'yes');
        location.reload();
      });
      await new Promise(() => {});
    },

    /** Downloads a new version but does not install it, since the person may be in the middle of something. */
    async updateOnResume(): Promise<void> {
      if (!(await service.isUpdateAvailableForInstallation())) await service.fetchUpdate();
    },
  };
  return service;
}
