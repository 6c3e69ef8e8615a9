import { differenceWith, isEqual, pick } from 'es-toolkit';
import { appByType } from '@/shared/constants/apps';
import { backgroundStyles, backgroundThemes, backgroundTypes } from '@/shared/constants/backgrounds';
import type { ResourceTag } from '@/shared/records/base';
import type { Background } from '@/shared/records/list';
import { backgroundRecord, backgrounds, defaultTagsOf, nobodys, takePicture } from '../backgrounds/backgrounds';
import type { UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';
import { allId, isRecord, listOf, nullable, oneOf, text } from '../core/shapes';
import { files, THE_SERVICE } from '../files/files';
import { freeDiskAfterCommit } from '../files/storage';
import { checked } from '../http/readInput';
import { route } from '../http/route';
import { updateList } from '../lists/listChanges';
import { lists } from '../lists/tables';
import { askToSync } from '../live/pushes';

const { ADMIN_COLOR, ADMIN_IMAGE, ADMIN_TEXTURE, ADMIN_THEMES } = backgroundTypes;

const interfaceOf = (appType: unknown) => appByType(String(appType))?.interfaces?.backgrounds;

const shape = {
  type: oneOf([ADMIN_COLOR, ADMIN_IMAGE, ADMIN_TEXTURE, ADMIN_THEMES]),
  theme: oneOf(Object.values(backgroundThemes)),
  colorHex: nullable(text()),
  style: nullable(oneOf(Object.values(backgroundStyles))),
  fileId: nullable(allId),
  previewFileShortId: nullable(allId),
  resourceTags: listOf(given => isRecord(given) && typeof given.tag === 'string' && !!interfaceOf(given.appType)),
};

type Stored = Pick<Background, 'colorHex' | 'description' | 'fileId' | 'previewFileShortId' | 'resourceTags'>;

const nothing: Stored = {
  colorHex: null,
  description: null,
  fileId: null,
  previewFileShortId: null,
  resourceTags: [],
};

/**
 * A default background stays one until another takes its place, so that every app always has a light and a dark one.
 */
function requireKeptDefaults(before: Stored, after: Pick<Stored, 'resourceTags'>) {
  const [lost] = differenceWith(defaultTagsOf(before), after.resourceTags, isEqual);
  if (lost)
    throw new Refusal(
      'BAD_REQUEST',
      `This is the background "${lost.tag}" of the app "${lost.appType}". Choose another one for that first.`,
    );
}

/** Takes the defaults that a background is about to become from those that were it. */
function replaceDefaults(c: UserChange, wanted: ResourceTag[]) {
  for (const { id, resourceTags } of backgrounds(c).all(nobodys)) {
    const changed = resourceTags.map(tag =>
      wanted.some(each => isEqual(each, tag)) ? { ...tag, tag: interfaceOf(tag.appType)!.visible } : tag,
    );
    if (!isEqual(changed, resourceTags)) backgrounds(c).update(id, { resourceTags: changed });
  }
}

/** What pickers call it: a new picture by its file's name, and a new colour by its code. */
function describe(c: UserChange, before: Stored, fileId: string | null, colorHex: string | null): string | null {
  if ((fileId ?? colorHex) === (before.fileId ?? before.colorHex)) return before.description;
  return (
    fileId &&
    files(c)
      .get(fileId)
      .fileName.replace(/\.[^.]+$/, '')
  );
}

/** Also puts right all that hangs on it: other backgrounds' tags, and the pictures' files. */
function readBackground(c: UserChange & { uncheckedBody: unknown }, before: Stored) {
  const { type, theme, colorHex = null, style, ...given } = checked(c.uncheckedBody, shape);
  if (colorHex !== null && !/^#[\da-f]{6}$/i.test(colorHex))
    throw new Refusal('BAD_REQUEST', 'A color is a "#" with six hexadecimal digits, like #0c141f.');
  const resourceTags = (given.resourceTags as ResourceTag[]).map(tag => pick(tag, ['appType', 'tag']));
  requireKeptDefaults(before, { resourceTags });
  replaceDefaults(c, differenceWith(defaultTagsOf({ resourceTags }), before.resourceTags, isEqual));

  /** What is new must be the caller's own upload, or any file could be published by its id. */
  function pictureFrom(key: 'fileId' | 'previewFileShortId'): string | null {
    const [wanted = null, former] = [given[key], before[key]];
    if (wanted === former) return former;
    if (former !== null) deletePicture(c, former);
    return wanted === null ? null : takePicture(c, wanted, { listId: null, uploaderId: THE_SERVICE });
  }
  const fileId = pictureFrom('fileId');
  if (fileId === null && (type === ADMIN_IMAGE || type === ADMIN_TEXTURE))
    throw new Refusal('MISSING_PARAMETERS', 'An image or a texture needs a picture.');
  return {
    type: type as number,
    theme: theme as number,
    style: (style ?? backgroundStyles.COVER) as number,
    colorHex,
    description: describe(c, before, fileId, colorHex),
    fileId,
    previewFileShortId: pictureFrom('previewFileShortId'),
    resourceTags,
  };
}

/** Pictures that are drawn by code have no file, and are passed over. */
function deletePicture(c: UserChange, shortId: string) {
  files(c).delete({ shortId, uploaderId: THE_SERVICE });
  freeDiskAfterCommit(c);
}

/** Everybody's open pages show the change at once. */
function tellEverybody(c: UserChange) {
  askToSync(c, c.db.column<number>('SELECT id FROM users'), { messagetype: 'sync', modelName: 'backgrounds' });
}

export const catalogueRoutes = [
  route('GET admin/backgrounds', c => backgrounds(c).all(nobodys).map(backgroundRecord)),
  route('POST admin/backgrounds', c => {
    tellEverybody(c);
    return backgroundRecord(backgrounds(c).insert(readBackground(c, nothing)));
  }),

  route('PUT admin/backgrounds/:backgroundId', c => {
    const before = backgrounds(c).get(c.params.backgroundId, nobodys);
    tellEverybody(c);
    return backgroundRecord(backgrounds(c).update(before.id, readBackground(c, before)));
  }),

  route('DELETE admin/backgrounds/:backgroundId', c => {
    const before = backgrounds(c).get(c.params.backgroundId, nobodys);
    requireKeptDefaults(before, nothing);
    tellEverybody(c);
    backgrounds(c).delete({ id: before.id });
    for (const picture of [before.fileId, before.previewFileShortId]) if (picture) deletePicture(c, picture);
    // People who have chosen this background for themselves get the default again from their devices.
    for (const list of lists(c).all({ backgroundId: before.id })) updateList(c, list, { backgroundId: null });
  }),
];
