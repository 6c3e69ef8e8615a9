import { expect } from 'vitest';
import type { Screen } from './screenOf';

/** The sections of the general details, each by its name. */
export function entryDetailsOf({ details, named, choose }: Screen) {
  const section = (name: string) => named('group', name, details);
  const names = details.locator('.voxnik-entry-details__name');
  return {
    section,
    nameOf: (name: string) => section(name).locator('.voxnik-entry-details__name'),
    valueOf: (name: string) => section(name).locator('.voxnik-entry-details__value'),

    async addPart(row: string) {
      await named('button', 'Add', details).click();
      await choose(row);
    },

    beginsWithFields: (...first: string[]) =>
      expect.poll(async () => (await names.allInnerTexts()).slice(0, first.length)).toEqual(first),
  };
}
