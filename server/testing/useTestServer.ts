import { onTestFinished } from 'vitest';
import { startTestServer } from './startTestServer';

/** A server that ends with the running test. */
export async function useTestServer(options?: Parameters<typeof startTestServer>[0]) {
  const server = await startTestServer(options);
  onTestFinished(server.stop);
  return server;
}
