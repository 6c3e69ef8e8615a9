import { backgroundStyles, backgroundThemes } from '@/shared/constants/backgrounds';
import type { Background } from '@/shared/records/list';
import { localStore, sessionStore } from '@/shell/device/storage';

/** What the page shows of a background. The script in index.html reads the stored one before anything is painted. */
export interface Look extends Pick<Background, 'colorHex' | 'fileId' | 'style'> {
  themeClass: string;
}

const KEY = 'voxnik-last-look';

export const themeClasses: Record<number, string> = {
  [backgroundThemes.LIGHT]: 'voxnik-light-theme',
  [backgroundThemes.LIGHT_TRANSPARENT]: 'voxnik-light-transparent-theme',
  [backgroundThemes.DARK]: 'voxnik-dark-theme',
  [backgroundThemes.DARK_TRANSPARENT]: 'voxnik-dark-transparent-theme',
  [backgroundThemes.TRON]: 'voxnik-tron-theme',
  [backgroundThemes.MATRIX]: 'voxnik-matrix-theme',
  [backgroundThemes.IRON_MAN]: 'voxnik-iron-man-theme',
};

export const lookOf = ({ theme, colorHex, fileId, style }: Background): Look => ({
  themeClass: themeClasses[theme] ?? themeClasses[backgroundThemes.LIGHT]!,
  colorHex,
  fileId,
  style,
});

export const pictureStyles = (style: number) =>
  style === backgroundStyles.TILE
    ? { backgroundSize: 'auto', backgroundPosition: '', backgroundRepeat: 'repeat' }
    : { backgroundSize: 'cover', backgroundPosition: 'center', backgroundRepeat: '' };

/**
 * A reloaded window gets its own look back, as each window may show another list. A new window starts with the latest
 * look of all windows.
 */
export const lastLook = {
  read(): Look | undefined {
    const look = (sessionStore.getJson(KEY) ?? localStore.getJson(KEY)) as Look | null;
    return look && Object.values(themeClasses).includes(look.themeClass) ? look : undefined;
  },
  write: (look: Look) => [sessionStore, localStore].forEach(store => store.setJson(KEY, look)),
  forget: () => [sessionStore, localStore].forEach(store => store.removeItem(KEY)),
};
