import type { Context } from '../core/Context';
import type { ImportedEntry } from './buildImportedList';
import { requireAsana } from './outsideServices';
import { pathStep, readFromService, withQuery } from './readFromService';
import { checklistOf, dayValue, notesWithLinks, timeValue } from './taskValues';

interface Task {
  gid: string;
  name: string;
  notes?: string;
  completed?: boolean;
  due_on?: string | null;
  due_at?: string | null;
  assignee?: { email?: string } | null;
  num_subtasks?: number;
}

interface Attachment {
  name?: string;
  /** Where a signed-in person finds it; the other one soon ends. */
  permanent_url?: string | null;
  view_url?: string | null;
}

interface Reader {
  token: string;
  timezone: string;
  /** The account with this address, if there is one. */
  personAt(address: string): number | undefined;
}

/** Steps and attachments are asked for task by task, and the service answers 50 questions at a time. */
const tasksAtOnce = 20;
const mostPages = 5000;

/** The projects of whoever the token belongs to, by version 1.0 of the service's interface. */
export function openAsana(c: Pick<Context, 'settings'>, { token, timezone, personAt }: Reader) {
  const base = `${requireAsana(c).url}/api/1.0`;
  const ask = <Data>(path: string, query: Parameters<typeof withQuery>[1]) =>
    readFromService<{ data: Data; next_page?: { offset?: string } | null }>(
      'Asana',
      withQuery(`${base}/${path}`, query),
      `Bearer ${token}`,
    );

  async function* pages<Item>(path: string, fields: string, query: { parent?: string; limit?: number } = {}) {
    let offset: string | undefined;
    for (let page = 0; page < mostPages; page++) {
      const { data, next_page } = await ask<Item[]>(path, { limit: 100, ...query, opt_fields: fields, offset });
      yield data;
      offset = next_page?.offset;
      if (!offset) return;
    }
  }
  async function all<Item>(...question: Parameters<typeof pages>): Promise<Item[]> {
    const found: Item[] = [];
    for await (const items of pages<Item>(...question)) found.push(...items);
    return found;
  }

  async function entryOf(task: Task): Promise<ImportedEntry> {
    const [steps, attachments] = await Promise.all([
      task.num_subtasks ? all<Task>(`tasks/${pathStep(task.gid)}/subtasks`, 'name,completed') : [],
      all<Attachment>('attachments', 'name,permanent_url,view_url', { parent: task.gid }),
    ]);
    const links = attachments.map(({ name, permanent_url, view_url }) => ({ name, url: permanent_url ?? view_url }));
    const person = task.assignee?.email && personAt(task.assignee.email);
    return {
      values: {
        title: { text: task.name },
        stage: { labels: [task.completed ? 'done' : 'todo'] },
        notes: { text: notesWithLinks(task.notes, links) },
        dueDate: task.due_at ? timeValue(task.due_at) : dayValue(task.due_on, timezone),
        ...(person && { assignments: { persons: [person] } }),
      },
      checklists: checklistOf(steps.map(({ name, completed = false }) => ({ text: name, checked: completed }))),
    };
  }

  return {
    nameOf: async (gid: string) =>
      (await ask<{ name: string }>(`projects/${pathStep(gid)}`, { opt_fields: 'name' })).data.name,

    async *entriesOf(gid: string): AsyncGenerator<ImportedEntry> {
      const fields = 'name,notes,completed,due_on,due_at,assignee.email,num_subtasks';
      const query = { limit: tasksAtOnce };
      for await (const tasks of pages<Task>(`projects/${pathStep(gid)}/tasks`, fields, query))
        yield* await Promise.all(tasks.map(entryOf));
    },
  };
}
