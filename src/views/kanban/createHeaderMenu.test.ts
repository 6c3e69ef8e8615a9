import { expect, test } from 'vitest';
import { Scope } from '@/shell/Scope';
import { createHeaderMenu } from './createHeaderMenu';
import { openBoard } from './testing/openBoard';

test('a column takes over the name that others give it, unless somebody is typing one', async () => {
  const { fields, home, voxnik, start } = await openBoard(({ labels }) => ({ sortByX: labels.shortId }));
  const menu = createHeaderMenu(new Scope(), { board: await start(), axis: 'x', place: { x: [home] } });
  const renameTo = (...names: string[]) => {
    const predefinedCategories = fields.labels.elementData.predefinedCategories!.map((label, index) => ({
      ...label,
      name: names[index]!,
    }));
    return voxnik.dispatch(
      voxnik.element(fields.labels).update({ elementData: { predefinedCategories } }, { from: fields.labels }),
    );
  };
  await renameTo('House', 'Urgent');
  await expect.poll(() => menu.inputModel.getValue()).toBe('House');
  menu.inputModel.setValue('Gar');
  await renameTo('House', 'Now');
  await expect.poll(() => menu.targets().map(({ name }) => name)).toContain('Now');
  menu.inputModel.setValue(`${menu.inputModel.getValue()}den`);
  await menu.renameKanbanList();
  await expect.poll(menu.joinedName).toBe('Garden');
});
