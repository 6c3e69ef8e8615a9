import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { json } from 'node:stream/consumers';
import { onTestFinished } from 'vitest';
import type { teamsMessage } from '../teamsMessage';

/** An outside service that answers with `status`, and notes each call as its path and the words of its records or card. */
export async function useReceiver() {
  const receiver = { host: '', status: 200, heard: [] as string[] };
  const http = createServer(async (request, response) => {
    const body = (await json(request)) as Record<string, unknown>[] | ReturnType<typeof teamsMessage>;
    const records: Record<string, unknown>[] = Array.isArray(body) ? body : body.attachments[0]!.content.body;
    const words = records.map(
      each => each.displayString ?? each.message ?? each.activityMessage ?? each.text ?? 'change',
    );
    receiver.heard.push(`${request.url} ${words}`);
    response.writeHead(receiver.status).end();
  }).listen(0, '127.0.0.1');
  await once(http, 'listening');
  onTestFinished(() => void http.close());
  receiver.host = `127.0.0.1:${(http.address() as AddressInfo).port}`;
  return receiver;
}
