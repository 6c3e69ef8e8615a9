import type { FileRecord } from '@/shared/records/entry';
import type { DeviceFile } from '@/ui/files/sendFile';
import type { Download, NamedBlob } from '../files/downloads';
import type { StoredFile } from '../files/storedFiles';

/** Its choosers fail when the person cancels. */
export interface MobileFileService {
  canUploadFile(): boolean;
  openFilePicker(): Promise<DeviceFile>;
  openCamera(): Promise<DeviceFile>;
  openPhotoLibrary(): Promise<DeviceFile>;
  /** A refusal fails with the answer, whose `data.error` is the server's error record. */
  uploadFile(upload: { fileUri: string; fileName: string; mimeType: string; uploadUrl: string }): {
    promise: Promise<{ data: FileRecord[] }>;
  };
  isFileSrc(uri: string): boolean;
  resolveFileSrc(uri: string): Promise<string>;
  canDownloadFiles(): boolean;
  downloadFile(file: StoredFile): Download;
  openFilePreview(file: StoredFile): Promise<unknown>;
  downloadBlob(file: Required<NamedBlob>): Promise<unknown>;
  printBlob(file: Required<NamedBlob>): Promise<unknown>;
}
