import { expect } from 'vitest';
import type { Screen } from './screenOf';

/** The fields page of a list's dialog, and the dialog of one field. */
export function fieldsOf({ page, named, press, dialog }: Screen) {
  const startingWith = (name: string) => new RegExp(`^${name}`);
  const row = (name: string) => named('button', name, dialog);
  const movable = page.locator('.voxnik-ui-drag-and-drop__item:not(.gu-mirror) .voxnik-ui-list__row__title');

  async function chooseType(type: string) {
    await dialog.locator('.voxnik-element-settings__type').click();
    await named('option', startingWith(type)).click();
    await page.getByRole('option', { name: startingWith(type) }).waitFor({ state: 'detached' });
  }

  return {
    row,
    chooseType,
    name: named('textbox', 'Name'),
    formula: named('combobox', 'Formula'),

    async openFieldsOf(list: string) {
      await named('button', list, page.getByRole('heading', { level: 1 })).click();
      await press('Fields');
    },

    async begin(type: string, name: string) {
      await press('Add Custom Field');
      await named('textbox', 'Name').fill(name);
      if (type !== 'Text') await chooseType(type);
    },

    async create(name: string) {
      await press('Create');
      await named('button', 'Create').waitFor({ state: 'detached' });
      await row(name).waitFor();
    },

    hasFields: (...names: string[]) => expect.poll(() => dialog.locator(movable).allInnerTexts()).toEqual(names),
    hasSuggestions: (...names: string[]) =>
      expect.poll(() => page.locator('[role=option] .voxnik-ui-list__row__title').allInnerTexts()).toEqual(names),
  };
}
