import { expect } from 'vitest';
import type { Screen } from './screenOf';

/** The bell, its list and its toasts in one window. */
export function notificationsOf({ page }: Screen) {
  const rows = page.locator('.voxnik-ui-notification:not([inert] *)');
  const badge = (name: string) =>
    page.getByRole('banner').locator(`button[aria-label="${name}"] .voxnik-ui-notification-badge-text`);
  return {
    row: (text: string) => rows.filter({ hasText: text }),
    toasts: page.locator('.voxnik-ui-toast', { hasText: 'mentioned you' }),
    /** The number on the bell, or on another button of the bar. */
    hasNew: (count: number, button = 'Notifications') =>
      expect.poll(() => badge(button).textContent()).toBe(`${count}`),
    /** A word of each row, from top to bottom. "•" stands before a new one. */
    hasRows: (...words: string[]) =>
      expect
        .poll(() =>
          rows.evaluateAll(all => all.map(row => `${row.matches('[class*=has-new]') ? '•' : ''}${row.textContent}`)),
        )
        .toEqual(
          words.map(word => expect.stringMatching(word.startsWith('•') ? `^•.*${word.slice(1)}` : `^[^•]*${word}`)),
        ),
  };
}
