import { groupBy, isEqual, memoize } from 'es-toolkit';
import type { EntryTable } from '@/shared/entries/EntryTable';
import { numberOutlines } from '@/shared/entries/OutlineEdit';
import { putEntry, type WriteContext } from '@/shared/entries/WriteContext';
import type { Entry, EntryValues, SavedEntry } from '@/shared/records/entry';
import type { PushAction } from '@/shared/requests/socketMessages';
import { settingsOf } from '../accounts/ownUser';
import { publicUser, users } from '../accounts/users';
import { atOnce } from '../core/atOnce';
import type { Change } from '../core/change';
import { followUp } from '../core/portion';
import { Refusal } from '../core/Refusal';
import { stamp } from '../core/stamp';
import { type Schema, schemaOf } from '../fields/schemaOf';
import { pushEntries } from '../live/pushes';
import { maskFor } from './entriesAsSeenBy';
import { entriesChanged, type EntryChange, type Occasion } from './entryEvents';
import { entriesOf, entryOf, forgetEntries, type HeldEntries, refuseOvergrowth } from './HeldEntries';
import { Links } from './Links';
import { fileLookup } from './lookups';
import { eraseEntry, newEntryIds, storeEntries } from './storedEntries';

/** Sums in an outline climb one level in each round. Formulas that read each other in a ring are not computed at all. */
const mostRounds = 1000;

const authorKeys = ['created_by', 'updated_by', 'deprecated_by'] as const;

/** One list during an edit: what the shared write rules take. */
export interface ListEdit extends WriteContext {
  schema: Schema;
  entries: { get(uuid: string): SavedEntry | undefined } & EntryTable;
  /** Another list, as a part of the same edit. */
  other(listId: number): ListEdit;
  links: Links;
  /** Has the entry's linked values and formulas computed at the end, although nothing that they read was written. */
  recompute(entry: SavedEntry): void;
  erase(entry: SavedEntry): void;
}

/** The numbers in a list's outlines. Each portion that writes entries asks for them, and so does each step of this. */
const outlineNumbers = followUp<number>('outlineNumbers');

export const numberAfterPortions = outlineNumbers.by((c, listId) =>
  editEntries(c, listId, edit => numberOutlines(edit, atOnce.records), { isQuiet: true }),
);

type Versions = Map<string, { listId: number; before: SavedEntry | undefined }>;

function actionOf({ entry, before }: EntryChange): PushAction {
  if (!before || (before.deprecated_at && !entry.deprecated_at)) return 'create';
  return entry.deprecated_at && !before.deprecated_at ? 'delete' : 'update';
}

/** Writes those of the values that differ. */
export function putDifferences(context: WriteContext, entry: Entry, values: EntryValues): void {
  if (Object.keys(values).some(key => !isEqual(values[key], entry[key]))) putEntry(context, entry, values);
}

class Edit {
  /** Each written entry as it was before the edit. */
  readonly #written: Versions = new Map();
  /** Each entry whose change has not been followed up yet, as it was when that was last done. */
  readonly #unfollowed: Versions = new Map();
  readonly #outdated = new Map<string, SavedEntry>();
  /** They stay in memory until all is stored. */
  readonly #lists: HeldEntries[] = [];

  constructor(private readonly c: Change) {}

