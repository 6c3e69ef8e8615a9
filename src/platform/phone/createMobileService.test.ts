import { expect, onTestFinished, test, vi } from 'vitest';
import { createMobileService } from './createMobileService';

test('outside pages open over the app where the shell can show them, else in a window', async () => {
  const opened: string[] = [];
  onTestFinished(() => void vi.unstubAllGlobals());
  vi.stubGlobal('window', { open: (url: string) => opened.push(`window ${url}`) });
  const browserTab = { isAvailable: async () => true, open: (url: string) => opened.push(`tab ${url}`), close() {} };
  const service = createMobileService({ browserTab });
  service.openBrowserTab('a');
  await service.onDeviceReady();
  service.openBrowserTab('b');
  service.authenticateThirdParty({ url: 'c', query: { language: 'en' }, nextState: 'list' });
  expect(opened).toEqual([
    'window a',
    'tab b',
    'tab c?redirectUrl=localhost%3A%2F%2F%2Flogin%3FnextState%3Dlist&language=en',
  ]);
  await expect(createMobileService({}).share({ url: 'a', subject: 'b' })).rejects.toThrow("isn't installed");
});

test('an outside page gives the link that it ends with, unless another link shows that it was left', async () => {
  const service = createMobileService({});
  onTestFinished(() => void vi.unstubAllGlobals());
  vi.stubGlobal('window', { open: () => null });
  const open = () => service.openReturningPage('https://elsewhere.example', 'app:///import');
  const answer = open();
  expect([service.takeLink('app:///import?code=1'), service.takeLink('app:///import?code=2')]).toEqual([true, false]);
  expect(await answer).toBe('app:///import?code=1');
  const left = open();
  expect(service.takeLink('app:///c/abc')).toBe(false);
  await expect(left).rejects.toThrow('left');
});
