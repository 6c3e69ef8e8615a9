import { isEqual, pickBy } from 'es-toolkit';
import { mayInList } from '@/ui/permissions/mayInList';
import type { Entry, EntryValues } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import { VoxnikStore } from '@/shell/services';
import type { CellHost } from './CellCursor';

/**
 * The row behind the last one. Its entry exists only on the screen until the first value is entered or the entry is
 * opened.
 */
export function createNewRow({ list$, makeNewEntry }: Pick<CellHost, 'list$' | 'makeNewEntry'>) {
  const entry$ = new ObservableValue<Entry | null>(null);
  const creations = new Map<string, Promise<Entry>>();

  const isNew = (uuid: string) => entry$.getValue()?.uuid === uuid;

  async function dispatchNew(entry: Entry, values: EntryValues): Promise<Entry> {
    const voxnik = VoxnikStore();
    const created = await voxnik.dispatch(voxnik.entry(entry).create({ ...entry, ...values }));
    // The entry may have been created by another window that started meanwhile, from the draft of what was typed by
    // then. Values that it lacks are added.
    const missing = pickBy(values, (value, name) => !isEqual(value, (created as EntryValues)[name]));
    if (Object.keys(missing).length > 0) await voxnik.dispatch(voxnik.entry(entry).update(missing, { from: created }));
    if (isNew(entry.uuid)) entry$.setValue(null);
    return created;
  }

  function create(entry: Entry, values: EntryValues): Promise<Entry> {
    const creation = dispatchNew(entry, values).catch((error: unknown) => {
      // The entry does not exist, so the next attempt must create it again, and not change it.
      creations.delete(entry.uuid);
      throw error;
    });
    creations.set(entry.uuid, creation);
    return creation;
  }

  async function save(entry: Entry, values: EntryValues): Promise<void> {
    const creation = creations.get(entry.uuid);
    if (!creation) return void (await create(entry, values));
    const from = await creation;
    await VoxnikStore().dispatch(VoxnikStore().entry(entry).update(values, { from }));
  }

  return {
    entry$: entry$.readOnly(),
    isNew,
    isBeingCreated: (uuid: string) => isNew(uuid) && creations.has(uuid),
    mayPlace: () => !!makeNewEntry && mayInList(list$.getValue(), 'createListEntries', 'updateListEntries'),

    async place(): Promise<Entry> {
      const entry = await makeNewEntry!();
      entry$.setValue(entry);
      return entry;
    },

    drop: () => entry$.setValue(null),

    /** The stored entry of a row. That of the new row is created, but only once, however often this is called. */
    confirmed(entry: Entry): Promise<Entry> {
      return creations.get(entry.uuid) ?? (isNew(entry.uuid) ? create(entry, {}) : Promise.resolve(entry));
    },

    save,
    saveBegun: async (values: EntryValues) => save(entry$.getValue()!, values),
  };
}

export type NewRow = ReturnType<typeof createNewRow>;