  readonly #getUser = memoize((id: number) => {
    const user = users(this.c).find(id);
    return user && publicUser(this.c, user);
  });

  readonly of = memoize((listId: number): ListEdit => {
    const { c } = this;
    const { user } = c;
    const held = entriesOf(c, listId);
    held.isInEdit = true;
    this.#lists.push(held);
    const set = (entry: Entry) => {
      const { uuid } = entry;
      if (entry.id !== undefined) return this.#put(listId, uuid, entry as SavedEntry);
      const isMadeHere = this.#written.has(uuid) && !this.#written.get(uuid)!.before;
      if (held.get(uuid) && !isMadeHere) throw new Refusal('RESOURCE_ALREADY_EXISTS');
      const { id, shortId } = held.get(uuid) ?? newEntryIds(c, uuid);
      this.#put(listId, uuid, Object.assign({}, entry, { id, shortId }));
    };
    return {
      schema: schemaOf(c, listId),
      entries: {
        set,
        get: uuid => held.get(uuid),
        values: () => held.all(),
        sortOrderBounds: () => held.sortOrderBounds(),
      },
      now: stamp(c),
      isPortion: !!c.portion,
      writer: user && { id: user.id, timezone: user.timezone, settings: settingsOf(user, c.appType) },
      getUser: this.#getUser,
      getEntry: (id, uuid) => entryOf(c, id, uuid),
      getFile: id => fileLookup.find(c, id),
      other: this.of,
      links: new Links(c, listId),
      recompute: entry => void this.#outdated.set(entry.uuid, entry),
      erase: entry => {
        eraseEntry(c, entry);
        this.#put(listId, entry.uuid, undefined);
      },
    };
  });

  #put(listId: number, uuid: string, entry: SavedEntry | undefined) {
    const { c } = this;
    const held = entriesOf(c, listId);
    const version = { listId, before: held.get(uuid) };
    if (!this.#written.has(uuid)) {
      this.#written.set(uuid, version);
      c.db.onRollback(() => forgetEntries(c, listId));
    }
    if (!this.#unfollowed.has(uuid)) this.#unfollowed.set(uuid, version);
    held.put(uuid, entry);
  }

  run<Result>(listId: number, work: (edit: ListEdit) => Result): { result: Result; changes: EntryChange[] } {
    try {
      const result = work(this.of(listId));
      this.#cascade();
      return { result, changes: this.#store() };
    } finally {
      for (const held of this.#lists) held.isInEdit = false;
    }
  }

  /** Brings copies and formulas in line, in any list, until nothing changes any more. */
  #cascade() {
    for (let round = 0; round < mostRounds && this.#unfollowed.size + this.#outdated.size > 0; round++) {
      for (const versions of Object.values(groupBy([...this.#unfollowed], ([, { listId }]) => listId))) {
        const { links, entries, recompute } = this.of(versions[0]![1].listId);
        const changes = versions.map(([uuid, { before }]) => ({ before, entry: entries.get(uuid) }));
        links.affectedBy(changes).forEach(recompute);
      }
      const outdated = [...this.#outdated.values()];
      this.#unfollowed.clear();
      this.#outdated.clear();
      const calculatorOf = memoize((listId: number) => this.of(listId).links.calculator());
      for (const { listId, uuid } of outdated) {
        const entry = this.of(listId).entries.get(uuid);
        if (entry) putDifferences(this.of(listId), entry, calculatorOf(listId)(entry));
      }
    }
  }

  /** Gives each written entry its own time, and stores it. */
  #store(): EntryChange[] {
    const changes = [...this.#written].flatMap(([uuid, { listId, before }]) => {
      const held = entriesOf(this.c, listId);
      const written = held.get(uuid);
      if (!written) return [];
      const names: EntryValues = {};
      for (const key of authorKeys) {
        const id = written[key];
        if (id !== before?.[key]) names[`${key}_displayname`] = (id && this.#getUser(id)?.displayname) || null;
      }
      // It stays in memory, where what `Object.assign` returns would take five times as much.
      const entry: SavedEntry = Object.freeze({ occurrence: null, ...written, ...names, updated_at: stamp(this.c) });
      held.put(uuid, entry);
      return [{ entry, before }];
    });
    storeEntries(this.c, changes);
    return changes;
  }
}

function push(c: Change, schema: Schema, changes: EntryChange[]) {
  if (schema.list.deprecated_at) return;
  const shownTo = (userId: number | null, entries: SavedEntry[]) => {
    const mask = maskFor(c, userId, schema);
    return mask ? entries.map(mask) : entries;
  };
  for (const [action, group] of Object.entries(groupBy(changes, actionOf))) {
    const entries = group.map(({ entry }) => entry);
    pushEntries(c, schema.list, action as PushAction, entries, shownTo);
  }
}

/**
 * The one way to write entries. `work` applies the shared rules; then follow the cascades into other entries and lists,
 * the times, the database, the pushes and `entriesChanged`. Entries that `work` returns are from before all that: read
 * them again with `entriesOf`. It checks no rights, and `work` must not start another edit.
 */
export function editEntries<Result>(
  c: Change,
  listId: number,
  work: (edit: ListEdit) => Result,
  occasion: Occasion = {},
): Result {
  const edit = new Edit(c);
  const { result, changes: allChanges } = edit.run(listId, work);
  const byList = Object.values(groupBy(allChanges, change => change.entry.listId)).map(changes => ({
    schema: edit.of(changes[0]!.entry.listId).schema,
    changes,
  }));
  for (const { schema, changes } of byList) refuseOvergrowth(c, schema.list.id, changes);
  for (const { schema, changes } of byList) push(c, schema, changes);
  for (const { schema } of byList) if (schema.subentriesElements.length) outlineNumbers.add(c, schema.list.id);
  for (const { schema, changes } of byList) entriesChanged.emit(c, { ...occasion, list: schema.list, changes });
  return result;
}
