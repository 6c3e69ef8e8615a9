import { newestOnly } from '@/shared/newestOnly';
import { keepTrying } from '@/shell/device/keepTrying';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService } from '@/shell/services';
import { localStore } from '@/shell/device/storage';
import { afterStart } from '@/shell/timing/afterStart';
import { completeLanguage } from './textTables';
import { negotiateLanguage, VoxnikLanguageService, VoxnikTranslateStorageKey } from './VoxnikLanguageService';

/** Takes the key `lang` out of the address, without a new history entry. Only one of our languages counts. */
function takeLanguageFromAddress() {
  let tag: string | undefined;
  // Changes the address as a text: the phone app has its query behind the "#", and the other keys must keep their
  // spelling.
  const address = location.href.replace(
    /([?&])lang=([^&#]*)(&?)/,
    (_, before: string, value: string, after: string) => {
      tag = value;
      return after && before;
    },
  );
  if (tag !== undefined) history.replaceState(history.state, '', address);
  return negotiateLanguage(tag)?.key;
}

/** Chooses the first language (by address, stored choice, browser), and from then on follows the user's settings. */
export function startLanguage(scope: Scope) {
  document.documentElement.translate = false;
  // Taken now, because the first route may redirect to an address without it.
  let fromAddress = takeLanguageFromAddress();
  let selecting: Promise<unknown> = Promise.resolve();
  const beginSelection = newestOnly();
  /** Until the files of the language can be had, the page goes on in the language that it has. */
  function select(key: string) {
    const isNewest = beginSelection();
    selecting = keepTrying(async () => isNewest() && VoxnikLanguageService.selectLanguage(key));
  }

  const candidates = [fromAddress, localStore.getItem(VoxnikTranslateStorageKey), ...navigator.languages];
  let wanted = candidates.map(negotiateLanguage).find(Boolean)?.key ?? 'en';
  scope.add(
    VoxnikLanguageService.onChange(({ key }) => {
      wanted = key;
      // Whatever still waits for its files was chosen before.
      beginSelection();
    }),
  );

  let followed: string | undefined;
  scope.add(
    AuthenticationService().currentUser$.stream(() => {
      const { language, startOfTheWeek } = AuthenticationService().getUserSettings();
      const settings = `${language} ${startOfTheWeek}`;
      if (settings !== followed) select(language || wanted);
      followed = settings;
    }),
  );

  // The dialogs of the sign-in page have texts beyond its own.
  afterStart(scope, completeLanguage);

  return {
    /** Settles when the language chosen so far is in use, or could not be loaded. Routes wait for it. */
    translateReady: () => selecting,

    /** A language in the address is selected for a guest, and saved for a user. */
    afterRouteChange(): void {
      const language = takeLanguageFromAddress() ?? fromAddress;
      fromAddress = undefined;
      if (!language) return;
      const session = AuthenticationService();
      if (session.currentUser$.getValue()) session.updateUserSettings({ language }).catch(console.error);
      else select(language);
    },
  };
}
