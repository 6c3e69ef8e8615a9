import { expect, test } from 'vitest';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import { todoFieldDefinitions } from '@/shared/constants/listTemplates';
import { getTaskData } from '@/shared/entries/getTaskData';
import type { ElementCategoryName } from '@/shared/records/element';
import { hasTodoTag } from '@/shared/todoTags';
import { useTestServer } from '../../../../server/testing/useTestServer';
import { provideTodosServices } from '../testing/provideTodosServices';
import { createListMatching } from './createListMatching';

const [, stage, notes] = todoFieldDefinitions;

type Field = [name: string, type: ElementCategoryName, ...labels: string[]];

/** A list of the general app, with these fields after its title. */
async function prepare(...fields: Field[]) {
  const server = await useTestServer();
  const ada = await server.register('Ada');
  const base = server.callerWith(ada.token, 'base');
  const { id: workspaceAllId } = await base.call('POST workspaces', { body: { name: 'Team' } });
  const list = await base.call('POST workspaces/:workspaceAllId/lists', {
    params: { workspaceAllId },
    body: { name: 'Plan' },
  });
  const params = { listAllId: list.id };
  for (const [name, type, ...labels] of fields) {
    const elementData = labels.length ? { predefinedCategories: labels.map(name => ({ name })) } : {};
    const body = [{ name, elementcategory: elementCategoryByName(type).id, elementData }];
    await base.call('POST lists/:listAllId/elements', { params, body });
  }
  const services = await provideTodosServices(server, ada);
  await services.voxnik.getWorkspacesWithListsForMe();

  async function start() {
    const matching = createListMatching(services.scope, { list });
    await expect.poll(() => matching.listElements$.getValue() ?? matching.loadError$.getValue()).toBeTruthy();
    return matching;
  }
  /** The names of all that holds a role on the server. */
  async function stored() {
    const listElements = await ada.call('GET lists/:listAllId/elements', { params });
    const { todo, done } = getTaskData({ list: await ada.call('GET lists/:listAllId', { params }), listElements })!;
    const holders = todoFieldDefinitions.map(({ tag }) => listElements.filter(field => hasTodoTag(field, tag)));
    return [...holders, [todo!, done!]].map(each => each.map(({ name }) => name).join());
  }
  return { ...services, start, stored };
}

const status: Field = ['Status', 'Categories', 'New', 'Busy', 'Shipped'];

test('fields are matched in their order, and a second connection leaves no tag of the first', async () => {
  const { start, stored, voxnik } = await prepare(['Brief', 'Textfield'], ['Log', 'Textfield'], status, ['On', 'Date']);
  const first = await start();
  await first.connect();
  expect(await stored()).toEqual(['Title', 'Status', 'Brief', 'On', '', '', 'New,Shipped']);

  await voxnik.clearOfflineStorage();
  const second = await start();
  const offered = second.getSelectableElementsForDefinition(notes);
  expect(offered.map(({ name }) => name)).toEqual(['Brief', 'Log']);
  second.selectElementForDefinition(notes, offered[1]);
  second.selectLabel('todo', second.elementFor('stage')!.elementData.predefinedCategories![1]!);
  // The select dialog also answers when nothing was changed.
  second.selectElementForDefinition(stage, second.elementFor('stage'));
  await second.connect();
  expect(await stored()).toEqual(['Title', 'Status', 'Log', 'On', '', '', 'Busy,Shipped']);
});

test('choices with which no task could be ticked have a problem', async () => {
  const matching = await (await prepare(['Kind', 'Categories', 'Only'], status)).start();
  expect(matching.getProblem()).toBe('UNIVERSE.LABELS_MISSING');
  matching.selectElementForDefinition(stage, matching.getSelectableElementsForDefinition(stage)[1]);
  expect(matching.getProblem()).toBeUndefined();
  matching.selectLabel('done', matching.labelFor('todo')!);
  expect(matching.getProblem()).toBe('UNIVERSE.LABELS_ARE_EQUAL');
  matching.selectElementForDefinition(stage, null);
  expect(matching.getProblem()).toBe('UNIVERSE.STAGE_FIELD_MISSING');
});

test('after a failed load nothing counts as missing, and a double click creates one stage field', async () => {
  const { start, stored, setOnline } = await prepare();
  await setOnline(false);
  const matching = await start();
  expect(matching.listElements$.getValue()).toBeUndefined();

  await setOnline(true);
  await matching.load();
  await Promise.all([1, 2].map(() => matching.createListElementForDefinition(stage)));
  expect(matching.getSelectableElementsForDefinition(stage)).toHaveLength(1);
  await matching.connect();
  expect(await stored()).toEqual(['Title', 'Stage', '', '', '', '', 'To-Do,Done']);
});
