import { PitchTodoAppDialog } from '@/accounts/apps/PitchTodoAppDialog';
import { VoxnikAppSelection } from '@/accounts/apps/VoxnikAppSelection';
import { AppSettingsOfflineDialog } from '@/accounts/offlineStorage/AppSettingsOfflineDialog';
import { appConfig } from '@/shell/appConfig';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import { VoxnikUiListRow as Row } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection as Section } from '@/ui/lists/VoxnikUiListSection';
import { OpenerRow } from './OpenerRow';

declare module '@/shell/appConfig' {
  interface ContextFactories {
    /** By their labels: the flavour's dialogs that none of its screens opens. */
    galleryDialogs?(): Record<string, () => DialogOpener<unknown>>;
  }
}

export const AppSection = () => (
  <Section header="Between the apps">
    <Row title="App switcher" right={<VoxnikAppSelection />} />
    <OpenerRow label="Pitch for the to-do app" open={PitchTodoAppDialog} />
    <OpenerRow label="Offline storage" open={AppSettingsOfflineDialog} />
    {Object.entries(appConfig.getInContext('galleryDialogs') ?? {}).map(([label, open]) => (
      <OpenerRow key={label} label={label} open={open} />
    ))}
  </Section>
);
