import { appByType } from '@/shared/constants/apps';
import { backgroundRoles } from '@/shared/constants/backgrounds';
import type { AllId, ResourceTag } from '@/shared/records/base';
import type { Background } from '@/shared/records/list';
import type { UserChange } from '../core/change';
import type { Context } from '../core/Context';
import { table } from '../core/table';
import { copyFile, type FileRow, files } from '../files/files';

/** Belongs to a person or to a list. Those without an owner are the catalogue, from which everybody may choose. */
interface BackgroundRow extends Omit<Background, 'role' | 'targetId' | 'link'> {
  userId: number | null;
  listId: number | null;
}

export const backgrounds = table<BackgroundRow, 'resourceTags'>('backgrounds');

export const nobodys = { userId: null, listId: null };

/** Those of its tags by which an app shows it to people who have chosen nothing. */
export const defaultTagsOf = ({ resourceTags }: Pick<Background, 'resourceTags'>): ResourceTag[] =>
  resourceTags.filter(({ appType, tag }) => {
    const own = appByType(appType)?.interfaces?.backgrounds;
    return tag === own?.lightDefault || tag === own?.darkDefault;
  });

export const backgroundRecord = ({ userId, listId, ...background }: BackgroundRow): Background => ({
  ...background,
  role: defaultTagsOf(background).length ? backgroundRoles.USERDEFAULT : null,
  targetId: listId ?? userId,
  link: null,
});

export const fromCatalogue = (c: Context, id: AllId | null): BackgroundRow | undefined =>
  id === null ? undefined : backgrounds(c).find(id, nobodys);

/** What an app offers to everybody. */
export const catalogueOf = (c: Context, appType: string): Background[] =>
  backgrounds(c)
    .all(nobodys)
    .filter(({ resourceTags }) => resourceTags.some(tag => tag.appType === appType))
    .map(backgroundRecord);

/** Makes one of the caller's own uploads a background's picture: a file record of its own, which goes with it. */
export function takePicture(
  c: UserChange,
  fileId: AllId,
  place: Pick<FileRow, 'listId' | 'uploaderId'>,
): FileRow['shortId'] {
  const upload = files(c).get(fileId, { uploaderId: c.user.id, listId: null });
  const { shortId } = copyFile(c, upload, { ...place, elementId: null });
  if (c.user.imageLink !== upload.shortId) files(c).delete({ id: upload.id });
  return shortId;
}
