import { toggleTask } from '@/entries/tasks/toggleTask';
import { t } from '@/localization/t';
import type { PhoneIntent } from '@/platform/phone/PhoneShell';
import { goToEntryState } from '@/platform/url/routeTargets';
import { entryIdOf } from '@/shared/entries/entryIdOf';
import { isTaskDone } from '@/shared/entries/isTaskDone';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { TextKey } from '@/shared/texts/TextKey';
import { GlobalAddEntryService, ToastService, VoxnikStore, VoxnikUserTagsService } from '@/shell/services';
import { taskDataOf } from '@/shell/taskDataOf';

interface Task {
  list: List;
  listEntry: Entry;
}

const confirm = (text: TextKey) =>
  void ToastService().create({ type: 'success', title: t(text), timeout: 5000, showOkayButton: true });

async function markAsDone({ list, listEntry }: Task) {
  const taskData = taskDataOf({ list, listElements: await VoxnikStore().elements({ listId: list.id }).load() });
  if (!taskData) throw new Error('Tried to check entry without task data.');
  // The widget may still show a task as open that was done since.
  if (isTaskDone(listEntry, taskData) || (await toggleTask({ list, listEntry, taskData }))) confirm('MARKED_AS_DONE');
}

async function toggleStar({ listEntry }: Task) {
  // Loaded from the data layer, because the app may have been started for this and its screens have no tags yet.
  const [tags, assignments] = await Promise.all([
    VoxnikStore().userTags().load(),
    VoxnikStore().userTagAssignments().load(),
  ]);
  const id = entryIdOf(listEntry);
  const held = assignments.find(each => each.listId === listEntry.listId && each.listEntryId === id)?.tagIds ?? [];
  const changed = tags.filter(tag => (held.length > 0 ? held.includes(tag.id) : tag.isPrimary));
  if (changed.length === 0) return;
  await Promise.all(changed.map(tag => VoxnikUserTagsService().setTag(listEntry, tag, held.length === 0)));
  confirm(held.length === 0 ? 'ASSIGNED_DEFAULT_USER_TAG' : 'REMOVED_DEFAULT_USER_TAG');
}

const onTask =
  (act?: (task: Task) => Promise<unknown>) =>
  async ({ VOXNIK_ENTRY_UUID, VOXNIK_LIST_ID }: Record<string, unknown>) => {
    if (!VOXNIK_ENTRY_UUID || !VOXNIK_LIST_ID) return;
    const [uuid, listId] = [String(VOXNIK_ENTRY_UUID), Number(VOXNIK_LIST_ID)];
    const [list, listEntry] = await Promise.all([
      VoxnikStore().list({ id: listId }).load(),
      VoxnikStore().entry({ uuid, listId }).load(),
    ]);
    await goToEntryState({
      listShortId: list.shortId,
      entryShortId: listEntry.shortId ?? uuid,
      entryName: listEntry.displayString,
    });
    await act?.({ list, listEntry });
  };

async function addTask({ VOXNIK_SELECTED_LIST_KEY: key }: Record<string, unknown>) {
  // The key may be that of a smart list, to which no tasks can be added.
  const id = Number(/^list_(\d+)/.exec(String(key))?.[1] ?? 0);
  const selectedList = id > 0 ? await VoxnikStore().list({ id }).load().catch(console.warn) : undefined;
  await GlobalAddEntryService().openDialog({ selectedList: selectedList || undefined });
}

const actions: Record<string, (extras: Record<string, unknown>) => Promise<unknown>> = {
  VOXNIK_OPEN_ENTRY: onTask(),
  VOXNIK_CHECK_TASK: onTask(markAsDone),
  VOXNIK_TOGGLE_ENTRY_USER_TAG: onTask(toggleStar),
  VOXNIK_ADD_ENTRY: addTask,
};

export const isWidgetIntent = ({ action }: PhoneIntent) => Object.hasOwn(actions, action ?? '');

/** What a tap in the widget asks of the app. */
export const runWidgetIntent = ({ action, extras = {} }: PhoneIntent) => actions[action!]!(extras);
