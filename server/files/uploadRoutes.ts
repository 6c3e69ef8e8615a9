/*
 * Takes in files in three ways: pictures that have only an uploader, files for a Files field of a
 * list, and links, which are records without bytes of their own. Uploads go through
 * receiveUploads, whose callback inserts all their records in one change, while links come as
 * JSON. Where a list or user is deleted, the disk is freed after the commit.
 */
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { thirdPartyFileProviders } from '@/shared/constants/resources';
import type { List } from '@/shared/records/list';
import { userDeleting } from '../accounts/users';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { count, isRecord, listOf, nullable, oneOf, text } from '../core/shapes';
import { refuseTooManyFiles } from '../entries/admitValues';
import { checked } from '../http/readInput';
import { route, slowRoute } from '../http/route';
import { listDeleting } from '../lists/listChanges';
import { elements } from '../lists/tables';
import { fileRecord, files } from './files';
import { cleanFileName, receiveUploads } from './receiveUploads';
import { cleanUpAfterCrash, freeDiskAfterCommit } from './storage';

/** The Files field that the request's path names. */
export const filesField = (c: Context & { list: List; params: { elementAllId: string } }) =>
  elements(c).get(c.params.elementAllId, {
    listId: c.list.id,
    elementcategory: elementCategoryIds.Files,
    deprecated_at: null,
  });

/**
 * The length is tested first, so no endless text is parsed. URL.canParse alone would also accept
 * other schemes, such as mailto.
 */
const isWebAddress = (address: string) =>
  address.length <= 8000 && /^https?:\/\//i.test(address) && URL.canParse(address);

const linkShape = {
  fileUrl: { type: 'string', customCheck: isWebAddress },
  fileName: nullable(text(8000)),
  size: nullable(count),
  provider: nullable(oneOf(Object.values(thirdPartyFileProviders))),
  mimetype: nullable(text(255)),
} as const;

export const uploadRoutes = [
  slowRoute(
    'POST files',
    call =>
      receiveUploads(call, received =>
        call.change(c => {
          // A single file that is no picture refuses the whole request, before any record is
          // inserted.
          if (received.some(file => !file.isImage)) throw new Refusal('FILETYPE_NOT_SUPPORTED');
          return received.map(file => fileRecord(files(c).insert({ ...file, uploaderId: c.user.id })));
        }),
      ),
    { isUpload: true },
  ),

  slowRoute(
    'POST lists/:listAllId/elements/:elementAllId/files',
    async call => {
      // Looked up before receiveUploads begins, so a request without a matching Files field ends
      // before its files are taken in.
      const place = { listId: call.list.id, elementId: filesField(call).id, uploaderId: call.user.id };
      return receiveUploads(call, received =>
        call.change(c => received.map(file => fileRecord(files(c).insert({ ...file, ...place })))),
      );
    },
    { isUpload: true },
  ),

  route('POST lists/:listAllId/elements/:elementAllId/fileLinks', c => {
    const place = { listId: c.list.id, elementId: filesField(c).id, uploaderId: c.user.id };
    const links = c.body({ files: listOf(isRecord) }).files;
    refuseTooManyFiles(links.length);
    return links.map(given => {
      const { fileUrl, fileName, size, provider, mimetype } = checked(given, linkShape);
      const link = { fileUrl, mimetype, size: size ?? 0, provider: provider ?? thirdPartyFileProviders.LINK };
      // A name that is missing, empty or itself a web address skips cleanFileName and is only cut:
      // without a name, an address of 300 characters gives its first 255.
      const name = !fileName || isWebAddress(fileName) ? (fileName || fileUrl).slice(0, 255) : cleanFileName(fileName);
      // No storageKey is set here, and prepare answers a record without one with NOT_FOUND.
      return fileRecord(files(c).insert({ ...link, ...place, fileName: name }));
    });
  }),

  listDeleting.on(freeDiskAfterCommit),
  userDeleting.on((c, user) => {
    // Only files outside of any list go with the user. Those in lists are left alone here, whoever
    // uploaded them.
    files(c).delete({ uploaderId: user.id, listId: null });
    freeDiskAfterCommit(c);
  }),
  cleanUpAfterCrash,
];
