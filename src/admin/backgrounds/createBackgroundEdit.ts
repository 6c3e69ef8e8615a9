import { apps } from '@/shared/constants/apps';
import { backgroundStyles, backgroundThemes, backgroundTypes } from '@/shared/constants/backgrounds';
import type { Background } from '@/shared/records/list';
import type { EditedBackground } from '@/shared/requests/internalRequests';
import { isDarkBackground, isTransparentBackground, getThemeFromSettings } from '@/lists/backgrounds/themes';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { BackgroundsService, InternalApiRestClient } from '@/shell/services';

const { ADMIN_COLOR, ADMIN_IMAGE, ADMIN_TEXTURE, ADMIN_THEMES } = backgroundTypes;
const { LIGHT, TRON, MATRIX, IRON_MAN } = backgroundThemes;

export const specialThemes = [
  { value: TRON as number, displayString: 'Tron' },
  { value: MATRIX as number, displayString: 'Neo' },
  { value: IRON_MAN as number, displayString: 'Tony' },
];

/** The apps that show backgrounds, each with its tags. */
export const taggedApps = [apps.base, apps.todos];

/** What a background's tag in an app means; the empty text is for none. */
export function tagInWords({ interfaces }: (typeof taggedApps)[number], tag: string): string {
  const { visible, lightDefault, darkDefault } = interfaces.backgrounds;
  const words: Record<string, string> = {
    [visible]: 'Visible',
    [lightDefault]: 'Light Default',
    [darkDefault]: 'Dark Default',
  };
  return words[tag] ?? `Unknown Tag (${tag})`;
}

/** A stored background, or how a new one begins. */
export type StartOfEdit = EditedBackground & Partial<Pick<Background, 'id'>>;

export const newBackground = (type: number): StartOfEdit => ({
  type,
  ...(type === ADMIN_THEMES ? { theme: TRON, colorHex: '#0C141F' } : { theme: LIGHT, colorHex: '#ffefd5' }),
  fileId: null,
  previewFileShortId: null,
  resourceTags: [],
});

export type BackgroundEdit = ReturnType<typeof createBackgroundEdit>;

export function createBackgroundEdit(scope: Scope, { id, ...before }: StartOfEdit) {
  const type$ = new ObservableValue(before.type);
  const isSpecial = specialThemes.some(({ value }) => value === before.theme);
  const specialTheme$ = new ObservableValue(isSpecial ? before.theme : TRON);
  const isDark$ = new ObservableValue(isDarkBackground(before));
  const isTransparent$ = new ObservableValue(isTransparentBackground(before));
  const colorHex$ = new ObservableValue(before.colorHex ?? '');
  const fileId$ = new ObservableValue(before.fileId);
  const previewFileShortId$ = new ObservableValue(before.previewFileShortId);
  const style$ = new ObservableValue<number>(before.style ?? backgroundStyles.COVER);
  const resourceTags$ = new ObservableValue(before.resourceTags);

  /** Null as long as a picture is missing. */
  const edited$ = scope.ComputedObservableValue(
    [type$, specialTheme$, isDark$, isTransparent$, colorHex$, fileId$, previewFileShortId$, style$, resourceTags$],
    (
      type,
      theme,
      dark,
      transparent,
      colorHex,
      image,
      previewFileShortId,
      style,
      resourceTags,
    ): EditedBackground | null => {
      // The background may have been a picture before. A colour has no control to remove that picture.
      const fileId = type === ADMIN_COLOR ? null : image;
      if (!fileId && (type === ADMIN_IMAGE || type === ADMIN_TEXTURE)) return null;
      return {
        type,
        theme: type === ADMIN_THEMES ? theme : getThemeFromSettings({ dark, transparent }),
        colorHex: colorHex.trim() || null,
        ...(fileId && { style }),
        fileId,
        previewFileShortId,
        resourceTags,
      };
    },
  );

  return {
    isNew: id === undefined,
    type$,
    specialTheme$,
    isDark$,
    isTransparent$,
    colorHex$,
    fileId$,
    previewFileShortId$,
    style$,
    resourceTags$: resourceTags$.readOnly(),
    edited$,

    /** In place of all that the app had; null leaves it without one. */
    setTag(appType: string, tag: string | null) {
      const tags = resourceTags$.getValue();
      if (tags.some(each => each.appType === appType && each.tag === tag)) return;
      const others = tags.filter(each => each.appType !== appType);
      resourceTags$.setValue(tag === null ? others : [...others, { appType, tag }]);
    },

    /** Shows it on this page, until something else decides the background. */
    preview() {
      const edited = edited$.getValue();
      const unsaved = { id: id ?? 0, shortId: '', uuid: '', role: null, targetId: null, description: null, link: null };
      if (edited) BackgroundsService().previewAdminBackground({ style: backgroundStyles.COVER, ...unsaved, ...edited });
    },

    save(body: EditedBackground): Promise<Background> {
      const rest = InternalApiRestClient();
      if (id === undefined) return rest('POST admin/backgrounds', { body });
      return rest('PUT admin/backgrounds/:backgroundId', { params: { backgroundId: id }, body });
    },

    delete: () => InternalApiRestClient()('DELETE admin/backgrounds/:backgroundId', { params: { backgroundId: id! } }),
  };
}
