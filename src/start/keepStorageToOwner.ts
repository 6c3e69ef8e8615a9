import { lastCounts } from '@/apps/todos/smartLists/lastCounts';
import { forgetTextDrafts } from '@/controls/text/textDrafts';
import { storedDockedEntries } from '@/entries/docked/storedDockedEntries';
import { keptPictures } from '@/lists/backgrounds/keptPictures';
import { lastLook } from '@/lists/backgrounds/Look';
import { WAITING_FILES_KEY } from '@/platform/phone/waitingFilesKey';
import type { User } from '@/shared/records/user';
import type { Scope } from '@/shell/Scope';
import { VoxnikMobileService, VoxnikStore } from '@/shell/services';
import { localStore, sessionStore } from '@/shell/device/storage';

const OWNER = 'voxnik-storage-owner';

/** Language and docks are the device's, and stay. */
function forgetOnDevice() {
  forgetTextDrafts();
  storedDockedEntries.forget();
  localStore.removeItem(WAITING_FILES_KEY);
  lastCounts.forget();
  lastLook.forget();
  keptPictures.forget();
  if (VoxnikMobileService.isProvided()) void VoxnikMobileService().forgetUser();
  localStore.removeItem(OWNER);
}

const places = [
  { store: localStore, forget: forgetOnDevice },
  { store: sessionStore, forget: () => sessionStore.removeAll() },
];

/**
 * What the page has stored for a person goes when the data layer drops theirs: at a sign-out, or when somebody else
 * signs in. A refused token alone drops no draft. Each tab has a session store of its own, so each names its owner.
 */
export function keepStorageToOwner(scope: Scope, { id }: User): void {
  for (const { store, forget } of places) {
    if ((store.getJson(OWNER) ?? id) !== id) forget();
    store.setJson(OWNER, id);
  }
  scope.add(
    VoxnikStore()
      .currentUser()
      .subscribe(user => user || places.forEach(({ forget }) => forget())),
  );
}
