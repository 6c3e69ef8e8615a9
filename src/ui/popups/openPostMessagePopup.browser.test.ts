/*
 * Runs openPostMessagePopup in a browser with real popup windows whose behaviour the test
 * controls. Each test calls `opens` first, which replaces `window.open` so that a blank window
 * runs a given script instead of loading the requested url. That script answers or closes, and the
 * test then looks at the promise and at the windows collected in `opened`.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { mountWithDialogs } from '../dialogs/testing/mountWithDialogs';
import { openPostMessagePopup } from './openPostMessagePopup';

/** The page that the popup shows posts a message by itself. */
function opens(script: string) {
  const opened: Window[] = [];
  // Taken before the spy is installed; otherwise the mock would call itself.
  const open = window.open.bind(window);
  const spy = vi.spyOn(window, 'open').mockImplementation((_, ...others) => {
    const popup = open('about:blank', ...others)!;
    opened.push(popup);
    // Runs after the caller has stored the window, since messages that come before that are
    // ignored.
    setTimeout(() => (popup as Window & { eval(code: string): void }).eval(script));
    return popup;
  });
  onTestFinished(() => spy.mockRestore());
  return opened;
}

const request = { url: '/any', width: 200, height: 200 };

test('only the popup itself is heard, and only from the expected origin', async () => {
  const opened = opens(`opener.postMessage('token', '*')`);
  const [answer, refused] = [
    openPostMessagePopup({ ...request, popupName: 'one', origin: location.origin }),
    openPostMessagePopup({ ...request, popupName: 'two', origin: 'https://other.example' }),
  ];
  // Its source is this window, so both requests must ignore it; otherwise `answer` would be
  // 'forged'.
  window.postMessage('forged', '*');
  await expect(refused).rejects.toThrow('Event origin did not match');
  expect(await answer).toBe('token');
  await expect.poll(() => opened.map(popup => popup.closed)).toEqual([true, true]);
});

test('a popup that is closed ends the waiting', async () => {
  opens('close()');
  await expect(openPostMessagePopup({ ...request, popupName: 'three', origin: location.origin })).rejects.toThrow(
    'Popup has been closed.',
  );
});

test('a popup that was blocked after a wait opens in the click on "OK"', async () => {
  await mountWithDialogs(null);
  const opened = opens(`opener.postMessage('token', '*')`);
  // Only the first call returns null. The click on "OK" reaches the mock from `opens`, hence one
  // window.
  vi.mocked(window.open).mockReturnValueOnce(null);
  const answer = openPostMessagePopup({ ...request, popupName: 'four', origin: location.origin });
  await page.getByRole('button', { name: 'OK' }).click();
  expect(await answer).toBe('token');
  expect(opened).toHaveLength(1);
});
