import { users } from '../accounts/users';
import { cataloguePicture } from '../backgrounds/cataloguePicture';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { flag, nullable } from '../core/shapes';
import { entriesOf } from '../entries/HeldEntries';
import type { Exchange } from '../http/identifyCaller';
import { slowOpenRoute } from '../http/route';
import { elements, lists } from '../lists/tables';
import { type Asking, mayInList } from '../sharing/rights';
import { type FileRow, files, THE_SERVICE } from './files';
import { type PictureSize, sendFile, sendResized } from './sendFile';

/** A file of the list itself, such as its background, or one that a live entry shows in a published field. */
function isShownToVisitors(c: Context, file: FileRow, listId: number): boolean {
  if (file.elementId === null) return true;
  if (!elements(c).find(file.elementId, { deprecated_at: null })?.visibleInPublicList) return false;
  return entriesOf(c, listId)
    .referrersOf(file.uuid)
    .some(entry => !entry.deprecated_at);
}

function mayRead(c: Asking, file: FileRow, allId: string): boolean {
  if (file.listId === null) {
    const isProfilePicture = allId === file.shortId && users(c).find(file.uploaderId)?.imageLink === allId;
    return isProfilePicture || file.uploaderId === THE_SERVICE || file.uploaderId === c.user?.id;
  }
  const list = lists(c).get(file.listId);
  if (mayInList(c, c.user?.id, list, 'getListFiles')) return true;
  return mayInList(c, null, list, 'getListFiles', { orPublished: true }) && isShownToVisitors(c, file, list.id);
}

function readableFile(c: Asking & { params: { fileAllId: string }; list?: { id: number } }): FileRow {
  const file = files(c).find(c.params.fileAllId, { deprecated_at: null, ...(c.list && { listId: c.list.id }) });
  if (!file || !mayRead(c, file, c.params.fileAllId)) throw new Refusal(c.user ? 'NOT_FOUND' : 'NO_SESSION');
  return file;
}

function fromCatalogue(c: Context & { http: Exchange; params: { fileAllId: string } }, size?: PictureSize) {
  const picture = cataloguePicture(c.params.fileAllId, size);
  if (picture) c.http.reply.type('image/webp').header('cache-control', 'public, max-age=604800');
  return picture;
}

const edge = nullable({ type: 'number', customCheck: (length: number) => length >= 0 } as const);
const size = { w: edge, h: edge };
const download = { dl: nullable(flag) };
const asText = { type: 'text/plain; charset=utf-8' };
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
