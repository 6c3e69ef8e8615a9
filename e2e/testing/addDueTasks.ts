import { createEntry } from '@/shared/entries/createEntry';
import { getListEntryUpdateOrCreateParams } from '@/shared/entries/getListEntryUpdateOrCreateParams';
import { assigneeFieldOf, dueDateFieldOf } from '@/shared/entries/taskFields';
import { valueKey } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { change } from '../../server/core/change';
import { editEntries } from '../../server/entries/editEntries';
import type { TestServer } from '../../server/testing/startTestServer';

/** `due` names its zone's offset. At 00:00 there it is a day without a time. */
export type DueTask = [title: string, due?: string, assignee?: { id: number }];

/** Like `addTasks`, with a due date and a person for each. */
export function addDueTasks(server: TestServer, listId: number, tasks: DueTask[]): void {
  const fill: Parameters<typeof editEntries>[2] = edit => {
    const listElements = edit.schema.elements;
    const [dateField, peopleField] = [dueDateFieldOf(listElements)!, assigneeFieldOf(listElements)!];
    for (const [index, [text, due, assignee]] of tasks.entries()) {
      createEntry(edit, {
        ...getListEntryUpdateOrCreateParams({ text, listElements }),
        uuid: newUuid(),
        sortOrder: (index + 1) * 1024,
        [valueKey(dateField, 'date')]: due ? new Date(due).toISOString() : null,
        [valueKey(dateField, 'hasTime')]: !!due && !due.includes('T00:00'),
        [valueKey(peopleField, 'persons')]: assignee ? [assignee.id] : [],
      });
    }
  };
  change(server.context, { user: null, appType: 'todos' }, c => editEntries(c, listId, fill, { isQuiet: true }));
}
