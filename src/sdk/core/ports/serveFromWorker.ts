import type { MessageLoop } from './createMessageLoop';

/** In a shared worker every window brings its own port; a dedicated worker's scope is its only one. */
export function serveFromWorker({ onConnected }: MessageLoop): void {
  if ('onconnect' in self) self.addEventListener('connect', event => onConnected((event as MessageEvent).ports[0]!));
  else {
    onConnected({
      postMessage: message => self.postMessage(message),
      addEventListener: (type, listener) => self.addEventListener(type, listener),
    });
  }
}
