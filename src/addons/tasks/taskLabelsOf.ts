import { apps } from '@/shared/constants/apps';
import { findByTag } from '@/shared/entries/getTaskData';
import { liveLabels } from '@/shared/fields/liveLabels';
import type { Category, Element } from '@/shared/records/element';

const { type: appType, resourceTags } = apps.base;
const parts = resourceTags.categories;

export type TaskPart = keyof typeof parts;

/** The field that says whether a task is done, or the first that could. */
export const taskFieldOf = (candidates: readonly Element[]): Element | undefined =>
  findByTag(candidates, appType, resourceTags.listElements.stage) ?? candidates[0];

/**
 * A field's labels for open and done, which are never the same one: those chosen by their uuids, else those that have
 * this part already, else the first and the last.
 */
export function taskLabelsOf(
  field: Element,
  chosen: Partial<Record<TaskPart, string>> = {},
): Record<TaskPart, Category> {
  const labels = liveLabels(field);
  const named = (part: TaskPart) =>
    labels.find(({ uuid }) => uuid === chosen[part]) ?? findByTag(labels, appType, parts[part]);
  const todo = named('todo');
  const done = named('done') ?? labels.findLast(label => label !== todo)!;
  return { done, todo: todo && todo !== done ? todo : labels.find(label => label !== done)! };
}
