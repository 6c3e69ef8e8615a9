import { expect, test } from 'vitest';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { viewTypes } from '@/shared/constants/viewTypes';
import { newUuid } from '@/shared/uuid';
import type { ActionIdentifiers, ActionName, ActionPayload } from '../../core/protocol/actions';
import { expectSameOnceSaved, openAccount, pictureOf } from '../testing/openAccount';

/** Everything here is made by direct saves, whose answers have to be in the state when the dispatch ends. */
async function openScene() {
  const account = await openAccount();
  const { listId } = account.work;
  const send = <A extends ActionName>(action: A, identifiers: ActionIdentifiers<A>, payload: ActionPayload<A>) =>
    account.context.dispatch({ action, identifiers, payload, uuid: newUuid() });
  const fresh = () => ({ listId, uuid: newUuid() });
  const [view, filter] = [fresh(), fresh()];
  await send('CREATE_LIST_VIEW', view, { name: 'Second', type: viewTypes.LIST });
  await send('CREATE_LIST_FILTER', filter, { name: 'Mine', filterTree: {} });
  const folder = await send('CREATE_WORKSPACE', {}, { name: 'Home' });
  const garden = await send('CREATE_LIST', {}, { name: 'Garden', workspaceId: folder.id });
  await account.synchronize();
  return { ...account, send, fresh, listId, list: { id: listId }, view, filter, folder, garden };
}

type Scene = Awaited<ReturnType<typeof openScene>>;

const fieldOf = ({ work, listId }: Scene, tag: string) => ({ listId, uuid: work.field(tag).uuid });

const offline: Record<string, (scene: Scene) => Promise<unknown>> = {
  'views and filters': async ({ send, data, listId, view, filter }) => {
    const first = data.views(listId).all()[0]!;
    await send('UPDATE_LIST_VIEW', view, { name: 'Renamed' });
    await send('UPDATE_LIST_VIEW', view, { settings: { wide: true } });
    await send('REORDER_LIST_VIEW', { listId }, { toSortUuid: view.uuid, beforeAnchorUuid: null });
    await send('DEPRECATE_LIST_VIEW', { listId, uuid: first.uuid }, {});
    await send('UPDATE_LIST_FILTER', filter, { name: 'Ours' });
  },
  'a field renamed and then described, another deleted': async scene => {
    await scene.send('UPDATE_LIST_ELEMENT', fieldOf(scene, 'notes'), { name: 'Remarks' });
    await scene.send('UPDATE_LIST_ELEMENT', fieldOf(scene, 'notes'), { description: 'Anything' });
    await scene.send('DEPRECATE_LIST_ELEMENT', fieldOf(scene, 'files'), {});
  },
  'the order of fields and the primary one': async ({ send, listId, work: { field } }) => {
    await send('SORT_LIST_ELEMENT', { listId }, { toSortId: field('files').id, beforeAnchorId: field('title').id });
    await send('SET_LIST_ELEMENT_AS_PRIMARY', { listId }, { uuid: field('notes').uuid });
  },
  'the settings of a list and its folder': async ({ send, list, folder }) => {
    await send('UPDATE_LIST', list, { name: 'Job', iconClassNames: 'fa fa-tree' });
    await send('UPDATE_LIST_VISIBILITY', list, { visibility: 1 });
    await send('PUBLISH_LIST', list, {});
    await send('UPDATE_WORKSPACE', { id: folder.id }, { name: null, description: 'Ours' });
  },
  'a list put first': ({ send, listId, ada }) =>
    send('REORDER_LISTS_OF_WORKSPACE', { id: ada.folder.id }, { toSortId: listId, beforeAnchorId: -1 }),
  'a list moved to the end of a folder': ({ send, listId, folder }) =>
    send('MOVE_LIST_TO_WORKSPACE', {}, { listId, workspaceId: folder.id }),
  'a list moved to the top of a folder': ({ send, listId, folder }) =>
    send('MOVE_LIST_TO_WORKSPACE', {}, { listId, workspaceId: folder.id, beforeAnchorId: -1 }),
  'a member with a role of his own': async ({ send, context, listId, bob }) => {
    await context.write(draft => draft.users.set(bob.user));
    await send(
      'CREATE_LIST_ACCESS',
      { listId },
      { uuid: newUuid(), userId: bob.id, userUuid: bob.user.uuid, roleId: 'listUser' },
    );
  },
  'a member let in, given another role and removed, and then let in again': async ({ send, context, listId, bob }) => {
    await context.write(draft => draft.users.set(bob.user));
    const [first, second] = [newUuid(), newUuid()];
    await send('CREATE_LIST_ACCESS', { listId }, { uuid: first, userId: bob.id, userUuid: bob.user.uuid });
    await send('DELETE_LIST_ACCESS', { listId }, { uuid: first });
    await send('CREATE_LIST_ACCESS', { listId }, { uuid: second, userId: bob.id, userUuid: bob.user.uuid });
    await send('UPDATE_LIST_ACCESS', { listId }, { uuid: second, roleId: 'listUser' });
  },
  'the own account': async ({ send }) => {
    await send('UPDATE_CURRENT_USER', {}, { fullname: 'Ada L' });
    await send('UPDATE_USER_SETTINGS', {}, { soundEnabled: false, userTagsInfoDismissed: true });
    await send('UPDATE_CURRENT_USER_BACKGROUND', {}, { backgroundId: 1, dark: true });
    await send('UPDATE_CURRENT_USER_BACKGROUND', {}, { backgroundId: 2 });
    await send('RESET_ONBOARDING', {}, {});
    await send('CREATE_EMAIL', {}, { email: 'second@example.com' });
    await send('ACCEPT_TERMS', {}, new Date());
  },
};

