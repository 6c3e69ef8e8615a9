import { expect } from 'vitest';
import type { Screen } from './screenOf';

/** The open search of a window. */
export function searchOf({ page }: Screen) {
  const search = page.locator('.voxnik-global-search-dialog');
  const field = search.getByRole('searchbox');
  const results = search.getByRole('listitem');
  const shown = () =>
    results.evaluateAll(all =>
      all.map(
        each => `${each.querySelector('.voxnik-badge a')!.textContent} (${each.lastChild!.lastChild!.textContent})`,
      ),
    );
  return {
    field,
    results,
    async find(query: string) {
      await field.fill(query);
      await field.press('Enter');
    },
    /** Each with its list in brackets. */
    hasResults: (...titles: string[]) => expect.poll(shown).toEqual(titles),
  };
}
