import { expect } from 'vitest';
import type { Screen } from './screenOf';

/** The feed that is on show, as a person sees and uses it. */
export function feedOf({ page, named }: Screen) {
  const rows = page.locator('[activity-uuid]:not([inert] *)');
  const row = (words: string) => rows.filter({ hasText: words }).first();
  return {
    row,
    box: named('textbox', 'Add comment...'),
    showTab: (name: string) => named('tab', name).click(),
    press: (words: string, button: string) => named('button', button, row(words)).click(),
    /** From top to bottom: a comment's text, a change's sentence. */
    has: (...texts: unknown[]) =>
      expect
        .poll(() => rows.locator('.voxnik-inline-edit, .voxnik-activity-system > p').allTextContents())
        .toEqual(texts),
  };
}
