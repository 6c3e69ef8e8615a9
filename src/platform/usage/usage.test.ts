import { expect, onTestFinished, test, vi } from 'vitest';
import type { LaterPage } from '@/start/createLaterPage';
import { routeTable } from '@/start/routes/routeTable';
import { pageKnowsSecret } from './pageKnowsSecret';
import { referrerBeforeRegister } from './referrerBeforeRegister';

const HOUR = 3_600_000;

test('where a visitor came from is kept with a registration in the next twelve hours, and then for good', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  referrerBeforeRegister.notice('https://late.example/');
  vi.advanceTimersByTime(13 * HOUR);
  referrerBeforeRegister.keep();
  expect(referrerBeforeRegister.get()).toBeUndefined();

  referrerBeforeRegister.notice('https://blog.example/');
  vi.advanceTimersByTime(12 * HOUR);
  referrerBeforeRegister.notice('https://other.example/');
  referrerBeforeRegister.keep();
  expect(referrerBeforeRegister.get()).toBe('https://blog.example/');
  referrerBeforeRegister.notice('https://other.example/');
  referrerBeforeRegister.keep();
  expect(referrerBeforeRegister.get()).toBe('https://blog.example/');
});

test('an address with a secret is told from the others, also when only the last page had it', () => {
  onTestFinished(() => void vi.unstubAllGlobals());
  const states = Object.values(routeTable({} as LaterPage)) as { url: string }[];
  const secretOnes = states
    .map(({ url }) => url.replaceAll('&', '=x&').replace(/(\?.*)$/, '$1=x'))
    .filter(url => {
      vi.stubGlobal('location', { href: `https://app.example${url}` });
      vi.stubGlobal('document', { referrer: '' });
      const isSecret = pageKnowsSecret();
      vi.stubGlobal('location', { href: 'https://app.example/' });
      vi.stubGlobal('document', { referrer: `https://app.example${url}` });
      expect(pageKnowsSecret(), url).toBe(isSecret);
      return isSecret;
    });
  expect(secretOnes.map(url => url.split(/[?:]/)[0])).toEqual([
    '/login',
    '/register',
    '/emails/verify/',
    '/passwordreset/finish/',
    '/organization-invite/',
    '/organization-acquisition/',
    '/authorize',
  ]);
});
