import { deleteDB, openDB } from 'idb';

/**
 * A lock between the threads of one origin where Web Locks are missing, as on pages served over plain http. Each thread
 * tries to delete the database of that name and to create it anew. The one that has created it holds the lock as long
 * as its connection is open, because the others' deletions wait for that. The browser closes it when the thread ends.
 */
export async function underDatabaseLock<Result>(name: string, work: () => Promise<Result>): Promise<Result> {
  for (;;) {
    let isMaker = false;
    // Where no database can be opened there is no shared store to guard either.
    const database = await Promise.resolve()
      .then(() => deleteDB(name))
      .then(() => openDB(name, 1, { upgrade: () => void (isMaker = true) }))
      .catch(() => undefined);
    try {
      if (isMaker || !database) return await work();
    } finally {
      database?.close();
    }
  }
}
