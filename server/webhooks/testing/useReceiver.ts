/*
 * Runs a small HTTP server inside a test in the place of a webhook's receiver. The object it
 * returns is shared with the request handler, so a test can change `status` between calls and read
 * `heard` and `mostAtOnce` as they grow.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { json } from 'node:stream/consumers';
import { onTestFinished } from 'vitest';
import type { teamsMessage } from '../teamsMessage';

/**
 * An outside service that answers with `status`, and notes each call as its path and the words of its records or card.
 */
export async function useReceiver() {
  const receiver = { host: '', status: 200, heard: [] as string[], mostAtOnce: 0 };
  let underWay = 0;
  const http = createServer(async (request, response) => {
    // Counted before the body is read, so calls that overlap raise the maximum.
    receiver.mostAtOnce = Math.max(receiver.mostAtOnce, ++underWay);
    const body = (await json(request)) as Record<string, unknown>[] | ReturnType<typeof teamsMessage>;
    const words = Array.isArray(body)
      ? body.map(each => each.displayString ?? each.message ?? each.activityMessage ?? 'change')
      : body.attachments[0]!.content.body.map(block => ('facts' in block && block.facts?.[0]?.value) || block.text);
    receiver.heard.push(`${request.url} ${words}`);
    underWay--;
    response.writeHead(receiver.status).end();
  }).listen(0, '127.0.0.1');
  // Port 0 lets the system choose a free port, which is known only once the server listens.
  await once(http, 'listening');
  onTestFinished(() => void http.close());
  receiver.host = `127.0.0.1:${(http.address() as AddressInfo).port}`;
  return receiver;
}
