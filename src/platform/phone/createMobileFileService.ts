import { once } from 'es-toolkit';
import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import type { FileRecord } from '@/shared/records/entry';
import type { Background } from '@/shared/records/list';
import type { PublicUser } from '@/shared/records/user';
import { newUuid } from '@/shared/uuid';
import { VoxnikMobileService, VoxnikStore } from '@/shell/services';
import { asciiName, type NamedBlob } from '../files/downloads';
import { readFileAsBase64 } from '../files/readFile';
import type { StoredFile } from '../files/storedFiles';
import { imageUrl } from '../url/imageUrl';
import { fileUrl, getAbsolutePath } from '../url/serverUrls';
import type { DeviceFile } from './PhoneFiles';
import type { PhoneShell } from './PhoneShell';

/** Can be stopped until the file is opened. The promise then fails with an `AbortError`. */
export interface FileTransferHandle<Result> {
  promise: Promise<Result>;
  /** From 0 to 1. */
  onProgress(observer: (share: number) => void): () => void;
  abort(): void;
}

export interface UploadResult {
  status: number;
  headers(name: string): string | undefined;
  data: FileRecord[];
}

export interface DeviceUpload {
  fileUri: string;
  fileName: string;
  mimeType: string;
  uploadUrl: string;
}

/** In bytes. */
const LARGEST_COPY = 30_000_000;

/** Other people name files. Nothing of a name leads out of its folder. */
const asPathPart = (name: string) => asciiName(name).replace(/^\.+/, '_');

async function authorization(): Promise<Record<string, string>> {
  const token = await VoxnikStore().accessToken().load();
  return token ? { authorization: `Bearer ${token}` } : {};
}

