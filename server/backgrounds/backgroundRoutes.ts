/*
 * Serves the backgrounds to choose from, takes uploads, and sets the background of a list. A
 * stored background belongs to a person, to a list, or to nobody, and that decides who may see or
 * change it. Uploads go through addUpload, which settles the owner; changing and deleting go
 * through changeable, which checks the right first.
 */
import { backgroundStyles, backgroundThemes, backgroundTypes } from '@/shared/constants/backgrounds';
import type { AllId } from '@/shared/records/base';
import type { Background, List } from '@/shared/records/list';
import type { UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';
import { allId, integer, nullable, oneOf, optional } from '../core/shapes';
import { files } from '../files/files';
import { freeDiskAfterCommit } from '../files/storage';
import { openRoute, route } from '../http/route';
import { updateList } from '../lists/listChanges';
import { lists } from '../lists/tables';
import { mayInList, requireList } from '../sharing/rights';
import { backgroundRecord, backgrounds, catalogueOf, fromCatalogue, takePicture } from './backgrounds';

/** A list's members may read the file, and it goes with the list. */
function addUpload(c: UserChange, fileId: AllId, list?: List): Background {
  // Just one of the two is set. With both null, the background would count as everybody's when it
  // is read.
  const owner = { userId: list ? null : c.user.id, listId: list?.id ?? null };
  return backgroundRecord(
    backgrounds(c).insert({
      ...owner,
      type: list ? backgroundTypes.LIST_IMAGE : backgroundTypes.USER_IMAGE,
      theme: backgroundThemes.LIGHT,
      style: backgroundStyles.COVER,
      fileId: takePicture(c, fileId, { listId: owner.listId, uploaderId: c.user.id }),
    }),
  );
}

/**
 * Returns the upload if the person may change it. One that belongs to a list needs the right to
 * update that list; somebody else's personal one is "not found", which doesn't reveal that it
 * exists.
 */
function changeable(c: UserChange, id: AllId) {
  if (fromCatalogue(c, id)) throw new Refusal('MISSING_PERMISSIONS');
  const upload = backgrounds(c).get(id);
  if (upload.listId !== null) requireList(c, upload.listId, 'updateList');
  else if (upload.userId !== c.user.id) throw new Refusal('NOT_FOUND');
  return upload;
}

export const backgroundRoutes = [
  openRoute('GET backgrounds', c => catalogueOf(c, c.appType)),
  route('GET backgrounds/users/me', c => [
    ...catalogueOf(c, c.appType),
    ...backgrounds(c).all({ userId: c.user.id }).map(backgroundRecord),
  ]),
  route('GET backgrounds/lists/:listAllId', c => [
    ...catalogueOf(c, c.appType),
    ...backgrounds(c).all({ listId: c.list.id }).map(backgroundRecord),
  ]),

  openRoute('GET backgrounds/:backgroundId', c => {
    const upload = backgrounds(c).get(c.params.backgroundId);
    // Without an owner it is open to all, guests included.
    if (upload.listId === null && upload.userId === null) return backgroundRecord(upload);
    const list = upload.listId === null ? null : lists(c).get(upload.listId);
    // A guest has no id, which never equals an owner's, but can still see the background of a
    // published list.
    if (list ? mayInList(c, c.user?.id, list, 'getList', { orPublished: true }) : upload.userId === c.user?.id)
      return backgroundRecord(upload);
    // "Not found" would make a device whose session has run out give up the person's choice.
    throw new Refusal(c.user ? 'NOT_FOUND' : 'NO_SESSION');
  }),

  route('POST backgrounds/users/:userAllId', c => {
    const { id, shortId, uuid } = c.user;
    // People can upload only for themselves, but may name themselves in any of four ways. The path
    // is text, hence the conversion of the numeric id.
    if (!['me', String(id), shortId, uuid].includes(c.params.userAllId)) throw new Refusal('NOT_FOUND');
    return addUpload(c, c.body({ fileId: allId }).fileId);
  }),
  route('POST backgrounds/lists/:listAllId', c => addUpload(c, c.body({ fileId: allId }).fileId, c.list)),

  route('PUT backgrounds/:backgroundId', c => {
    const { id } = changeable(c, c.params.backgroundId);
    const [style, theme] = [oneOf(Object.values(backgroundStyles)), oneOf(Object.values(backgroundThemes))];
    return backgroundRecord(backgrounds(c).update(id, c.body({ style: optional(style), theme: optional(theme) })));
  }),

  route('DELETE backgrounds/:backgroundId', c => {
    // The ids are taken out first, since the row that holds them is deleted next.
    const { id, listId, fileId } = changeable(c, c.params.backgroundId);
    backgrounds(c).delete({ id });
    if (fileId) files(c).delete({ shortId: fileId });
    freeDiskAfterCommit(c);
    const list = listId === null ? null : lists(c).get(listId);
    // The list may be showing another background by now, and then it keeps it.
    if (list?.backgroundId === id) updateList(c, list, { backgroundId: null });
  }),

  route('PUT lists/:listAllId/background', c => {
    const backgroundId = c.body({ backgroundId: nullable(integer) }).backgroundId ?? null;
    // Apart from the catalogue, only an upload of this very list will do: a personal one would be
    // hidden from the other members. Null skips the check and takes the background away.
    if (backgroundId !== null && !fromCatalogue(c, backgroundId))
      backgrounds(c).get(backgroundId, { listId: c.list.id });
    return updateList(c, c.list, { backgroundId });
  }),
];
