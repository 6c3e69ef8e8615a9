/*
 * Builds the ready-made backgrounds from one table of designs. A row holds an id, a kind, a theme,
 * a name and a colour, and a row with a picture also holds the function that draws it. The table
 * is read twice: once to make the records, whose short id, uuid and picture id are derived from
 * the row's id, and once to map picture ids to drawing functions. Nothing is drawn while the
 * module loads, since the functions are only stored.
 */
import { apps } from '@/shared/constants/apps';
import { backgroundRoles, backgroundStyles, backgroundThemes, backgroundTypes } from '@/shared/constants/backgrounds';
import type { Background } from '@/shared/records/list';
import { landscapes } from './pictures/landscapes';
import { textures, themePictures } from './pictures/patterns';

const { LIGHT, DARK, LIGHT_TRANSPARENT, DARK_TRANSPARENT, TRON, MATRIX, IRON_MAN } = backgroundThemes;
const { ADMIN_COLOR, ADMIN_IMAGE, ADMIN_TEXTURE, ADMIN_THEMES } = backgroundTypes;
const { visible, lightDefault, darkDefault } = apps.todos.resourceTags.backgrounds;

/** The colour shows until the picture has arrived. Ids are stored in settings and lists: never give one out again. */
type Design = [id: number, type: number, theme: number, description: string, colorHex: string, draw?: () => string];

/**
 * The ground colour serves both as the tile's paint and as the row's `colorHex`, so the plain
 * colour shown first matches the tile that replaces it. Drawing is wrapped in a function to put it
 * off until the picture is asked for.
 */
const texture = (
  id: number,
  theme: number,
  name: string,
  draw: typeof textures.dots,
  ground: string,
  ink: string,
): Design => [id, ADMIN_TEXTURE, theme, name, ground, () => draw(ground, ink)];

/**
 * A row without a drawing function gets a null `fileId` and shows its colour alone. The id runs
 * through the whole record: 101 becomes `backdrop101`, a uuid ending in 000000000101 and the
 * picture id `picture-101`. The order of the rows is the order of the catalogue.
 */
