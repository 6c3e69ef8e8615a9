import { createWriteStream, rmSync } from 'node:fs';
import { mkdir, rename, rm } from 'node:fs/promises';
import path from 'node:path';
import type { Readable } from 'node:stream';
import { pipeline } from 'node:stream/promises';
import { newUuid } from '@/shared/uuid';
import type { Change } from '../core/change';
import type { Context } from '../core/Context';
import { onStart } from '../core/lifetime';
import { files } from './files';

/** Bytes lie under a name of our own making, so that no file name ever becomes a path. */
export const pathOf = (c: Context, storageKey: string): string => path.join(c.settings.dataDir, 'files', storageKey);

const incomingOf = (c: Context) => pathOf(c, 'incoming');

/** Returns the key once all of it is on the disk. Of a stream that fails nothing is kept. */
export async function storeBytes(c: Context, bytes: Readable): Promise<string> {
  const storageKey = newUuid();
  const partial = path.join(incomingOf(c), storageKey);
  await mkdir(incomingOf(c), { recursive: true, mode: 0o700 });
  try {
    await pipeline(bytes, createWriteStream(partial, { mode: 0o600, flush: true }));
    await rename(partial, pathOf(c, storageKey));
    return storageKey;
  } finally {
    await rm(partial, { force: true });
  }
}

/** Removes the bytes unless a record names them. */
export function dropUnusedBytes(c: Context, storageKey: string): void {
  if (!files(c).count({ storageKey })) rmSync(pathOf(c, storageKey), { force: true });
}

function dropReleasedBytes(c: Context) {
  for (const storageKey of c.db.column<string>('SELECT storageKey FROM releasedBytes')) dropUnusedBytes(c, storageKey);
  c.db.run('DELETE FROM releasedBytes');
}

/** For a change that deletes file records. */
export const freeDiskAfterCommit = (c: Change): void => c.afterCommit(() => dropReleasedBytes(c));

export const cleanUpAfterCrash = onStart(server => {
  rmSync(incomingOf(server), { recursive: true, force: true });
  dropReleasedBytes(server);
});
