import type { Screen } from './screenOf';

/** The open list's filter and its bulk changes in the general app. */
export function filtersOf({ page, named, press, answer }: Screen) {
  const button = page.locator('.voxnik-filter-button > button').first();
  const term = (field: string) => named('group', field);
  const pick = (option: string) => named('option', option).click();

  return {
    button,
    term,
    pick,
    says: (words: string) => named('button', `Filters: ${words}`).waitFor(),
    clear: () => page.locator('.voxnik-filter-button > button').nth(1).click(),

    async add(field: string) {
      await press('Add Condition');
      await pick(field);
      await named('listbox', 'Choose a field').waitFor({ state: 'detached' });
    },

    async compare(field: string, comparison: string) {
      await term(field).locator('.voxnik-filter-term__heading').click();
      await pick(comparison);
    },

    /** From the list's settings, so for all that pass the filter. */
    async beginBulkChange(field: string) {
      await press('Bulk action');
      await named('button', 'Title').click();
      await pick(field);
    },

    async confirmBulkChange() {
      await press('Change');
      await answer('Change');
      await named('tab', 'Replace').waitFor({ state: 'detached' });
    },
  };
}
