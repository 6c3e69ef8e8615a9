import { Refusal } from '../core/Refusal';
import { isRecord } from '../core/shapes';
import { t } from '../core/speech';
import type { ImportedEntry } from './buildImportedList';
import { checklistOf, dayValue } from './taskValues';

type Exported = Readonly<Record<string, unknown>>;

interface Reader {
  timezone: string;
  /** The account with this address, if there is one. */
  personAt(address: string): number | undefined;
}

export interface WunderlistList {
  name: string;
  /** Null for a list outside of all folders, such as the Inbox. */
  folder: { id: string; name: string } | null;
  entries: Iterable<ImportedEntry>;
}

const textIn = (value: unknown) => (typeof value === 'string' ? value.trim() : '');
const recordsIn = (value: unknown): Exported[] => (Array.isArray(value) ? value.filter(isRecord) : []);

/** There is no other place for the comments, and a person's words must not be lost. */
function notesOf({ notes, comments }: Exported): string {
  const written = typeof notes === 'string' ? [notes] : recordsIn(notes).map(({ content }) => textIn(content));
  const said = recordsIn(comments).map(({ author, text }) =>
    [isRecord(author) && textIn(author.name), textIn(text)].filter(Boolean).join(': '),
  );
  return [...written, ...said].filter(Boolean).join('\n\n');
}

function entryOf(task: Exported, { timezone, personAt }: Reader): ImportedEntry {
  const person = isRecord(task.assignee) ? personAt(textIn(task.assignee.email)) : undefined;
  const steps = recordsIn(task.subtasks).map(({ title, completed }) => ({
    text: textIn(title),
    checked: completed === true,
  }));
  return {
    values: {
      title: { text: textIn(task.title) },
      stage: { labels: [task.completed === true ? 'done' : 'todo'] },
      notes: { text: notesOf(task) },
      dueDate: dayValue(textIn(task.dueDate), timezone),
      ...(person && { assignments: { persons: [person] } }),
    },
    checklists: checklistOf(steps),
  };
}

function* entriesOf({ tasks }: Exported, reader: Reader) {
  for (const task of recordsIn(tasks)) yield entryOf(task, reader);
}

/** The lists of the service's export, the file "Tasks.json". */
export function readWunderlist(wunderlistData: readonly unknown[], reader: Reader): WunderlistList[] {
  return wunderlistData.map(list => {
    if (!isRecord(list) || !textIn(list.title)) throw new Refusal('BAD_REQUEST', 'REFUSALS.NO_WUNDERLIST_EXPORT');
    const folder = isRecord(list.folder) ? list.folder : null;
    const name = textIn(folder?.title);
    return {
      // Beside the person's own Inbox, which it is not.
      name: list.directoryPath === 'inbox' ? `${t('INBOX')} (Wunderlist)` : textIn(list.title),
      folder: folder && { id: textIn(folder.directoryPath) || name, name: name || 'Wunderlist' },
      entries: entriesOf(list, reader),
    };
  });
}
