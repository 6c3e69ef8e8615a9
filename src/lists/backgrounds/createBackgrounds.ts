import { backgroundTypes } from '@/shared/constants/backgrounds';
import { isError } from '@/shared/constants/errorCodes';
import { eventBus } from '@/shared/eventBus';
import type { Background } from '@/shared/records/list';
import type { BackgroundChoice } from '@/shared/records/user';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ApiRestClient, AuthenticationService, NavigationBarParameterService, VoxnikStore } from '@/shell/services';
import {
  areTransparentThemesSupported,
  getBackgroundSettingsForUser,
  getDeviceType,
  withEffectiveTheme,
  withoutTransparency,
  type BackgroundSettings,
} from './themes';

type NewBackground = { fileId: string };

export type Backgrounds = ReturnType<typeof createBackgrounds>;

/**
 * Decides which background and theme the app shows: the open list's own, else the person's for this kind of device.
 * Only the latest choice counts. When it cannot be loaded, the former background stays.
 */
export function createBackgrounds(scope: Scope, isDarkMode$: ReadOnlyObservableValue<boolean>) {
  const voxnik = VoxnikStore();
  const rest = ApiRestClient();
  const session = AuthenticationService();
  const navigation = NavigationBarParameterService();
  const activeBackground$ = new ObservableValue<Background | null>(null);
  const begin = scope.newestOnly();
  /** Backgrounds of the catalogue rarely change, so they are kept here, and opening another list needs no request. */
  const fromCatalogue = new Map<number, Background>();
  /** Identifies the settings that the active background, or the one being loaded, belongs to. */
  let answeredWish: string | undefined;

  const ownSettings = () => getBackgroundSettingsForUser(session.currentUser$.getValue());

  async function getBackgroundForSettings({ backgroundId, dark }: BackgroundSettings) {
    if (backgroundId === null) return voxnik.getDefaultBackground({ dark: dark ?? isDarkMode$.getValue() });
    const background = fromCatalogue.get(backgroundId) ?? (await voxnik.getBackground({ backgroundId }));
    if (background.targetId === null) fromCatalogue.set(backgroundId, background);
    return background;
  }

  function updateUserBackgroundSettings(changes: BackgroundChoice) {
    const payload = { deviceType: getDeviceType(), ...ownSettings(), ...changes };
    return voxnik.dispatch(voxnik.currentUser().updateBackground(payload));
  }

  function activate(background: Background) {
    const mayBeTransparent = areTransparentThemesSupported() && !(voxnikIsOnMobilePhone && session.isGuest());
    activeBackground$.setValue(mayBeTransparent ? background : withoutTransparency(background));
  }

  async function resolve() {
    const ofList = navigation.getParams().selectedList?.backgroundId ?? null;
    const settings = ofList === null ? ownSettings() : { backgroundId: ofList };
    const wish = JSON.stringify(ofList ?? [settings, isDarkMode$.getValue(), session.isGuest()]);
    if (wish === answeredWish) return;
    answeredWish = wish;
    const isNewest = begin();
    try {
      const background = await getBackgroundForSettings(settings);
      if (!isNewest()) return;
      if (background) activate(ofList === null ? withEffectiveTheme(background, settings) : background);
      else answeredWish = undefined;
    } catch (error) {
      if (!isNewest()) return;
      answeredWish = undefined;
      if (ofList === null && isError(error, 'NOT_FOUND'))
        updateUserBackgroundSettings({ backgroundId: null }).catch(console.warn);
    }
  }

  /** Asking anew also renews the copy that is shown offline. */
  function resolveAnew() {
    answeredWish = undefined;
    void resolve();
  }

  const isActive = ({ id }: Pick<Background, 'id'>) => activeBackground$.getValue()?.id === id;

  return {
    /** Its `theme` is the one that is shown, which may differ from the stored one. Null until the first is known. */
    activeBackground$: activeBackground$.readOnly(),
    isDarkMode$,
    getBackgroundForSettings,
    /** For this kind of device; what is not named stays. */
    updateUserBackgroundSettings,

    init() {
      const triggers = [navigation.params$, session.currentUser$, isDarkMode$];
      scope.add(ObservableValue.stream(triggers, () => void resolve()));
      scope.add(
        eventBus.on('voxnik-backgrounds-changed', () => {
          fromCatalogue.clear();
          resolveAnew();
        }),
      );
    },

    createUserBackground: ({ background }: { background: NewBackground }) =>
      rest('POST backgrounds/users/:userAllId', { params: { userAllId: session.requireUser().id }, body: background }),

    createListBackground: ({ listId, background }: { listId: number; background: NewBackground }) =>
      rest('POST backgrounds/lists/:listAllId', { params: { listAllId: listId }, body: background }),

    async updateBackground({ id, ...body }: Pick<Background, 'id'> & Partial<Pick<Background, 'style' | 'theme'>>) {
      const updated = await rest('PUT backgrounds/:backgroundId', { params: { backgroundId: id }, body });
      if (isActive(updated)) resolveAnew();
      return updated;
    },

    async deleteBackground(background: Background): Promise<void> {
      await rest('DELETE backgrounds/:backgroundId', { params: { backgroundId: background.id } });
      const { selectedList } = navigation.getParams();
      if (background.type === backgroundTypes.LIST_IMAGE && selectedList?.backgroundId === background.id)
        navigation.updateParams({ selectedList: { ...selectedList, backgroundId: null } });
      // The person's own choice may be this background too, even while the background of a list is on show.
      if (ownSettings().backgroundId === background.id) await updateUserBackgroundSettings({ backgroundId: null });
    },

    /** Shows it until something that decides the background changes. */
    previewAdminBackground(background: Background) {
      begin();
      answeredWish = undefined;
      activate(background);
    },
  };
}
