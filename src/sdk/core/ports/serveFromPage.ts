import { createBrowserHost } from '../createBrowserHost';
import { createMessageLoop } from './createMessageLoop';

/** Runs the host on the page's own thread, behind a private channel that no other window can write to or read. */
export function serveFromPage(): MessagePort {
  const { port1, port2 } = new MessageChannel();
  createMessageLoop(createBrowserHost).onConnected(port1);
  return port2;
}