/** Files on the phone: chosen and sent, fetched and opened. What came from the server once also opens offline. */
export function createMobileFileService(shell: Partial<PhoneShell>) {
  const isAndroid = shell.platform === 'Android';
  const isIos = shell.platform === 'iOS';
  const progress = ChangeCallbackMixin<{ id: string; share: number }>();
  const running = new Set<AbortController>();
  const imageSources = new Map<string, Promise<string>>();

  function files(): PhoneShell['files'] {
    if (!shell.files) throw new Error("Can't resolve file system uri");
    return shell.files;
  }
  function transfers(): PhoneShell['transfers'] {
    if (!shell.transfers) throw new Error("File Transfer isn't installed");
    return shell.transfers;
  }
  /** The folder for everything that came from the server. It is deleted when the person signs out. */
  async function getCacheFolder(): Promise<string> {
    await shell.ready;
    return `${(await files().getFolders()).cache}/files`;
  }
  const listenToProgress = once(() =>
    shell.on?.('transferProgress', (id, share) => progress.triggerChange({ id, share })),
  );

  function transfer<Result>(work: (id: string, signal: AbortSignal) => Promise<Result>): FileTransferHandle<Result> {
    const id = newUuid();
    const control = new AbortController();
    control.signal.addEventListener('abort', () => shell.transfers?.abort(id));
    listenToProgress();
    running.add(control);
    return {
      promise: work(id, control.signal).finally(() => running.delete(control)),
      onProgress: observer => progress.onChange(each => each.id === id && observer(each.share)),
      abort: () => control.abort(),
    };
  }

  /** Fetched from the server unless the device has it. */
  async function getKeptFile(path: string, url: string, id: string, signal: AbortSignal): Promise<DeviceFile> {
    const server = transfers();
    const uri = `${await getCacheFolder()}/${path}`;
    const kept = await files()
      .getFile(uri)
      .catch(() => undefined);
    signal.throwIfAborted();
    if (kept) return kept;
    if (!VoxnikStore().isOnline()) throw VoxnikErrorCodes.NOT_AVAILABLE_OFFLINE;
    await server.download({ id, url, headers: await authorization(), uri });
    signal.throwIfAborted();
    return files().getFile(uri);
  }

  async function openFile({ uri, type }: DeviceFile): Promise<unknown> {
    // Android does not let an app in the background open another app.
    if (!isIos && VoxnikMobileService().isMobileAppPaused$.getValue())
      throw new Error("Can't open file when app is paused");
    if (!shell.openFile) throw new Error("File Opener isn't installed");
    return shell.openFile(uri, type);
  }

  async function resolveFileSrc(uri: string): Promise<string> {
    const file = await files().getFile(uri);
    if (!isIos) return file.uri;
    const bytes = Uint8Array.from(atob(await files().read(uri)), character => character.charCodeAt(0));
    return URL.createObjectURL(new Blob([bytes], { type: file.type }));
  }

  /** Each picture is loaded once, in the size that was asked for first. After a failure the next call tries again. */
  function getImageSrc(fileId: string, url: string): Promise<string> {
    const known = imageSources.get(fileId);
    if (known) return known;
    const source = transfer((id, signal) => getKeptFile(asPathPart(fileId), url, id, signal)).promise.then(({ uri }) =>
      resolveFileSrc(uri),
    );
    imageSources.set(fileId, source);
    source.catch(() => imageSources.delete(fileId));
    return source;
  }

  async function getPicture(source: 'camera' | 'photoLibrary'): Promise<DeviceFile> {
    const media = isAndroid ? 'pictures' : 'picturesAndVideos';
    if (!shell.camera) throw new Error("Camera isn't installed");
    const uri = await shell.camera.getPicture({ source, media });
    // Android's photo library may answer with a plain path.
    return files().getFile(uri.replace(/^\//, 'file:///'));
  }

  async function downloadBlob({ blob, filename }: Required<NamedBlob>): Promise<unknown> {
    const { documents } = await files().getFolders();
    if (!documents) throw new Error('Invalid data directory.');
    const uri = `${documents}/${asPathPart(filename)}`;
    await files().write(uri, await readFileAsBase64(blob));
    return openFile(await files().getFile(uri));
  }

  return {
    isSupported: () => !!shell.transfers && !!shell.files,
    canDownloadFiles: () => !!shell.transfers && !!shell.files && !!shell.openFile,
    canUploadFile: () => !!shell.transfers && !!shell.files && !!shell.camera && !!shell.pickFile,
    isFileSrc: (uri: string) => /^(file|content):\/\//.test(uri),
    resolveFileSrc,

    /** Settles once the device has opened the file. */
    downloadFile: ({ id: fileId, listId, uuid, fileName }: StoredFile) =>
      transfer(async (id, signal) => {
        const path = `${asPathPart(uuid ?? String(fileId))}/${asPathPart(fileName)}`;
        return openFile(await getKeptFile(path, fileUrl({ fileId, listId }), id, signal));
      }),

    /** A refusal fails with the answer, whose `data.error` is the server's error record. */
    uploadFile: ({ fileUri: uri, fileName, mimeType, uploadUrl }: DeviceUpload) =>
      transfer(async (id, signal): Promise<UploadResult> => {
        const server = transfers();
        const found = fileName && mimeType ? undefined : await files().getFile(uri);
        const names = { fileName: fileName || found!.name, mimeType: mimeType || found!.type };
        const { href: url } = new URL(getAbsolutePath(uploadUrl));
        const request = { id, url, uri, headers: await authorization(), ...names };
        signal.throwIfAborted();
        const answer = await server.upload(request);
        signal.throwIfAborted();
        const data = JSON.parse(answer.body);
        const headers = (name: string) =>
          Object.entries(answer.headers).find(([key]) => key.toLowerCase() === name.toLowerCase())?.[1];
        const result = { status: answer.status, headers, data };
        if (answer.status >= 400 || data?.error?.code) throw result;
        return result;
      }),

    openCamera: () => getPicture('camera'),
    openPhotoLibrary: () => getPicture('photoLibrary'),

    async openFilePicker(accept?: string): Promise<DeviceFile> {
      if (!shell.pickFile) throw new Error("File picker isn't installed");
      const file = await shell.pickFile(accept);
      if (!file) throw new Error('No File Selected');
      return file;
    },

    getBackgroundFileSrc: ({ fileId }: Pick<Background, 'fileId'>) =>
      getImageSrc(fileId!, fileUrl({ fileId: fileId! })),
    getUserImageSrc: ({ imageLink: fileId }: Pick<PublicUser, 'imageLink'>) =>
      getImageSrc(fileId!, imageUrl({ fileId: fileId!, width: 200, height: 200 })),

    /** Saves our own document where the person finds it again, and opens it. */
    downloadBlob,

    async printBlob({ blob, filename }: Required<NamedBlob>): Promise<unknown> {
      // Android's viewers print.
      if (isAndroid || !shell.printDocument) return downloadBlob({ blob, filename });
      if (blob.size === 0) throw new Error('Can not print empty blob.');
      return shell.printDocument({ name: filename, content: await readFileAsBase64(blob) });
    },

    /**
     * Copies another app's file, which can be read only until this app is closed. A large file would not fit into the
     * page's memory, and keeps its address.
     */
    async keepCopy({ id, uri }: { id: string; uri: string }): Promise<string> {
      const { size = 0 } = await files().getFile(uri);
      if (size > LARGEST_COPY) return uri;
      const copy = `${await getCacheFolder()}/waiting/${id}`;
      await files().write(copy, await files().read(uri));
      return copy;
    },
    forgetCopies: async () => files().removeFolder(`${await getCacheFolder()}/waiting`),

    /** The next person on this phone finds nothing that the former one has opened. */
    async forgetFiles(): Promise<void> {
      for (const each of running) each.abort();
      if (shell.files) await shell.files.removeFolder(await getCacheFolder());
    },
  };
}

export type MobileFileService = ReturnType<typeof createMobileFileService>;
