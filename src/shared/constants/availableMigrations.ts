import type { ElementCategoryName } from '../records/element';

/** Into which types a field of each type can be converted. */
export const availableMigrations: Readonly<Partial<Record<ElementCategoryName, readonly ElementCategoryName[]>>> = {
  Textfield: ['Number', 'Link', 'Date', 'Checkbox', 'Categories'],
  Number: ['Textfield', 'Checkbox', 'Categories'],
  Link: ['Textfield'],
  Date: ['Textfield'],
  Checkbox: ['Textfield', 'Number', 'Categories'],
  Categories: ['Textfield'],
  Formula: ['Textfield', 'Number'],
  Persons: ['Textfield', 'Categories'],
  References: ['Textfield', 'Categories'],
};
