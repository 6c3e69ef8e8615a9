import { isEqual } from 'es-toolkit';
import { relatedEntry } from '@/shared/entries/deriveValues';
import { isLive } from '@/shared/entries/EntryTable';
import { formulaEvaluator } from '@/shared/formula/formulaEvaluator';
import type { Element } from '@/shared/records/element';
import { type EntryValues, type SavedEntry, valueKey, valueOf } from '@/shared/records/entry';
import type { Context } from '../core/Context';
import { formulaScopeOf } from '../fields/formulaScopeOf';
import { isOfType, linkedListId, listsReferringTo, schemaOf } from '../fields/schemaOf';
import { entriesOf, entryOf, isReadable, mayBeHeld } from './HeldEntries';

const referencesOf = (entry: SavedEntry | undefined, field: Element) => valueOf(entry ?? {}, field, 'references') ?? [];

/** How the entries of one list hang together with others, and which of their values follow from that. */
export class Links {
  readonly #linking: Element[];
  /**
   * The References fields that point to their own list. Only in these does an entry also name those that refer to it.
   */
  readonly #inward: Element[];
  readonly #formulas: Element[];
  /** The fields of any list that hold entries of this one. */
  readonly incoming: Element[];

  constructor(
    private readonly c: Context,
    private readonly listId: number,
  ) {
    const { list, elements } = schemaOf(c, listId);
    this.#linking = elements.filter(field => isOfType(field, 'References', 'Subentries', 'Dependencies'));
    this.#inward = elements.filter(field => isOfType(field, 'References') && linkedListId(field) === listId);
    this.#formulas = elements.filter(field => isOfType(field, 'Formula'));
    this.incoming = [...new Set([listId, ...listsReferringTo(c, list.uuid)])]
      .filter(id => isReadable(c, id))
      .flatMap(id => schemaOf(c, id).elements)
      .filter(field => linkedListId(field) === listId);
  }

  /** The entries that hold this one in the field. */
  holdersOf(uuid: string, field: Element): SavedEntry[] {
    const referrers = entriesOf(this.c, field.listId).referrersOf(uuid);
    return referrers.filter(referrer => referencesOf(referrer, field).includes(uuid));
  }

  /**
   * The entries whose linked values these changes may have outdated. `entry` is undefined when it was deleted. Each list
   * that links to this one is looked through for all changes at once, since not all may fit into memory together.
   */
  affectedBy(changes: readonly { before: SavedEntry | undefined; entry: SavedEntry | undefined }[]): SavedEntry[] {
    const { c } = this;
    const own = this.#linking.length || this.#formulas.length ? changes.flatMap(({ entry }) => entry ?? []) : [];
    if (!this.incoming.length) return own;
    const withNewCopy = new Set(
      changes.filter(({ before, entry }) => !before || !entry || !isEqual(this.#copyOf(before), this.#copyOf(entry))),
    );
    const holders = this.incoming.flatMap(field => {
      const hasFormulas = schemaOf(c, field.listId).elements.some(each => isOfType(each, 'Formula'));
      const concerning = hasFormulas ? changes : [...withNewCopy];
      const uuids = concerning.map(({ before, entry }) => (entry ?? before)!.uuid);
      return mayBeHeld(c, field, uuids) ? uuids.flatMap(uuid => this.holdersOf(uuid, field)) : [];
    });
    const held = changes.flatMap(change => {
      const [before, after] = [change.before, change.entry];
      return this.#inward
        .filter(field => withNewCopy.has(change) || referencesOf(before, field) !== referencesOf(after, field))
        .flatMap(field => [...referencesOf(before, field), ...referencesOf(after, field)])
        .flatMap(each => entriesOf(c, this.listId).get(each) ?? []);
    });
    return [...own, ...holders, ...held];
  }

  /** Computes an entry's linked values and formulas. It remembers results: use it for one state of the entries. */
  calculator(): (entry: SavedEntry) => EntryValues {
    const { c } = this;
    const getEntry = (listId: number, uuid: string) => entryOf(c, listId, uuid);
    const evaluate = this.#formulas.length
      ? formulaEvaluator(schemaOf(c, this.listId).allElements, formula => formulaScopeOf(c, formula), getEntry)
      : null;
    return entry => {
      const values: EntryValues = {};
      for (const field of this.#linking) {
        const listId = linkedListId(field);
        const uuids = referencesOf(entry, field);
        values[valueKey(field, 'references_sort')] = uuids.map(uuid => {
          const other = listId === undefined ? undefined : getEntry(listId, uuid);
          return other ? this.#copyOf(other) : { listId: listId ?? null, uuid, ACCESS_DENIED: true };
        });
        if (!isOfType(field, 'References')) continue;
        const holders = this.#inward.includes(field) ? this.holdersOf(entry.uuid, field).filter(isLive) : [];
        holders.sort((a, b) => a.id - b.id);
        values[valueKey(field, 'references_count')] = uuids.length;
        values[valueKey(field, 'references_parents')] = holders.map(holder => holder.uuid);
        values[valueKey(field, 'references_parents_sort')] = holders.map(holder => relatedEntry(holder));
      }
      for (const field of this.#formulas) {
        const { value, valueErrorMessage } = evaluate!(entry, field);
        values[valueKey(field, 'value')] = value;
        values[valueKey(field, 'valueErrorMessage')] = valueErrorMessage;
      }
      return values;
    };
  }

  #copyOf(entry: SavedEntry) {
    return relatedEntry(entry, schemaOf(this.c, entry.listId).taskData);
  }
}
