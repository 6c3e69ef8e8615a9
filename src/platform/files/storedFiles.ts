import type { FileRecord } from '@/shared/records/entry';
import { fileUrl } from '../url/serverUrls';

export type StoredFile = Pick<FileRecord, 'id' | 'fileName'> &
  Partial<Pick<FileRecord, 'uuid' | 'listId' | 'provider' | 'mimetype' | 'isImage'>>;

export const storedFilePath = ({ id, listId }: StoredFile) => fileUrl({ fileId: id, listId, relative: true });

/** Of a file that an outside provider keeps, we only have the link. */
export const canBePreviewed = (file: StoredFile | null | undefined) => !!file && file.provider == null;

/** The server makes small pictures of it. Of a drawing or a phone's HEIC photo it makes none, and says so. */
export const canBeShownAsImage = (file: StoredFile) =>
  canBePreviewed(file) && !!file.mimetype?.startsWith('image/') && file.isImage !== false;
