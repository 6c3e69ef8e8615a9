import { appConfig } from '@/shell/appConfig';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import { openOneAtATime } from '@/ui/dialogs/openOneAtATime';

export interface AppSettings {
  initialTab?: 'general';
}

declare module '@/shell/appConfig' {
  interface ContextFactories {
    /** Gives the dialog's factory. */
    AppSettingsDialog?(): (settings: AppSettings) => DialogOpener<unknown>;
  }
}

/** The flavour's own settings, if it has any. */
export function createAppSettingsDialogs() {
  const AppSettingsDialog = appConfig.getInContext('AppSettingsDialog');
  const open = openOneAtATime();
  return {
    hasDialog: () => !!AppSettingsDialog,
    openDialog: (settings: AppSettings = {}) =>
      AppSettingsDialog
        ? open(AppSettingsDialog(settings))
        : console.warn("This app doesn't implement a settings dialog."),
  };
}

export type AppSettingsDialogs = ReturnType<typeof createAppSettingsDialogs>;
