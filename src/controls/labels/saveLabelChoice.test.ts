import { expect, test } from 'vitest';
import { liveLabels } from '@/shared/fields/liveLabels';
import { valueOf } from '@/shared/records/entry';
import { openRelation } from '../testing/openRelation';
import { storedChoice, withNewLabel } from './labelChoice';
import { saveLabelChoice } from './saveLabelChoice';

test('two edits that began alike both keep their new label, in the field and on the entry', async () => {
  const { work, data, context, shown, listElement } = await openRelation('Categories');
  const listEntry = await work.add('Paint');
  const begun = storedChoice(listEntry, listElement);

  for (const newName of ['Home', ' Urgent '])
    await saveLabelChoice({ listEntry, listElement }, withNewLabel({ ...begun, newName }, listElement), begun);
  await context.flush();

  const names = (labels: { name: string }[] = []) => labels.map(({ name }) => name).sort();
  expect(names(liveLabels(data.elements(work.listId).get(listElement.uuid)))).toEqual(['Home', 'Urgent']);
  expect(names(valueOf(shown(listEntry), listElement, 'categories_sort'))).toEqual(['Home', 'Urgent']);
});
