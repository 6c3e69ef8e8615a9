import { expect, test } from 'vitest';
import { elementCategories } from '@/shared/constants/elementCategories';
import { valueOf } from '@/shared/records/entry';
import { useTestServer } from '../testing/useTestServer';
import { addGeneralSample } from './addGeneralSample';

test("the general app's sample has every type of field, with results and relations that work", async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann', { appType: 'base' });
  const { list, fields } = addGeneralSample(server.context, ann.id);
  expect(new Set(Object.values(fields).map(field => field.elementcategory)).size).toBe(elementCategories.length);

  const entries = await ann.call('POST lists/:listAllId/entries/filter', { params: { listAllId: list.id }, body: {} });
  const design = entries.find(entry => entry.displayString === 'Design the new home page')!;
  const related = (field: { uuid: string }) =>
    valueOf(design, field, 'references_sort')!.map(each => each.displayString);
  expect(valueOf(design, fields.Cost, 'value')).toBe(1920);
  expect([fields.Page, fields.Subitems, fields.Dependencies].map(related)).toEqual([
    ['Home'],
    ['Photograph the workshop', 'Draw icons for the services'],
    ['Choose type and colours'],
  ]);
});
