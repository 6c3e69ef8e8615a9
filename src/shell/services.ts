// The phone book. Types may come from any folder; each service's maker lives with its feature.
import type { Voxnik } from '@/sdk/core/facade/createVoxnik';
import type { HrefOptions, RawParams, TransitionOptions } from '@uirouter/core';
import type { User, UserSettings } from '@/shared/records/user';
import type { Confirmations } from '@/ui/menus/Confirmations';
import type { Toasts } from '@/ui/toasts/Toasts';
import type { ReadOnlyObservableValue } from './ObservableValue';
import { service } from './service';

/** The data layer's facade: every read, write and data command goes through it. */
export const VoxnikStore = service<Voxnik>('VoxnikStore');

export const AuthenticationService = service<{
  currentUser$: ReadOnlyObservableValue<User | null>;
  /** The user's settings with the app's defaults; for a guest the defaults alone. */
  getUserSettings(): UserSettings;
  updateUserSettings(changes: Partial<UserSettings>): Promise<unknown>;
}>('AuthenticationService');

export const RouterService = service<{
  /** The name of the current state. */
  stateName(): string;
  params(): RawParams;
  href(name: string, params?: RawParams, options?: HrefOptions): string;
  go(name: string, params?: RawParams, options?: TransitionOptions): Promise<unknown>;
  /** Goes to an address inside the app, such as `href` gives. */
  goToUrl(url: string): void;
}>('RouterService');

declare module '@/shared/eventBus' {
  interface RootEvents {
    /** The router has entered another state. */
    'voxnik-route-changed': [];
  }
}

export const GlobalAddEntryService = service<{ openDialog(): void }>('GlobalAddEntryService');

/** `handleShortcut` opens the search, or focuses its field when it is open. */
export const GlobalSearchService = service<{ handleShortcut(): void }>('GlobalSearchService');

export const VoxnikShortcutsExplanationModal = service<{ openExplanationModal(): void }>(
  'VoxnikShortcutsExplanationModal',
);

/** Provided only inside the phone shell. */
export const VoxnikMobileService = service<{
  openBrowserTab(url: string): void;
  isKeyboardOpen(): boolean;
  canPlayAudio(): boolean;
  preloadAudio(id: string, path: string): Promise<unknown>;
  playAudio(id: string): Promise<unknown>;
}>('VoxnikMobileService');

export const ToastService = service<Toasts>('ToastService');

export const VoxnikConfirmService = service<Confirmations>('VoxnikConfirmService');