const designs: Design[] = [
  [1, ADMIN_COLOR, LIGHT, 'Daylight', '#eaeef3'],
  [2, ADMIN_COLOR, DARK, 'Night', '#131313'],
  [3, ADMIN_COLOR, LIGHT, 'Sand', '#f0e6d6'],
  [4, ADMIN_COLOR, LIGHT, 'Sage', '#d8e6d6'],
  [5, ADMIN_COLOR, LIGHT, 'Sky', '#d3e4f5'],
  [6, ADMIN_COLOR, LIGHT, 'Lavender', '#e1dcf3'],
  [7, ADMIN_COLOR, LIGHT, 'Rose', '#f5dede'],
  [8, ADMIN_COLOR, DARK, 'Slate', '#232a33'],
  [9, ADMIN_COLOR, DARK, 'Pine', '#142a24'],
  [10, ADMIN_COLOR, DARK, 'Navy', '#131f3a'],
  [11, ADMIN_COLOR, DARK, 'Plum', '#291a33'],
  [12, ADMIN_COLOR, DARK, 'Cocoa', '#2b1e1a'],

  [101, ADMIN_IMAGE, LIGHT_TRANSPARENT, 'Alpine morning', '#c3c9e4', landscapes.alpineMorning],
  [102, ADMIN_IMAGE, LIGHT_TRANSPARENT, 'Misty forest', '#c5dbd0', landscapes.mistyForest],
  [103, ADMIN_IMAGE, LIGHT_TRANSPARENT, 'Dunes', '#f1c9a2', landscapes.dunes],
  [104, ADMIN_IMAGE, LIGHT_TRANSPARENT, 'Meadows', '#c9e4f3', landscapes.meadows],
  [105, ADMIN_IMAGE, LIGHT_TRANSPARENT, 'Still lake', '#e6d3ea', landscapes.stillLake],
  [106, ADMIN_IMAGE, LIGHT_TRANSPARENT, 'Peach', '#f3d6dc', landscapes.peach],
  [107, ADMIN_IMAGE, LIGHT_TRANSPARENT, 'Lagoon', '#cfe8ea', landscapes.lagoon],
  [151, ADMIN_IMAGE, DARK_TRANSPARENT, 'Ridges at dusk', '#4c3a78', landscapes.ridgesAtDusk],
  [152, ADMIN_IMAGE, DARK_TRANSPARENT, 'Northern lights', '#0a1c38', landscapes.northernLights],
  [153, ADMIN_IMAGE, DARK_TRANSPARENT, 'Moonlit sea', '#14264d', landscapes.moonlitSea],
  [154, ADMIN_IMAGE, DARK_TRANSPARENT, 'Forest at night', '#0f2f3d', landscapes.nightForest],
  [155, ADMIN_IMAGE, DARK_TRANSPARENT, 'Desert night', '#26214d', landscapes.desertNight],
  [156, ADMIN_IMAGE, DARK_TRANSPARENT, 'Afterglow', '#56507a', landscapes.afterglow],
  [157, ADMIN_IMAGE, DARK_TRANSPARENT, 'Deep water', '#0d2440', landscapes.deepWater],

  texture(201, LIGHT, 'Dotted paper', textures.dots, '#f1eee6', '#cdc6b6'),
  texture(202, LIGHT, 'Squared paper', textures.squares, '#edf1f6', '#d5deea'),
  texture(203, LIGHT, 'Ripples', textures.waves, '#e0eeee', '#c8dfe0'),
  texture(204, LIGHT, 'Linen', textures.linen, '#efe9df', '#dcd2c2'),
  texture(251, DARK, 'Dotted board', textures.dots, '#18191c', '#383b42'),
  texture(252, DARK, 'Blueprint', textures.squares, '#12233d', '#1e3658'),
  texture(253, DARK, 'Dark ripples', textures.waves, '#112224', '#1b3437'),
  texture(254, DARK, 'Dark linen', textures.linen, '#1b1a1c', '#2b2a2e'),

  [301, ADMIN_THEMES, TRON, 'Light grid', '#0c141f', themePictures.lightGrid],
  [302, ADMIN_THEMES, MATRIX, 'Digital rain', '#0d0e0e', themePictures.digitalRain],
  [303, ADMIN_THEMES, IRON_MAN, 'Embers', '#130402', themePictures.embers],
];

/**
 * Being listed here decides two things at once, the record's role and its tag. Id 2 gets the role
 * USERDEFAULT and the dark default tag, while id 3 is absent and so gets a null role and the
 * visible tag.
 */
const defaultTags: Record<number, string> = { 1: lightDefault, 2: darkDefault };

/** With a dash, which no uploaded file's short id has. */
const pictureId = (id: number) => `picture-${id}`;

/** The backgrounds that everybody may choose. */
export const catalogue: Background[] = designs.map(([id, type, theme, description, colorHex, draw]) => ({
  id,
  shortId: `backdrop${id}`,
  uuid: `00000000-0000-4000-8000-${String(id).padStart(12, '0')}`,
  role: id in defaultTags ? backgroundRoles.USERDEFAULT : null,
  type,
  targetId: null,
  fileId: draw ? pictureId(id) : null,
  colorHex,
  theme,
  style: type === ADMIN_TEXTURE ? backgroundStyles.TILE : backgroundStyles.COVER,
  description,
  link: null,
  previewFileShortId: null,
  // Pickers show what is tagged as visible last, which keeps the defaults in front.
  resourceTags: Object.keys(apps).map(appType => ({ appType, tag: defaultTags[id] ?? visible })),
}));

/** The catalogue's pictures as SVG, by the short id of their file. */
export const drawings = new Map(designs.flatMap(([id, , , , , draw]) => (draw ? [[pictureId(id), draw]] : [])));
