import type { Entry } from '@/shared/records/entry';
import type { Sequence } from '@/ui/scroll/Sequence';
import type { EntryGroup, GroupId } from './groupEntries';
import type { Stretches } from './Stretches';

export interface EntryRow {
  type: 'listEntry';
  key: string;
  groupId: GroupId;
  listEntry: Entry;
}

export interface TitleRow {
  type: 'title';
  key: string;
  groupId: GroupId;
  title: string;
}

export type GroupedEntriesRow = EntryRow | TitleRow;

/** The same entry object always gets the same row object, so that unchanged rows are not drawn again. */
const entryRows = new WeakMap<Entry, EntryRow>();

/**
 * The rows of a column: entries and the titles of their groups. Rows are computed when they are read, so a new object
 * costs the same for any number of entries. A title stands directly above the first loaded entry of its group. The
 * title of an empty group stands above the next group.
 */
export class GroupedRows implements Sequence<GroupedEntriesRow> {
  readonly length: number;
  /** `position` is that of the group's first entry. */
  readonly #starts: { groupId: GroupId; position: number; title?: TitleRow }[];

  constructor(
    readonly entries: Stretches<Entry>,
    readonly groups: readonly EntryGroup[],
  ) {
    let index = 0;
    this.#starts = groups.map(({ id: groupId, title, listEntries }) => {
      const position = entries.positionOf(index);
      index += listEntries.length;
      if (title === null) return { groupId, position };
      return { groupId, position, title: { type: 'title', key: `title ${groupId}`, groupId, title } };
    });
    this.length = this.rowIndexOf(entries.total);
  }

  at(rowIndex: number): GroupedEntriesRow | undefined {
    const { position, groupId, title } = this.#locate(rowIndex);
    if (title) return title;
    const listEntry = this.entries.at(position);
    if (!listEntry) return undefined;
    let row = entryRows.get(listEntry);
    if (!row || row.groupId !== groupId) {
      entryRows.set(listEntry, (row = { type: 'listEntry', key: listEntry.uuid, groupId, listEntry }));
    }
    return row;
  }

  rowIndexOf(position: number): number {
    return position + this.#starts.filter(start => start.title && start.position <= position).length;
  }

  /** For a title, the position of the entry below it. */
  positionAt(rowIndex: number): number {
    return this.#locate(rowIndex).position;
  }

  #locate(rowIndex: number): { position: number; groupId: GroupId; title?: TitleRow } {
    let position = rowIndex;
    let groupId: GroupId = null;
    for (const start of this.#starts) {
      if (position < start.position) break;
      groupId = start.groupId;
      if (!start.title) continue;
      if (position === start.position) return { position, groupId, title: start.title };
      position--;
    }
    return { position, groupId };
  }
}
