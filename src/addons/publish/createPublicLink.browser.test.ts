import { expect, onTestFinished, test, vi } from 'vitest';
import type { List } from '@/shared/records/list';
import type { View } from '@/shared/records/view';
import { globals } from '@/shell/globals';
import { Scope } from '@/shell/Scope';
import { CollectionService } from '@/shell/services';
import { createPublicLink } from './createPublicLink';

const list = { shortId: 'L', name: 'Party' } as List;
const publicViews = [
  { uuid: 'a', shortId: 'A' },
  { uuid: 'b', shortId: 'B' },
] as View[];

function open(shownUuid?: string) {
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  // The frame of a test has the test's own origin.
  globals.sites = { site: 'base', addresses: { public: location.origin } };
  CollectionService.provide(() => ({ getView: () => shownUuid && { uuid: shownUuid } }) as never);
  return createPublicLink(scope, { list, publicViews });
}

test('the link names the open view if the public sees it, and follows the switches while there is no preview', () => {
  const { origin } = location;
  expect(open('personal').initialUrl).toBe(`${origin}/c/L/party?v=A`);
  const link = open('b');
  for (const part of ['listName', 'workspaceLists', 'filters'] as const) link.toggle(part);
  link.toggle('workspaceLists');
  expect(link.url$.getValue()).toBe(`${origin}/c/L/party?v=B&hide=filters,listName`);
});

test('the preview says the link, once it hides what it should; nobody else does, and no other address counts', async () => {
  const link = open();
  const frame = document.body.appendChild(document.createElement('iframe'));
  onTestFinished(() => frame.remove());
  const preview = frame.contentWindow as Window & typeof globalThis;
  const heard = vi.fn();
  preview.addEventListener('message', ({ data }) => heard(data.hiddenUiElements));
  link.setPreview(frame);
  link.toggle('filters');
  const unheard = link.url$.getValue();

  const messageWith = (url: string, changes = {}) =>
    JSON.stringify({ voxnikCrossDomainWorkaround: true, fn: 'PublishListPreviewDialog.setUrl', url, ...changes });
  const say = (from: typeof preview, message: string) => from.eval(`parent.postMessage(${message}, '*')`);
  const shown = `${location.origin}/c/L/party?v=B&hide=filters&dockLeft=listViews`;
  window.postMessage(JSON.parse(messageWith(shown)), '*');
  say(preview, messageWith('https://evil.example/?hide=filters'));
  say(preview, messageWith('javascript:alert(1)//?hide=filters'));
  say(preview, messageWith(shown, { voxnikCrossDomainWorkaround: 1 }));
  say(preview, messageWith(shown, { fn: 'other' }));
  say(preview, messageWith(`${location.origin}/c/L/party?v=B`));
  await expect.poll(() => heard.mock.calls).toEqual([[['filters']]]);
  expect(link.url$.getValue()).toBe(unheard);

  say(preview, messageWith(shown));
  await expect.poll(() => link.url$.getValue()).toBe(shown);
  link.toggle('filters');
  await expect.poll(() => heard.mock.lastCall).toEqual([[]]);
});
