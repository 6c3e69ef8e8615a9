import { expect, test } from 'vitest';
import { elements, userTags, views } from '../lists/tables';
import { useTestServer } from '../testing/useTestServer';

const tagsOf = (resource: { resourceTags: { appType: string; tag: string }[] }) =>
  resource.resourceTags.map(({ appType, tag }) => `${appType}:${tag}`).join();

test('a new to-do account has all that its first screen needs', async () => {
  const server = await useTestServer();
  const { user, folder, inbox, call } = await server.register('Zoë Li');

  expect(user).toMatchObject({ username: 'zoeli', initials: 'ZL', appInstances: [{ appType: 'todos' }] });
  expect(user.settings).toMatchObject({ welcomeDialogDismissed: false, soundEnabled: true });
  expect(user.settings).not.toHaveProperty('language');
  expect(folder.resourceTags).toEqual([{ appType: 'todos', tag: 'defaultFolder', isOwner: true, created_by: user.id }]);
  expect([tagsOf(inbox), inbox.isBuilding, inbox.isPublic]).toEqual(['todos:inbox', false, false]);
  expect((await call('GET users/me/sync-accesses')).map(access => access.roleId)).toEqual([
    'workspaceOwner',
    'listOwner',
  ]);

  const fields = elements(server.context).all({ listId: inbox.id }, 'sortOrder');
  expect(fields.map(tagsOf).join()).toBe(
    'todos:title,todos:stage,todos:notes,todos:dueDate,todos:assignments,todos:files',
  );
  expect(fields.filter(field => field.isPrimary)).toEqual([fields[0]]);
  const [todo, done] = fields[1]!.elementData.predefinedCategories!;
  expect([tagsOf(todo!), tagsOf(done!)]).toEqual(['todos:todo', 'todos:done']);
  expect(inbox.settings.tasks).toEqual({ listElementId: fields[1]!.id, todoId: todo!.id, doneId: done!.id });
  expect(userTags(server.context).count({ userId: user.id, isPrimary: true })).toBe(1);
  const personalViews = views(server.context).all({ userId: user.id, listId: null }, 'type');
  expect(personalViews.map(view => view.type)).toEqual([7, 8, 9, 14, 15, 16, 17]);
});

test('the general app tags its own folders and lists, which start with one text field', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann', { appType: 'base' });
  const list = await ann.createList('Books');

  expect([tagsOf(ann.folder), tagsOf(list)]).toEqual(['base:workspace', 'base:list']);
  expect(elements(server.context).all({ listId: list.id })).toMatchObject([{ elementcategory: 1, isPrimary: true }]);
});
