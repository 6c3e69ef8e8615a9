import { expect } from 'vitest';
import type { Screen } from './screenOf';

/** The general app's home screen and panel. */
export function homeOf({ page, panel, named }: Screen) {
  const main = page.locator('main');
  const tile = (name: string) =>
    main.locator('.voxnik-list-badge').filter({ has: page.getByText(name, { exact: true }) });

  return {
    /** The tile of a folder, not of a recent list. */
    tile: (name: string) => tile(name).last(),
    row: (name: string) => panel.getByRole('link', { name, exact: true }).last(),
    search: page.getByRole('searchbox', { name: 'Search collections' }),
    goHome: () => named('link', 'Voxnik Logo').click(),
    /** From top to bottom, headings in brackets. */
    hasTiles: (outline: string) =>
      expect
        .poll(() =>
          main
            .locator('h2, .voxnik-list-badge__name')
            .evaluateAll(all =>
              all.map(each => (each.matches('h2') ? `[${each.textContent}]` : each.textContent)).join(' '),
            ),
        )
        .toBe(outline),
  };
}
