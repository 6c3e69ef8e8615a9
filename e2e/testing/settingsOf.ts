import type { Screen } from './screenOf';

/** The app's settings, as a person reaches them. */
export function settingsOf({ fromUserMenu, press }: Pick<Screen, 'fromUserMenu' | 'press'>) {
  return {
    async open(page: 'General' | 'Theme' | 'Notifications' | 'Smart Lists') {
      await fromUserMenu('Settings');
      await press(page);
    },
  };
}
