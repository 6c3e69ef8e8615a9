import { chunk } from 'es-toolkit';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { textOfHtml } from '../mail/textOfHtml';
import type { ImportedEntry } from './buildImportedList';
import { requireMicrosoft } from './outsideServices';
import { pathStep, readFromService, withQuery } from './readFromService';
import { checklistOf, dayValue, notesWithLinks } from './taskValues';

interface Page<Item> {
  value: Item[];
  '@odata.nextLink'?: string;
}

interface Step {
  displayName: string;
  isChecked: boolean;
}

interface LinkedResource {
  displayName?: string | null;
  webUrl?: string | null;
}

interface Task {
  id: string;
  title: string;
  status: string;
  body?: { content: string; contentType: string };
  /** A day, as its midnight in the zone where it was chosen, told in UTC. */
  dueDateTime?: { dateTime: string } | null;
  checklistItems?: Step[];
  linkedResources?: LinkedResource[];
}

const mostPages = 1000;
/** Each task needs two further questions, and the service answers four at a time. */
const tasksAtOnce = 2;

/** The lists of whoever the token belongs to, by version 1.0 of Microsoft Graph. */
export function openMicrosoftToDo(c: Pick<Context, 'settings'>, token: string) {
  const { graphUrl } = requireMicrosoft(c);
  const lists = `${graphUrl}/v1.0/me/todo/lists`;

  async function* pages<Item>(address: string): AsyncGenerator<Item[]> {
    let next: string | undefined = address;
    for (let page = 0; next && page < mostPages; page++) {
      // The next page's address is part of the answer, and the token goes nowhere else.
      if (new URL(next, graphUrl).origin !== new URL(graphUrl).origin)
        throw new Refusal('BAD_REQUEST', 'Microsoft To Do gave an answer that leads elsewhere.');
      const answer: Page<Item> = await readFromService('Microsoft To Do', next, `Bearer ${token}`);
      yield answer.value;
      next = answer['@odata.nextLink'];
    }
  }
  async function all<Item>(address: string): Promise<Item[]> {
    const found: Item[] = [];
    for await (const items of pages<Item>(address)) found.push(...items);
    return found;
  }

  async function entryOf(task: Task, listAddress: string, timezone: string): Promise<ImportedEntry> {
    const address = `${listAddress}/tasks/${pathStep(task.id)}`;
    const [steps, links] = await Promise.all([
      task.checklistItems ?? all<Step>(`${address}/checklistItems`),
      task.linkedResources ?? all<LinkedResource>(`${address}/linkedResources`),
    ]);
    const { content = '', contentType = 'text' } = task.body ?? {};
    const notes = contentType === 'html' ? await textOfHtml(content) : content;
    const due = task.dueDateTime && `${task.dueDateTime.dateTime.slice(0, 19)}Z`;
    return {
      values: {
        title: { text: task.title },
        stage: { labels: [task.status === 'completed' ? 'done' : 'todo'] },
        notes: {
          text: notesWithLinks(
            notes,
            links.map(({ displayName, webUrl }) => ({ name: displayName, url: webUrl })),
          ),
        },
        dueDate: dayValue(due, timezone),
      },
      checklists: checklistOf(steps.map(({ displayName, isChecked }) => ({ text: displayName, checked: isChecked }))),
    };
  }

  return {
    lists: async () =>
      (await all<{ id: string; displayName: string }>(lists)).map(({ id, displayName }) => ({ id, name: displayName })),

    async *entriesOf(
      listId: string,
      { includeCompletedTasks, timezone }: { includeCompletedTasks: boolean; timezone: string },
    ): AsyncGenerator<ImportedEntry> {
      const address = `${lists}/${pathStep(listId)}`;
      for await (const tasks of pages<Task>(withQuery(`${address}/tasks`, { $top: 100 }))) {
        const wanted = tasks.filter(({ status }) => includeCompletedTasks || status !== 'completed');
        for (const some of chunk(wanted, tasksAtOnce))
          yield* await Promise.all(some.map(task => entryOf(task, address, timezone)));
      }
    },
  };
}
