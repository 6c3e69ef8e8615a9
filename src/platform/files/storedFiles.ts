import type { FileRecord } from '@/shared/records/entry';
import { fileUrl } from '../url/serverUrls';

export type StoredFile = Pick<FileRecord, 'id' | 'fileName'> &
  Partial<Pick<FileRecord, 'uuid' | 'listId' | 'provider' | 'mimetype'>>;

export const storedFilePath = ({ id, listId }: StoredFile) => fileUrl({ fileId: id, listId, relative: true });

/** Of a file that an outside provider keeps, we only have the link. */
export const canBePreviewed = (file: StoredFile | null | undefined) => !!file && file.provider == null;

export const canBeShownAsImage = (file: StoredFile) => canBePreviewed(file) && !!file.mimetype?.startsWith('image/');
