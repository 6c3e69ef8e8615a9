import { expect, onTestFinished, test, vi } from 'vitest';
import { createMobileIntentService } from './createMobileIntentService';
import type { PhoneIntent, PhoneShell } from './PhoneShell';

test('every listener gets the intent that started the app, once, and all later ones', async () => {
  const kept = new Map<string, string>();
  vi.stubGlobal('sessionStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => kept.set(key, value),
  });
  const page = new EventTarget();
  vi.stubGlobal('window', page);
  onTestFinished(() => void vi.unstubAllGlobals());
  let tell!: (intent: PhoneIntent) => void;
  const shell: Partial<PhoneShell> = {
    getIntent: async () => ({ action: 'first' }),
    on: (_, listener) => void (tell = listener as typeof tell),
  };
  const heard: string[] = [];
  vi.spyOn(console, 'error').mockReturnValue();
  const open = () => {
    const intents = createMobileIntentService(shell);
    intents.registerListener(() => {
      throw new Error('not for me');
    });
    intents.registerListener(({ action }) => heard.push(action!));
  };
  open();
  await expect.poll(() => heard).toEqual(['first']);
  tell({ action: 'second' });
  expect(heard).toEqual(['first', 'second']);

  // The page is loaded anew in the same run of the app, after a sign-out that has emptied the store.
  kept.clear();
  page.dispatchEvent(new Event('pagehide'));
  open();
  tell({ action: 'third' });
  await new Promise(setImmediate);
  expect(heard).toEqual(['first', 'second', 'third']);
});
