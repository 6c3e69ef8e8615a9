/*
 * Tests the settings controller without its dialog, against a list that has a number field. One
 * test adds a field and the other changes the saved one while a colleague edits it too.
 */
import { expect, test } from 'vitest';
import { loadLaterTexts } from '@/localization/textTables';
import type { Element } from '@/shared/records/element';
import { stayOpen } from '@/ui/dialogs/DialogHandle';
import { openRelation } from '../testing/openRelation';
import { createElementSettings } from './createElementSettings';

/**
 * The texts are loaded first, because the tests compare proposed names word for word. `element` is
 * passed in both modes, but the controller reads it only for 'change'.
 */
async function openSettings(modus: 'add' | 'change') {
  await loadLaterTexts();
  const { scope, other, listElement: element, ada } = await openRelation('Number');
  const c = createElementSettings(scope, { list: other.list, modus, element, elements: await other.fields() });
  const choose = (key: string) => c.selectType(c.types.find(type => type.key === key)!);
  return { c, choose, other, element, ada };
}

test('a proposed name follows the type, a typed one stays, and none is not saved', async () => {
  const { c, choose, other } = await openSettings('add');
  choose('number');
  expect(c.copy$.getValue().name).toBe('Number 2');
  choose('link');
  expect(c.copy$.getValue().name).toBe('Link');

  // A single space is trimmed to nothing, so it counts as no name.
  c.change({ name: ' ' });
  expect(await c.submit()).toBe(stayOpen);
  expect(c.lacksName$.getValue()).toBe(true);
  c.change({ name: 'Paid' });
  choose('checkbox');
  c.changeSettings({ businessData: { checked: true } });
  const { uuid } = (await c.submit()) as Element;
  expect((await other.fields()).at(-1)).toMatchObject({ uuid, name: 'Paid', businessData: { checked: true } });
});

test('the way back to the saved type drops the edits, and a save leaves what a colleague changed', async () => {
  const { c, choose, other, element, ada } = await openSettings('change');
  c.change({ name: 'Dropped' });
  choose('textfield');
  expect(c.needsMigration()).toBe(true);
  // Returning to the saved type puts the saved field back, which also undoes the name 'Dropped'.
  choose('number');
  expect(c.isChanged()).toBe(false);

  await ada.call('PUT lists/:listAllId/elements/:elementAllId', {
    params: other.atField(element),
    body: { name: 'Price', elementData: { format: { name: 'integer' } } },
  });
  // The copy still holds the old name and format. The name is unchanged and so not sent, but
  // `elementData` is sent whole. That 'integer' survives shows that the update is merged against
  // the version it started from.
  c.change({ description: 'Net' });
  c.changeSettings({ elementData: { placeholder: '0' } });
  await c.submit();
  await expect
    .poll(async () => (await other.fields()).at(-1))
    .toMatchObject({
      name: 'Price',
      description: 'Net',
      elementData: { format: { name: 'integer' }, placeholder: '0' },
    });
});
