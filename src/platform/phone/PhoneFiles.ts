/** A file of the device. Its address begins with "file://" or "content://". */
export interface DeviceFile {
  uri: string;
  name: string;
  /** Its media type. */
  type: string;
  /** In bytes. A picked file may come without it. */
  size?: number;
}

/** A transfer between the device and our server, whose certificate the shell checks. */
export interface PhoneTransfer {
  /** Names it in `abort` and in `transferProgress`. */
  id: string;
  url: string;
  headers: Record<string, string>;
  /** The file that is written, or sent. */
  uri: string;
}

export interface PhoneUpload extends PhoneTransfer {
  fileName: string;
  mimeType: string;
}

/** The shell's part in everything about files. Content travels as Base64. */
export interface PhoneFileComponents {
  files: {
    /** Without a "/" at their end. Only the app reaches `cache`; people find `documents` with other apps too. */
    getFolders(): Promise<{ cache: string; documents?: string }>;
    /** Fails when there is no such file. On Android, the web view can show the `uri` that it gives. */
    getFile(uri: string): Promise<DeviceFile>;
    read(uri: string): Promise<string>;
    /** Makes the folders too, and replaces what the file held. */
    write(uri: string, content: string): Promise<unknown>;
    /** A folder that does not exist is no failure. */
    removeFolder(uri: string): Promise<unknown>;
  };
  transfers: {
    /** Makes the folders too. The file appears only when it is whole, and not at all when the server refuses it. */
    download(transfer: PhoneTransfer): Promise<unknown>;
    /** A form whose field `file` holds the file. Any answer of the server is a success here. */
    upload(transfer: PhoneUpload): Promise<{ status: number; headers: Record<string, string>; body: string }>;
    /** The transfer then fails. */
    abort(id: string): void;
  };
  /** With the app that the person uses for the type. */
  openFile(uri: string, type: string): Promise<unknown>;
  camera: {
    /** Its address: a JPEG in full quality, turned upright, that does not join the photo album. Fails on a cancel. */
    getPicture(from: { source: 'camera' | 'photoLibrary'; media: 'pictures' | 'picturesAndVideos' }): Promise<string>;
  };
  /** Nothing when the person picks none. */
  pickFile(accept?: string): Promise<DeviceFile | null | undefined>;
  printDocument(document: { name: string; content: string }): Promise<unknown>;
}