test.each(Object.entries(offline))('offline, the device shows what the server will do: %s', async (_, story) => {
  const scene = await openScene();
  await expectSameOnceSaved(scene, () => story(scene));
});

const direct: Record<string, (scene: Scene) => Promise<unknown>> = {
  'a new field and its copy': async ({ send, fresh }) => {
    const [field, copy] = [fresh(), fresh()];
    await send('CREATE_LIST_ELEMENT', field, { name: 'Cost', elementcategory: elementCategoryIds.Number });
    const newElementParams = { uuid: copy.uuid, name: 'Price' };
    await send('COPY_LIST_ELEMENT', copy, { uuidOfElementToCopy: field.uuid, newElementParams });
  },
  'a new label': scene => {
    const { elementData } = scene.work.field('stage');
    const predefinedCategories = [...elementData.predefinedCategories!, { name: 'Later', colorHex: '#112233' }];
    const changes = { elementData: { ...elementData, predefinedCategories } };
    return scene.send('UPDATE_LIST_ELEMENT', fieldOf(scene, 'stage'), changes);
  },
  'a deleted filter': ({ send, filter }) => send('DEPRECATE_LIST_FILTER', filter, {}),
  'lists in and out of the archive': async ({ send, list, garden, synchronize }) => {
    for (const { id } of [list, garden]) await send('DEPRECATE_LIST', { id }, {});
    await send('RESTORE_LIST', list, {});
    await send('DELETE_LIST', { id: garden.id }, {});
    // The offline copy has ended with the list.
    await synchronize();
  },
  'a deleted folder': ({ send, folder }) => send('DEPRECATE_WORKSPACE', { id: folder.id }, {}),
  'a deleted folder with a list of somebody else, who shares it': async ({ send, folder, ada, bob, synchronize }) => {
    await ada.call('POST workspaces/:workspaceAllId/accesses', {
      params: { workspaceAllId: folder.id },
      body: { userId: bob.id, userUuid: bob.user.uuid },
    });
    await bob.share(await bob.createList('Diary', folder.id), ada);
    await synchronize();
    await send('DEPRECATE_WORKSPACE', { id: folder.id }, {});
    await synchronize();
  },
  'a stranger let in': ({ send, listId, bob }) =>
    send('CREATE_LIST_ACCESS', { listId }, { uuid: newUuid(), userId: bob.id, userUuid: bob.user.uuid }),
  'copies, and an emptied trash': async ({ send, work, listId }) => {
    const [a, b] = [await work.add('A'), await work.add('B')];
    await send('COPY_LIST_ENTRIES', { listId }, { listEntryUuids: [a.uuid] });
    await send('DEPRECATE_LIST_ENTRIES', { listId }, { listEntryUuids: [b.uuid], shouldDeleteAll: true });
    await send('DELETE_LIST_ENTRIES', { listId }, { listEntryUuids: [a.uuid], shouldDeleteAll: true });
  },
};

test.each(Object.entries(direct))('a direct save leaves the device as the server is: %s', async (_, story) => {
  const scene = await openScene();
  const before = pictureOf(scene);
  await story(scene);
  const after = pictureOf(scene);
  expect(after).not.toEqual(before);
  expect(after).toEqual(pictureOf(await scene.openDevice()));
});
