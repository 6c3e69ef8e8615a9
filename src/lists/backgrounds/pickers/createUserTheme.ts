import { backgroundTypes } from '@/shared/constants/backgrounds';
import type { Background } from '@/shared/records/list';
import type { BackgroundChoice } from '@/shared/records/user';
import { globals } from '@/shell/globals';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, BackgroundsService } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { getBackgroundSettingsForUser, getTransparentDefault, isDarkBackground } from '../themes';
import { createBackgroundPicker } from './createBackgroundPicker';

const { ADMIN_COLOR, ADMIN_IMAGE, ADMIN_TEXTURE, ADMIN_THEMES, USER_IMAGE } = backgroundTypes;

const comesLast = ({ resourceTags }: Background) =>
  Number(resourceTags.some(({ appType, tag }) => appType === globals.appType && tag === 'visible'));

/** The person's switches for this device, and the part of the catalogue that suits them. Read in markup, it follows. */
export function createUserTheme(scope: Scope) {
  const service = BackgroundsService();
  const picker = createBackgroundPicker(scope, {});
  const settings$ = scope.ComputedObservableValue([AuthenticationService().currentUser$], getBackgroundSettingsForUser);
  const current$ = scope.AsyncComputedObservableValue(
    [settings$, service.isDarkMode$],
    service.getBackgroundForSettings,
    undefined,
  );
  const ofType = (type: number) => picker.backgrounds$.getValue()?.filter(each => each.type === type) ?? [];
  const save = (changes: BackgroundChoice) =>
    void service.updateUserBackgroundSettings(changes).catch(reportDialogFailure);

  function isDark() {
    const current = current$.getValue();
    return settings$.getValue().dark ?? (!!current && isDarkBackground(current));
  }

  return {
    picker,
    isDark,
    isTransparent: () => settings$.getValue().transparent ?? getTransparentDefault(),
    isChosen: ({ id }: Background) => id === (picker.chosenId$.getValue() ?? current$.getValue()?.id),
    themes: () => ofType(ADMIN_THEMES),
    backgrounds: () =>
      [ADMIN_COLOR, ADMIN_IMAGE, ADMIN_TEXTURE]
        .flatMap(ofType)
        .filter(each => isDarkBackground(each) === isDark())
        .sort((a, b) => comesLast(a) - comesLast(b)),

    /** A catalogue background is made for one brightness, so it gives way to the default of the other. */
    setDark(dark: boolean) {
      const type = current$.getValue()?.type;
      if (type !== undefined)
        save(type === USER_IMAGE || type === ADMIN_THEMES ? { dark } : { dark, backgroundId: null });
    },
    setTransparent: (transparent: boolean) => save({ transparent }),
  };
}
