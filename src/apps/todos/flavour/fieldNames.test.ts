import { expect, test } from 'vitest';
import { languages } from '@/shared/constants/languages';
import type { Element } from '@/shared/records/element';
import { VoxnikStore } from '@/shell/services';
import { learnLanguages } from '../../../../server/core/speech';
import { useTestServer } from '../../../../server/testing/useTestServer';
import { provideTodosServices } from '../testing/provideTodosServices';
import { withTranslatedFields } from './fieldNames';

test('fields and labels speak the language of the reader, whoever made the list, unless somebody has renamed them', async () => {
  await learnLanguages();
  const server = await useTestServer();
  const ann = await server.register('Ann');
  await provideTodosServices(server, ann);
  const voxnik = withTranslatedFields(VoxnikStore());
  const namesOf = (fields: Element[]) =>
    fields.flatMap(({ name, elementData }) => [
      name,
      ...(elementData.predefinedCategories ?? []).map(each => each.name),
    ]);
  const english = ['Title', 'Stage', 'To-Do', 'Done', 'Notes', 'Due Date', 'Assigned To', 'Attachments'];

  for (const language of Object.keys(languages)) {
    const list = await ann.call('POST workspaces/:workspaceAllId/lists', {
      params: { workspaceAllId: ann.folder.id },
      headers: { 'accept-language': language },
      body: { name: language },
    });
    expect([language, ...namesOf(await voxnik.elements({ listId: list.id }).load())]).toEqual([language, ...english]);
  }

  const listId = ann.inbox.id;
  const told = new Promise<string[]>(resolve =>
    voxnik.elements({ listId }).subscribe(({ elements }) => resolve(namesOf(elements))),
  );
  const field = (await voxnik.elements({ listId }).load())[3]!;
  await voxnik.dispatch(voxnik.element(field).update({ name: 'Deadline' }));
  expect(await told).toEqual(english.with(5, 'Deadline'));
});
