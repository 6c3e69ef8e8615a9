import { backgroundStyles, backgroundThemes, backgroundTypes } from '@/shared/constants/backgrounds';
import type { AllId, Identified } from '@/shared/records/base';
import type { Background, List } from '@/shared/records/list';
import type { UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';
import { allId, integer, nullable, oneOf, optional } from '../core/shapes';
import { table } from '../core/table';
import { copyFile, files } from '../files/files';
import { freeDiskAfterCommit } from '../files/storage';
import { openRoute, route } from '../http/route';
import { updateList } from '../lists/listChanges';
import { lists } from '../lists/tables';
import { mayInList, requireList } from '../sharing/rights';
import { catalogue } from './catalogue';

/** Belongs to a person or to a list. */
interface Upload extends Identified, Pick<Background, 'theme' | 'style'> {
  userId: number | null;
  listId: number | null;
  fileId: string;
}

const uploads = table<Upload>('backgrounds');

const asBackground = ({ userId, listId, ...upload }: Upload): Background => ({
  ...upload,
  type: listId === null ? backgroundTypes.USER_IMAGE : backgroundTypes.LIST_IMAGE,
  targetId: listId ?? userId,
  role: null,
  colorHex: null,
  description: null,
  link: null,
  previewFileShortId: null,
  resourceTags: [],
});

export const fromCatalogue = (id: AllId | null) =>
  catalogue.find(each => [String(each.id), each.shortId, each.uuid].includes(String(id)));

/** It gets a file record of its own, which the list's members may read and which goes with it. */
function addUpload(c: UserChange, fileId: AllId, list?: List): Background {
  const picture = files(c).get(fileId, { uploaderId: c.user.id, listId: null });
  const { shortId, listId } = copyFile(c, picture, { listId: list?.id ?? null, elementId: null });
  if (c.user.imageLink !== picture.shortId) files(c).delete({ id: picture.id });
  const look = { theme: backgroundThemes.LIGHT, style: backgroundStyles.COVER };
  return asBackground(uploads(c).insert({ ...look, listId, userId: list ? null : c.user.id, fileId: shortId }));
}

function changeable(c: UserChange, id: AllId): Upload {
  if (fromCatalogue(id)) throw new Refusal('MISSING_PERMISSIONS');
  const upload = uploads(c).get(id);
  if (upload.listId !== null) requireList(c, upload.listId, 'updateList');
  else if (upload.userId !== c.user.id) throw new Refusal('NOT_FOUND');
  return upload;
}

export const backgroundRoutes = [
  openRoute('GET backgrounds', () => catalogue),
  route('GET backgrounds/users/me', c => [...catalogue, ...uploads(c).all({ userId: c.user.id }).map(asBackground)]),
  route('GET backgrounds/lists/:listAllId', c => [
    ...catalogue,
    ...uploads(c).all({ listId: c.list.id }).map(asBackground),
  ]),

  openRoute('GET backgrounds/:backgroundId', c => {
    const common = fromCatalogue(c.params.backgroundId);
    if (common) return common;
    const upload = uploads(c).get(c.params.backgroundId);
    const list = upload.listId === null ? null : lists(c).get(upload.listId);
    if (list ? mayInList(c, c.user?.id, list, 'getList', { orPublished: true }) : upload.userId === c.user?.id)
      return asBackground(upload);
    // "Not found" would make a device whose session has run out give up the person's choice.
    throw new Refusal(c.user ? 'NOT_FOUND' : 'NO_SESSION');
  }),

  route('POST backgrounds/users/:userAllId', c => {
    const { id, shortId, uuid } = c.user;
    if (!['me', String(id), shortId, uuid].includes(c.params.userAllId)) throw new Refusal('NOT_FOUND');
    return addUpload(c, c.body({ fileId: allId }).fileId);
  }),
  route('POST backgrounds/lists/:listAllId', c => addUpload(c, c.body({ fileId: allId }).fileId, c.list)),

  route('PUT backgrounds/:backgroundId', c => {
    const { id } = changeable(c, c.params.backgroundId);
    const [style, theme] = [oneOf(Object.values(backgroundStyles)), oneOf(Object.values(backgroundThemes))];
    return asBackground(uploads(c).update(id, c.body({ style: optional(style), theme: optional(theme) })));
  }),

  route('DELETE backgrounds/:backgroundId', c => {
    const { id, listId, fileId } = changeable(c, c.params.backgroundId);
    uploads(c).delete({ id });
    files(c).delete({ shortId: fileId });
    freeDiskAfterCommit(c);
    const list = listId === null ? null : lists(c).get(listId);
    if (list?.backgroundId === id) updateList(c, list, { backgroundId: null });
  }),

  route('PUT lists/:listAllId/background', c => {
    const backgroundId = c.body({ backgroundId: nullable(integer) }).backgroundId ?? null;
    if (backgroundId !== null && !fromCatalogue(backgroundId)) uploads(c).get(backgroundId, { listId: c.list.id });
    return updateList(c, c.list, { backgroundId });
  }),
];
