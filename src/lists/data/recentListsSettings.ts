import { AuthenticationService } from '@/shell/services';

export interface RecentListsSettings {
  navigationBarListsMenu?: boolean;
  homeScreen?: boolean;
}

const stored = () => AuthenticationService().getUserSettings().recentListsSettings as RecentListsSettings | null;

/** Called in markup, both follow the user's settings. */
export const areRecentListsVisibleOnHomeScreen = (): boolean => stored()?.homeScreen === true;
export const areRecentListsVisibleInNavigationBarListsMenu = (): boolean => stored()?.navigationBarListsMenu === true;
