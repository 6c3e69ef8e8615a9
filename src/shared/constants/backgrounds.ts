export const backgroundTypes = {
  ADMIN_COLOR: 0,
  ADMIN_IMAGE: 1,
  ADMIN_TEXTURE: 2,
  USER_IMAGE: 3,
  WORKSPACE_IMAGE: 4,
  LIST_IMAGE: 5,
  ADMIN_THEMES: 6,
} as const;

export const backgroundThemes = {
  DARK: 0,
  LIGHT: 1,
  TRON: 2,
  DARK_TRANSPARENT: 3,
  LIGHT_TRANSPARENT: 4,
  MATRIX: 5,
  IRON_MAN: 6,
} as const;

export const backgroundStyles = { COVER: 0, TILE: 1 } as const;

export const backgroundRoles = { USERDEFAULT: 0 } as const;
