import { expect, test } from 'vitest';
import { listen } from '@/shell/dom/listen';
import { hearHostFrom } from './hearHostFrom';

test('a host from an origin that is not named is not heard by anybody', () => {
  hearHostFrom(['https://teams.example', location.origin]);
  const heard: unknown[] = [];
  const stop = listen(window, 'message', ({ data }) => void heard.push(data));
  const say = (data: string, origin: string, source: Window | null) =>
    window.dispatchEvent(new MessageEvent('message', { data, origin, source }));
  say('teams', 'https://teams.example', window.parent);
  say('stranger', 'https://www.bing.com', window.parent);
  say('popup', 'https://www.bing.com', null);
  stop();
  expect(heard).toEqual(['teams', 'popup']);
});
