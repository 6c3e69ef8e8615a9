/*
 * Answers requests for stored files as they are, as resized pictures or as plain text. Each route
 * passes the address to readableFile, which finds the record and checks the caller's right before
 * sendFile or sendResized gets it. Where an address names a list, readableFile ignores it: the
 * file's own place decides, or that of a copy with the same storageKey. The plain and convert
 * routes without a list try the picture catalogue first, which asks for no right.
 */
import { users } from '../accounts/users';
import { cataloguePicture } from '../backgrounds/cataloguePicture';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { flag, nullable } from '../core/shapes';
import { entriesOf, isReadable } from '../entries/HeldEntries';
import type { Exchange } from '../http/identifyCaller';
import { slowOpenRoute } from '../http/route';
import { elements, lists } from '../lists/tables';
import { type Asking, listsOf, mayInList } from '../sharing/rights';
import { type FileRow, files, formerFiles, THE_SERVICE } from './files';
import { type PictureSize, sendFile, sendResized } from './sendFile';

/** What a published list shows is known only from its entries, which may have to be read into memory. */
const mostPublishedCopies = 5;

/** A file of the list itself, such as its background, or one that a live entry shows in a published field. */
function isShownToVisitors(c: Context, file: FileRow, listId: number): boolean {
  if (file.elementId === null) return true;
  if (!elements(c).find(file.elementId, { deprecated_at: null })?.visibleInPublicList) return false;
  return (
    isReadable(c, listId) &&
    entriesOf(c, listId)
      .referrersOf(file.uuid)
      .some(entry => !entry.deprecated_at)
  );
}

/**
 * Judges a record by its place. A profile picture is open to everybody only at its shortId and
 * while its uploader's imageLink names it; readableCopy passes no address, so this exception never
 * opens a copy.
 */
function mayRead(c: Asking, file: FileRow, allId?: string): boolean {
  if (file.listId === null) {
    const isProfilePicture = allId === file.shortId && users(c).find(file.uploaderId)?.imageLink === allId;
    return isProfilePicture || file.uploaderId === THE_SERVICE || file.uploaderId === c.user?.id;
  }
  const list = lists(c).get(file.listId);
  if (mayInList(c, c.user?.id, list, 'getListFiles')) return true;
  // Asked for nobody, so that a signed-in stranger sees no more than a visitor does.
  return mayInList(c, null, list, 'getListFiles', { orPublished: true }) && isShownToVisitors(c, file, list.id);
}

/**
 * Texts name a picture by its first address, also where they were copied together with it. So whoever may read a copy
 * gets the bytes there too.
 */
function readableCopy(c: Asking, storageKey: string): FileRow | undefined {
  const listId = c.user ? listsOf(c, c.user.id).map(({ id }) => id) : [];
  // For a visitor both are THE_SERVICE, so no person's own files are looked up.
  const uploaderId = [THE_SERVICE, c.user?.id ?? THE_SERVICE];
  const own = [{ listId }, { listId: null, uploaderId }].flatMap(
    place => files(c).first({ storageKey, ...place }) ?? [],
  );
  const published = files(c).select(
    `JOIN lists ON lists.id = files.listId AND lists.isPublic AND lists.deprecated_at IS NULL
     WHERE files.storageKey = ? LIMIT ?`,
    [storageKey, mostPublishedCopies],
  );
  // Own copies come first, because judging a published one may load its list's entries.
  return [...own, ...published].find(copy => mayRead(c, copy));
}

/**
 * An unreadable file and a deleted one both lead on to their copies by storageKey; a link has
 * none. A signed-in caller gets NOT_FOUND whether the file is absent or forbidden, so the answer
 * does not tell which.
 */
function readableFile(c: Asking & { params: { fileAllId: string } }): FileRow {
  const { fileAllId } = c.params;
  const file = files(c).find(fileAllId, { deprecated_at: null });
  if (file && mayRead(c, file, fileAllId)) return file;
  const { storageKey } = file ?? formerFiles(c).find(fileAllId) ?? { storageKey: null };
  const copy = storageKey && readableCopy(c, storageKey);
  if (!copy) throw new Refusal(c.user ? 'NOT_FOUND' : 'NO_SESSION');
  return copy;
}

/**
 * Without a picture no header is set, and the routes go on to the stored files. 604800 seconds are
 * seven days.
 */
function fromCatalogue(c: Context & { http: Exchange; params: { fileAllId: string } }, size?: PictureSize) {
  const picture = cataloguePicture(c.params.fileAllId, size);
  if (picture) c.http.reply.type('image/webp').header('cache-control', 'public, max-age=604800');
  return picture;
}

/**
 * Zero passes and so does a missing edge; a negative one is refused.
 */
const edge = nullable({ type: 'number', customCheck: (length: number) => length >= 0 } as const);
const size = { w: edge, h: edge };
const download = { dl: nullable(flag) };
const asText = { type: 'text/plain; charset=utf-8' };
/**
 * An image tag in a page cannot send an Authorization header, so the cookie has to do.
 */
const byAddress = { acceptsCookie: true };

export const downloadRoutes = [
  slowOpenRoute(
    'GET files/:fileAllId',
    async c => fromCatalogue(c) ?? sendFile(c, readableFile(c), { isDownload: !!c.query(download).dl }),
    byAddress,
  ),
  slowOpenRoute(
    'GET files/:fileAllId/convert',
    async c => fromCatalogue(c, c.query(size)) ?? sendResized(c, readableFile(c), c.query(size)),
    byAddress,
  ),
  slowOpenRoute('GET files/:fileAllId/blob', async c => sendFile(c, readableFile(c), asText), byAddress),

  slowOpenRoute(
    'GET lists/:listAllId/files/:fileAllId',
    async c => sendFile(c, readableFile(c), { isDownload: !!c.query(download).dl }),
    byAddress,
  ),
  slowOpenRoute(
    'GET lists/:listAllId/files/:fileAllId/convert',
    async c => sendResized(c, readableFile(c), c.query(size)),
    byAddress,
  ),
  slowOpenRoute(
    'GET lists/:listAllId/files/:fileAllId/blob',
    async c => sendFile(c, readableFile(c), asText),
    byAddress,
  ),
];
