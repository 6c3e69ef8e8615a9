import { expect } from 'vitest';
import type { Screen } from './screenOf';

/** A list as a wiki: its navigation, and the page that is open. */
export function wikiOf(screen: Screen) {
  const { page, named } = screen;
  const navigation = page.locator('.voxnik-wiki-view__navbar');
  const text = page.locator('.voxnik-wiki-view__text');
  const editor = page.locator('.voxnik-wiki-view__editor');

  return {
    navigation,
    editor,
    search: named('searchbox', 'Search...', navigation),
    reads: (words: string | RegExp) => text.getByText(words).first().waitFor(),
    isOn: (title: string) => named('heading', title, page.getByRole('article')).waitFor(),
    go: (title: string) => named('link', title, navigation).click(),

    /** What stands below "Home", from top to bottom, with group names in brackets. */
    offers: (pages: string) =>
      expect
        .poll(() =>
          navigation
            .locator('[role=heading], .voxnik-ui-list__row__title')
            .evaluateAll(all => all.map(each => (each.role ? `[${each.textContent}]` : each.textContent)).join(', ')),
        )
        .toBe(`Home, ${pages}`),

    /** Begins to edit the open page, and types at the end of its text. */
    async write(words: string) {
      await text.click({ position: { x: 5, y: 5 } });
      await screen.hasFocusOn(editor.getByRole('textbox'));
      await screen.keys('ControlOrMeta+End');
      await page.keyboard.type(words);
    },
  };
}
