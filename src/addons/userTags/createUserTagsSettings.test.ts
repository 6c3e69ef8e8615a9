import { expect, test } from 'vitest';
import { provideTodosServices } from '@/apps/todos/testing/provideTodosServices';
import { userAddons } from '@/shared/constants/addons';
import { VoxnikUserTagsService } from '@/shell/services';
import { useTestServer } from '../../../server/testing/useTestServer';
import { getUserAddon } from '../getUserAddon';
import { createUserTagsSettings } from './createUserTagsSettings';
import { provideUserTags } from './provideUserTags';

test('the copy follows the tags until it is edited, and its save keeps what another device has made', async () => {
  const server = await useTestServer();
  const ada = await server.register('Ada');
  const { scope, hearPushes, setOnline } = await provideTodosServices(server, ada);
  provideUserTags(scope);
  await hearPushes();
  const settings = createUserTagsSettings(scope, getUserAddon(userAddons.USER_TAGS.id));
  const shown = () => settings.shownTags$.getValue();
  const namesOf = (tags: { name: string }[]) => tags.map(tag => tag.name);
  const createElsewhere = (name: string) => ada.call('POST users/me/tags', { body: { name, colorHex: '#112233' } });

  for (const name of ['Work', 'Old']) await createElsewhere(name);
  await expect.poll(() => namesOf(shown())).toEqual(['Favorite', 'Work', 'Old']);
  expect(settings.hasChanges()).toBe(false);

  settings.newName$.setValue('Slip');
  settings.createTag();
  const [favorite, work, old, slip] = shown();
  for (const tag of [favorite!, old!, slip!]) settings.deleteTag(tag);
  settings.change(work!, { name: ' ' });
  settings.reorder(shown().toReversed());
  settings.newName$.setValue('Home');
  await createElsewhere('Garden');
  await expect.poll(() => namesOf(VoxnikUserTagsService().getTags())).toContain('Garden');

  await setOnline(false);
  await expect(settings.save()).rejects.toMatchObject({ name: 'Not Available Offline' });
  await setOnline(true);
  await settings.save();
  const stored = namesOf((await ada.call('GET users/me/tags-and-assignments')).tags);
  expect(stored.filter(name => name !== 'Garden')).toEqual(['Work', 'Favorite', 'Home']);
  expect(stored).toContain('Garden');
});
