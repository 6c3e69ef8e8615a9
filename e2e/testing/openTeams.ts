import { once } from 'node:events';
import { readFileSync } from 'node:fs';
import { connect, type AddressInfo } from 'node:net';
import path from 'node:path';
import { createServer } from 'node:tls';
import type { BrowserContext } from 'playwright-core';
import { onTestFinished } from 'vitest';

export const teamsOrigin = 'https://teams.example';

/** As the library's own messages have it; answers name the request by its ids. */
interface Message {
  id?: number;
  uuidAsString?: string;
  func: string;
  args?: unknown[];
}

/** What Teams keeps of one tab or connector, and what it hands to the pages that it shows. */
export interface TeamsPlace {
  context: { entityId?: string; locale: string; channelId?: string; channelName?: string };
  settings: Record<string, string>;
  webhookUrl?: string;
}

/** Runs in the stand-in's page: the host's side of the client library's protocol, as far as the app speaks it. */
function standIn(frameContext: string, place: TeamsPlace) {
  const frame = document.querySelector('iframe')!;
  const saveButton = document.querySelector('button')!;
  const outcome = document.querySelector('output')!;
  /** Ends the sign-in that a page waits for. */
  let endSignIn: ((outcome: unknown[]) => void) | undefined;

  const answers: Record<string, (args: unknown[], isPopup: boolean) => unknown[] | Promise<unknown[]> | undefined> = {
    initialize: (_, isPopup) => [
      isPopup ? 'authentication' : frameContext,
      'web',
      JSON.stringify({ apiVersion: 4, supports: { pages: { config: {} } } }),
      '2.0.1',
    ],
    getContext: () => [{ userObjectId: 'teams-user', ...place.context }],
    'settings.getSettings': () => [{ ...place.settings, webhookUrl: place.webhookUrl }],
    'settings.setSettings'([settings]) {
      place.settings = settings as TeamsPlace['settings'];
      return [true];
    },
    'settings.setValidityState': ([isValid]) => void (saveButton.disabled = !isValid),
    'settings.save.success': () => void (outcome.value = JSON.stringify(place.settings)),
    'settings.save.failure': ([reason]) => void (outcome.value = `Refused: ${String(reason)}`),
    'authentication.authenticate': ([url]) =>
      new Promise(resolve => {
        endSignIn = resolve;
        window.open(String(url), '_blank', 'width=600,height=600');
      }),
    'authentication.authenticate.success'([result]) {
      if (endSignIn) endSignIn([true, result]);
      else outcome.value = JSON.stringify(result);
      endSignIn = undefined;
      return undefined;
    },
    'authentication.authenticate.failure': ([reason]) => void endSignIn?.([false, reason]),
  };

  window.addEventListener('message', async ({ data, source, origin }: MessageEvent<Message>) => {
    const args = await answers[data.func]?.(data.args ?? [], source !== frame.contentWindow);
    const { id, uuidAsString } = data;
    if (args) (source as Window).postMessage({ id, uuidAsString, args }, origin);
  });
  saveButton.onclick = () =>
    frame.contentWindow!.postMessage({ func: 'settings.save', args: [{ webhookUrl: place.webhookUrl }] }, '*');
}

/** The client library opens sign-in windows at https addresses only, so the server gets such a one. */
export async function serveSecurely(serverPort: number): Promise<string> {
  const pem = readFileSync(path.join(import.meta.dirname, 'localhost.pem'));
  const front = createServer({ key: pem, cert: pem }, device => {
    const server = connect(serverPort, '127.0.0.1');
    device.on('error', () => server.destroy());
    server.on('error', () => device.destroy());
    device.pipe(server).pipe(device);
  });
  front.on('tlsClientError', () => {});
  front.listen(0, '127.0.0.1');
  await once(front, 'listening');
  onTestFinished(() => void front.close());
  return `https://127.0.0.1:${(front.address() as AddressInfo).port}`;
}

/** A window of Microsoft Teams that shows `address` as a configuration page or as the content of a tab. */
export async function openTeams(
  browser: BrowserContext,
  address: string,
  { frameContext = 'settings', ...place }: TeamsPlace & { frameContext?: 'settings' | 'content' },
) {
  await browser.grantPermissions(['local-network-access'], { origin: teamsOrigin });
  const page = await browser.newPage();
  await page.route(`${teamsOrigin}/`, route =>
    route.fulfill({
      contentType: 'text/html',
      body: `<meta name="viewport" content="width=device-width" /><body style="margin:0"><iframe src="${address}" style="width:100%;height:80vh;border:0"></iframe>
        <button disabled>Save in Teams</button><output></output>
        <script>(${String(standIn)})(${JSON.stringify(frameContext)}, ${JSON.stringify(place)})</script>`,
    }),
  );
  await page.goto(teamsOrigin);
  return {
    page,
    frame: page.frameLocator('iframe'),
    saveButton: page.getByRole('button', { name: 'Save in Teams' }),
    /** What Teams was told at the end, such as the settings that it has saved. */
    outcome: page.locator('output'),
  };
}
