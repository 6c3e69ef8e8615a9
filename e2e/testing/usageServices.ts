import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { BrowserContext } from 'playwright-core';
import { onTestFinished } from 'vitest';

declare global {
  var noteUsage: (service: string, ...call: unknown[]) => void;
}

/** Each as the service's own script treats what the page has prepared for it. */
const scripts: Record<string, string> = {
  '/analytics.js': `
    const early = mixpanel;
    const call = each => noteUsage('analytics', ...each);
    call(['init', ...early._i[0].slice(0, 2)]);
    for (const [name, profile] of early.people) call(['people.' + name, profile]);
    early.forEach(call);
    mixpanel = { push: call, people: { set: profile => call(['people.set', profile]) } };`,
  '/errors.js': `TrackJS = {
    install: options => noteUsage('errors', 'install', options),
    configure: options => noteUsage('errors', 'configure', options),
  }`,
  '/tags.js': `
    const take = each => noteUsage('tags', ...Array.from(each.length ? each : [each]));
    dataLayer.forEach(take);
    dataLayer.push = take;`,
  '/counter.js': `noteUsage('counter', sc_project, sc_security, location.pathname)`,
  '/chat.js': `
    const call = name => (...input) => noteUsage('chat', name, ...input);
    let isLoaded = false;
    setTimeout(() => (isLoaded = true), 300);
    fcWidget = {
      isLoaded: () => isLoaded,
      ...Object.fromEntries(['init', 'setExternalId', 'show', 'open', 'hide'].map(name => [name, call(name)])),
      user: Object.fromEntries(['setFirstName', 'setEmail', 'setProperties'].map(name => [name, call(name)])),
    }`,
};

/** Stands in for the outside services that count what people do, and for the support's chat. */
export async function usageServices() {
  const calls: unknown[][] = [];
  let isBroken = false;
  const server = createServer((request, response) => {
    const script = !isBroken && scripts[request.url!];
    response.writeHead(script ? 200 : 500, { 'content-type': 'text/javascript' });
    response.end(script && `{ noteUsage('loaded', '${request.url}', location.href);\n${script}\n}`);
  }).listen(0, '127.0.0.1');
  onTestFinished(() => void server.close());
  await once(server, 'listening');
  const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;

  return {
    /** For `startApp`. */
    outsideScripts: {
      analyticsScriptUrl: `${url}/analytics.js`,
      analyticsToken: 'a1',
      errorTrackerScriptUrl: `${url}/errors.js`,
      errorTrackerToken: 'e1',
      tagManagerScriptUrl: `${url}/tags.js`,
      advertisingConversionId: 'c1',
      pageCounterScriptUrl: `${url}/counter.js`,
      pageCounterProject: '12345678',
      pageCounterSecurityCode: '1a2b3c4d',
      supportChatScriptUrl: `${url}/chat.js`,
      supportChatToken: 's1',
    },
    url,
    install: (context: BrowserContext) =>
      context.exposeFunction('noteUsage', (...call: unknown[]) => void calls.push(call)),
    /** What one of them has heard. */
    heardBy: (service: string) => calls.filter(([name]) => name === service).map(([, ...call]) => call),
    breakDown: (is: boolean) => (isBroken = is),
  };
}
