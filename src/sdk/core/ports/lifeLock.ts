import { newUuid } from '@/shared/uuid';

let ownLock: Promise<string | undefined> | undefined;

/** The name of a Web Lock that this thread holds until it ends; nothing where the platform refuses locks. */
export function holdLifeLock(): Promise<string | undefined> {
  return (ownLock ??= new Promise(resolve => {
    const name = `voxnik-sdk-alive-${newUuid()}`;
    if (!globalThis.navigator?.locks) return resolve(undefined);
    navigator.locks
      .request(name, () => {
        resolve(name);
        return new Promise(() => {});
      })
      .catch(() => resolve(undefined));
  }));
}

/** Calls back when the thread that holds this lock has ended. */
export function onLifeLockReleased(name: string, callback: () => void): void {
  navigator.locks.request(name, { mode: 'shared' }, callback).catch(console.error);
}
