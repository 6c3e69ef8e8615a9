import type { KeyValueStore } from './KeyValueStore';

export type ThreadName = 'main thread' | 'web worker' | 'shared worker';

export const threadKey = 'voxnik-sdk-thread';

export interface ThreadCircumstances {
  storage: KeyValueStore;
  environment: string;
  isMobileApp: boolean;
  isIos: boolean;
  hasSharedWorker: boolean;
  hasWorker: boolean;
}

function defaultThread({ environment, isMobileApp, isIos }: ThreadCircumstances): ThreadName {
  if (isMobileApp) return isIos ? 'main thread' : 'web worker';
  return environment === 'development' ? 'web worker' : 'shared worker';
}

export function chooseThread(circumstances: ThreadCircumstances): ThreadName {
  const wish = circumstances.storage.getItem(threadKey) || defaultThread(circumstances);
  if (wish === 'main thread') return wish;
  if (wish === 'shared worker') {
    if (circumstances.hasSharedWorker) return wish;
    console.info('Your browser does not support shared workers. Falling back to web worker.');
  }
  if (circumstances.hasWorker) return 'web worker';
  console.info('Your browser does not support web workers. Falling back to main thread.');
  return 'main thread';
}

/** For the browser's console. The thread is chosen once per page, so each of these reloads it. */
export function threadSwitches(storage: KeyValueStore) {
  const switchTo = (thread?: ThreadName) => () => {
    if (thread) storage.setItem(threadKey, thread);
    else storage.removeItem(threadKey);
    location.reload();
  };
  return {
    useMainThread: switchTo('main thread'),
    useWebWorker: switchTo('web worker'),
    useSharedWorker: switchTo('shared worker'),
    useDefaultThread: switchTo(),
  };
}
