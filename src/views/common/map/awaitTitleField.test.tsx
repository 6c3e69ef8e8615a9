import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Scope } from '@/shell/Scope';
import { mount } from '@/testing/mount';
import { awaitTitleField } from './awaitTitleField';

const later = () => new Promise(resolve => setTimeout(resolve, 50));

test.each([
  ['', 'Milk and bread'],
  ['from the filter', 'Milk and bread'],
])('what is typed before the field with "%s" has come begins its title', async (filledIn, expected) => {
  const scope = new Scope();
  await mount(<div class="voxnik-badge-title-input" contenteditable="plaintext-only" />);
  const field = document.querySelector<HTMLElement>('.voxnik-badge-title-input')!;
  field.textContent = filledIn;

  const titleField = awaitTitleField(scope);
  await userEvent.keyboard('Milk');
  const coming = titleField.hasCome();
  await later();
  field.focus();
  await coming;
  await userEvent.keyboard(' and bread');
  expect(field.textContent).toBe(expected);
  scope.destroy();
});
