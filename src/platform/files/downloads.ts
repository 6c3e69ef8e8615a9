import { voxnikIsInsideDesktopApp } from '@/shell/device/device';
import { globals } from '@/shell/globals';
import { openAppUrlInNewTab } from '@/shell/dom/openInNewTab';
import { VoxnikMobileFileService } from '@/shell/services';
import { getAbsolutePath } from '../url/serverUrls';
import type { DesktopSurroundings } from '../desktop/DesktopShell';
import { storedFilePath, type StoredFile } from './storedFiles';

export interface NamedBlob {
  blob: Blob;
  filename?: string;
}

/** Only the phone app can tell the progress or stop a transfer. */
export interface Download {
  promise: Promise<unknown>;
  onProgress?(observer: (share: number) => void): () => void;
  abort?(): void;
}

/** A browser reads an object address some time after it was opened. */
const OBJECT_ADDRESS_LIFE = 60_000;

export function temporaryAddressOf(blob: Blob): string {
  const address = URL.createObjectURL(blob);
  setTimeout(() => URL.revokeObjectURL(address), OBJECT_ADDRESS_LIFE);
  return address;
}

function nameWithout(others: RegExp, wanted: string) {
  const name = wanted.replace(others, '_');
  return name === '' || name === '_' ? 'voxnik' : name;
}

/** Letters of every script stay, with their accents. */
export const downloadName = (wanted = ''): string => nameWithout(/[^\p{L}\p{M}\p{Nd}.-]+/gu, wanted);

export const asciiName = (wanted: string): string => nameWithout(/[^A-Za-z\d.-]+/g, wanted);

export const canDownloadFiles = () => !globals.isMobileApp || VoxnikMobileFileService().canDownloadFiles();

export function downloadFile(file: StoredFile): Download {
  if (globals.isMobileApp) return VoxnikMobileFileService().downloadFile(file);
  const url = `${getAbsolutePath(storedFilePath(file))}?dl=true`;
  const { voxnikDesktopShell: shell, desktopShellDownload } = window as DesktopSurroundings;
  const inShell = voxnikIsInsideDesktopApp && (shell?.download?.bind(shell) ?? desktopShellDownload);
  return { promise: Promise.resolve((inShell || openAppUrlInNewTab)(url)) };
}

export async function downloadBlob({ blob, filename }: NamedBlob): Promise<void> {
  const download = downloadName(filename);
  if (globals.isMobileApp) await VoxnikMobileFileService().downloadBlob({ blob, filename: download });
  else
    Object.assign(document.createElement('a'), { href: temporaryAddressOf(blob), download, rel: 'noopener' }).click();
}
