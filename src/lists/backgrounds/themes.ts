import { backgroundThemes, backgroundTypes } from '@/shared/constants/backgrounds';
import type { Background } from '@/shared/records/list';
import type { BackgroundChoice, DeviceType, User } from '@/shared/records/user';
import { browser, voxnikIsOnMobile, voxnikIsOnTablet } from '@/shell/device/device';

const { LIGHT, DARK, LIGHT_TRANSPARENT, DARK_TRANSPARENT } = backgroundThemes;

export interface ThemeFlags {
  dark?: boolean;
  transparent?: boolean;
}

export type BackgroundSettings = BackgroundChoice & { backgroundId: number | null };

type Themed = Pick<Background, 'theme'>;

export const isDarkBackground = ({ theme }: Themed) => theme === DARK || theme === DARK_TRANSPARENT;

export const isTransparentBackground = ({ theme }: Themed) => theme === LIGHT_TRANSPARENT || theme === DARK_TRANSPARENT;

export function getThemeFromSettings({ dark, transparent }: ThemeFlags): number {
  if (dark) return transparent ? DARK_TRANSPARENT : DARK;
  return transparent ? LIGHT_TRANSPARENT : LIGHT;
}

export const getTransparentDefault = () => browser.isIos;

export const areTransparentThemesSupported = () =>
  ['backdrop-filter', '-webkit-backdrop-filter'].some(property => globalThis.CSS?.supports(property, 'blur(1px)'));

export const getDeviceType = (): DeviceType => (voxnikIsOnTablet ? 'tablet' : voxnikIsOnMobile ? 'mobile' : 'desktop');

/** Each kind of device has settings of its own. */
export function getBackgroundSettingsForUser(user: User | null): BackgroundSettings {
  const own = user?.settings?.[`${getDeviceType()}Background`];
  return { ...own, backgroundId: (own ?? user)?.backgroundId ?? null };
}

/** The person's switches win over the background's own theme, unless that theme is what they have chosen. */
export function withEffectiveTheme(background: Background, { dark, transparent }: ThemeFlags): Background {
  if (background.type === backgroundTypes.ADMIN_THEMES) return background;
  const flags = { dark: dark ?? isDarkBackground(background), transparent: transparent ?? getTransparentDefault() };
  return { ...background, theme: getThemeFromSettings(flags) };
}

export const withoutTransparency = (background: Background): Background =>
  isTransparentBackground(background)
    ? { ...background, theme: getThemeFromSettings({ dark: isDarkBackground(background) }) }
    : background;
