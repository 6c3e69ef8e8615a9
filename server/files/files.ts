import type { FileRecord } from '@/shared/records/entry';
import type { Change } from '../core/change';
import { table } from '../core/table';

export interface FileRow extends FileRecord {
  /** Names the bytes on the disk; null for a link. */
  storageKey: string | null;
}

/** The uploader of files that belong to the service itself. Everybody may read them. */
export const THE_SERVICE = 0;

export const files = table<FileRow, 'isImage'>('files');

/** The addresses of deleted files whose bytes a copy still holds. The database itself keeps this table. */
export const formerFiles = table<Pick<FileRow, 'id' | 'shortId' | 'uuid'> & { storageKey: string }>('formerFiles');

export const fileRecord = ({ storageKey: _, ...record }: FileRow): FileRecord => record;

/** A record of its own in another place, for the same bytes. Who may read a file is decided by its place. */
export const copyFile = (
  c: Change,
  file: FileRow,
  place: Pick<FileRow, 'listId' | 'elementId'> & Partial<Pick<FileRow, 'uploaderId'>>,
): FileRow => files(c).insert({ ...file, ...place, id: undefined, uuid: undefined });
