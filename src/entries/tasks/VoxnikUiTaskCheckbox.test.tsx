import { afterEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import type { TaskData } from '@/shared/entries/getTaskData';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { VoxnikStore } from '@/shell/services';
import { SoundService } from '@/shell/device/SoundService';
import { mount } from '@/testing/mount';
import { toggleTask } from './toggleTask';
import { VoxnikUiTaskCheckbox } from './VoxnikUiTaskCheckbox';

const list = { id: 1, workspaceId: 2 } as List;
const taskData = {
  listElement: { id: 9 },
  listElementKey: 'stage',
  todo: { id: 3, name: 'To Do' },
  done: { id: 4, name: 'Done' },
} as TaskData;
const task = (stage: number[], more?: object) =>
  ({ uuid: 'milk', listId: 1, displayString: 'Milk', stage, ...more }) as unknown as Entry;

/** Sounds and dispatched actions, in their order. */
function recordEffects(isAllowed = true) {
  const effects: unknown[] = [];
  vi.spyOn(SoundService, 'isSoundEnabled').mockReturnValue(true);
  vi.spyOn(SoundService, 'playTaskCompleteSound').mockImplementation(async () => void effects.push('sound'));
  const store = {
    currentUser: () => ({ checkPermissions: () => (isAllowed ? Promise.resolve() : Promise.reject(new Error())) }),
    entry: () => ({ update: (update: object) => ({ update }), reorder: (reorder: object) => ({ reorder }) }),
    dispatch: async (action: object) => effects.push(action),
  };
  VoxnikStore.provide(() => store as never);
  return effects;
}

afterEach(() => vi.restoreAllMocks());

const update = (id: number) => ({ update: { stage: [id], updated_at: expect.any(Date) } });
const reorder = (id: number, shouldBeLastInGroup: boolean) => ({
  reorder: { valuesX: [id], elementIdX: 9, beforeAnchorUuid: null, shouldBeLastInGroup },
});

test.each([
  { name: 'an open task', listEntry: task([3]), expected: [update(4), 'sound'] },
  { name: 'a done task', listEntry: task([4]), expected: [update(3)] },
  { name: 'done as a second label', listEntry: task([7, 4]), expected: [update(4), 'sound'] },
  { name: 'to the top', listEntry: task([3]), reorderOnCheck: true, expected: [reorder(4, false), 'sound'] },
  { name: 'to the end', listEntry: task([4]), reorderOnCheck: true, expected: [reorder(3, true)] },
  { name: 'without the right', listEntry: task([3]), isAllowed: false, expected: [] },
  { name: 'an occurrence that is only shown', listEntry: task([3], { occurrence: { ruleId: 1 } }), expected: [] },
])('toggling: $name', async ({ listEntry, reorderOnCheck, isAllowed, expected }) => {
  const effects = recordEffects(isAllowed);
  await toggleTask({ list, listEntry, taskData, reorderOnCheck });
  expect(effects).toEqual(expected);
});

test('the box follows its entry and not the click', async () => {
  const effects = recordEffects();
  const onChange = vi.fn();
  const box = (stage: number) => <VoxnikUiTaskCheckbox {...{ list, taskData, onChange }} listEntry={task([stage])} />;
  const { rerender } = await mount(box(3));

  await page.getByRole('checkbox', { name: 'Milk' }).click();
  await expect.poll(() => effects).toEqual([update(4), 'sound']);
  await expect.element(page.getByTitle('Mark Task as done')).not.toBeChecked();

  rerender(box(4));
  await expect.element(page.getByTitle('Mark Task as to do')).toBeChecked();
  expect(onChange.mock.calls).toEqual([[true]]);
});

test('Space ticks when it goes down, and once however long it is held', async () => {
  const effects = recordEffects();
  await mount(<VoxnikUiTaskCheckbox {...{ list, taskData }} listEntry={task([4])} />);
  page.getByRole('checkbox').element().focus();
  await userEvent.keyboard('{Space>3}');
  await expect.poll(() => effects).toEqual([update(3)]);
  await userEvent.keyboard('{/Space}');
  expect(effects).toHaveLength(1);
});
