import { getTranslatedAvailableViewModi } from '@/collection/viewTypes/getTranslatedAvailableViewModi';
import { viewTypeTable } from '@/collection/viewTypes/viewTypeTable';
import { loadCardValues } from '@/controls/fieldTypes';
import { appConfigProvider } from '@/shell/appConfig';
import { voxnikIsOnMobile } from '@/shell/device/device';
import type { Scope } from '@/shell/Scope';
import { AvailableViewModi } from '@/shell/services';
import { viewShortcutScopes } from '@/ui/shortcuts/viewShortcutScopes';
import { GeneralListHeader, ListMarks } from './GeneralListHeader';
import { providePanel } from './panel/providePanel';
import { provideConnecting } from './provideConnecting';
import { provideFieldDialogs } from './provideFieldDialogs';
import { provideGalleryDialogs } from './provideGalleryDialogs';
import { TasksAddonOffer } from './TasksAddonOffer';
import { VoxnikMobileFooter } from './VoxnikMobileFooter';
import { VoxnikNavigationBar } from './VoxnikNavigationBar';

/** Gives the general app its frame. Runs before any service of a user is made; the to-do app fetches none of this. */
export function configureGeneral(_scope: Scope): void {
  appConfigProvider.transformComponent('voxnik-navigation-bar', () => VoxnikNavigationBar);
  appConfigProvider.transformComponent('voxnik-mobile-footer', () => (voxnikIsOnMobile ? VoxnikMobileFooter : null));
  appConfigProvider.transformComponent('voxnik-list-header', () => GeneralListHeader);
  appConfigProvider.transformComponent('voxnik-list-marks', () => ListMarks);
  appConfigProvider.transformComponent('voxnik-tasks-addon-offer', () => TasksAddonOffer);
  AvailableViewModi.provide(() => getTranslatedAvailableViewModi);
  for (const { shortcutScope } of Object.values(viewTypeTable))
    if (shortcutScope) viewShortcutScopes.add(shortcutScope);
  viewShortcutScopes.add('controlsInTableViewScope').add('globalFilterPopupScope');
  loadCardValues.quietly().catch(console.warn);
  provideConnecting();
  provideFieldDialogs();
  provideGalleryDialogs();
  providePanel();
}
