import { baseLengthOfHierarchyValue } from '../constants/order';
import type { Element } from '../records/element';
import { valueKey, type Entry, type EntryValues, type ValueKey, type ValueTypes } from '../records/entry';
import { relatedEntries } from './deriveValues';
import { ascending, compareIdentity } from './entryOrder';
import { EntryRuleError } from './EntryRuleError';
import { isLive } from './EntryTable';
import { putEntry, type WriteContext } from './WriteContext';

const segmentAt = (index: number) => String(index + 1).padStart(baseLengthOfHierarchyValue, '0');
export const cyclicHierarchy = () => new EntryRuleError('BAD_REQUEST', 'Cyclic hierarchy detected');

/** Equality of flat values, lists of them and lists of slim copies. */
const isSame = (a: unknown, b: unknown) => a === b || (Array.isArray(a) && JSON.stringify(a) === JSON.stringify(b));

/**
 * One write's changes to the outline that a Subentries field spans. The lists of children are the truth; `finish`
 * brings paths, ancestors and companions in line with them. It visits the children of touched parents and descends
 * only where something moved; the whole list is read only when the top level changes.
 */
export class OutlineEdit {
  private readonly touchedParents = new Set<string>();
  private isTopLevelTouched = false;
  /** How many entries may still get another number. */
  private left = Infinity;
  private isThorough = false;
  /** Made once, since a walk asks each of thousands of entries for the same values. */
  private readonly keys = new Map<ValueKey, string>();

  constructor(
    private readonly context: WriteContext,
    readonly element: Element,
  ) {}

  private keyOf(name: ValueKey): string {
    let key = this.keys.get(name);
    if (key === undefined) this.keys.set(name, (key = valueKey(this.element, name)));
    return key;
  }

  private valueOf<Key extends ValueKey>(entry: EntryValues, name: Key) {
    return entry[this.keyOf(name)] as ValueTypes[Key] | undefined;
  }

  childrenOf(entry: EntryValues): readonly string[] {
    return this.valueOf(entry, 'references') ?? [];
  }

  /** The top ancestor first. */
  ancestorsOf(entry: EntryValues): readonly string[] {
    return this.valueOf(entry, 'parents') ?? [];
  }

  touchTopLevel() {
    this.isTopLevelTouched = true;
  }

  touchChildrenOf(uuid: string) {
    this.touchedParents.add(uuid);
  }

  /** The entry changed in a way that its parent's copy of it may show. */
  touchParentOf(entry: Entry) {
    const parentUuid = this.ancestorsOf(entry).at(-1);
    if (parentUuid) this.touchedParents.add(parentUuid);
  }

  /** Throws unless all of these may become children of the parent. */
  checkChildren(parent: Entry, uuids: readonly string[]) {
    const above = new Set([...this.ancestorsOf(parent), parent.uuid]);
    for (const uuid of uuids) {
      if (above.has(uuid)) throw cyclicHierarchy();
      if (!this.context.entries.get(uuid))
        throw new EntryRuleError('NOT_FOUND', `Not all added children are cached. (${uuid})`);
    }
  }

  /** Takes the entry from its live parent. Until it is given to another one, it stands at the top level. */
  detach(entry: Entry) {
    const parent = this.context.entries.get(this.ancestorsOf(entry).at(-1) ?? '');
    if (isLive(parent)) this.removeChildren(parent, new Set([entry.uuid]));
    else this.touchTopLevel();
  }

  /** Makes exactly these the parent's children: new ones leave every other parent, dropped ones the outline. */
  setChildren(parentUuid: string, uuids: readonly string[], before: readonly string[]) {
    const { entries } = this.context;
    const had = new Set(before);
    const has = new Set(uuids.filter(uuid => had.has(uuid) || isLive(entries.get(uuid))));
    for (const uuid of before) {
      const dropped = has.has(uuid) ? undefined : entries.get(uuid);
      if (!isLive(dropped) || this.ancestorsOf(dropped).at(-1) !== parentUuid) continue;
      this.write(dropped, { connected: false });
      this.touchTopLevel();
    }
    this.release(uuids.filter(uuid => !had.has(uuid)));
    this.writeChildren(parentUuid, [...has]);
  }

  /** Takes these from every parent, also from one in the trash, which would otherwise claim them when restored. */
  release(uuids: readonly string[]) {
    const children = uuids.map(uuid => this.context.entries.get(uuid)).filter(isLive);
    children.forEach(child => this.detach(child));
    const orphans = new Set(children.filter(child => this.ancestorsOf(child).length === 0).map(child => child.uuid));
    if (orphans.size === 0) return;
    const trashed = [...this.context.entries.values()].filter(entry => entry.deprecated_at);
    for (const parent of trashed) this.removeChildren(parent, orphans);
  }

  writeChildren(parentUuid: string, uuids: readonly string[]) {
    const parent = this.context.entries.get(parentUuid);
    if (!parent) return;
    this.write(parent, { references: uuids });
    this.touchedParents.add(parentUuid);
    if (parent.deprecated_at) this.touchTopLevel();
  }

  /** Stores those of the field's values that differ, and returns the entry as it stands. */
  write(entry: Entry, values: Record<string, unknown>): Entry {
    let changes: EntryValues | undefined;
    for (const name in values) {
      const key = this.keyOf(name as ValueKey);
      if (!isSame(entry[key], values[name])) (changes ??= {})[key] = values[name];
    }
    return changes ? putEntry(this.context, entry, changes) : entry;
  }

  /** The live entries without a live parent: the connected ones first, then by their number, those without one last. */
  topLevel(): Entry[] {
    const live = [...this.context.entries.values()].filter(isLive);
    const childrenKey = this.keyOf('references');
    const children = new Set(live.flatMap(entry => (entry[childrenKey] as string[] | undefined) ?? []));
    return live
      .filter(entry => !children.has(entry.uuid))
      .map(entry => ({ entry, group: this.isConnected(entry) ? 0 : 1, place: this.placeOf(entry) ?? Infinity }))
      .sort((a, b) => a.group - b.group || ascending(a.place, b.place) || compareIdentity(a.entry, b.entry))
      .map(({ entry }) => entry);
  }

  isConnected(entry: Entry) {
    return this.valueOf(entry, 'connected') === true;
  }

  /** An entry's number among those of the top level. */
  placeOf(entry: Entry): number | undefined {
    const place = this.valueOf(entry, 'sortOrder');
    return typeof place === 'number' && Number.isFinite(place) ? place : undefined;
  }

  finish() {
    if (this.isTopLevelTouched) this.numberTopLevel();
    for (const uuid of this.touchedParents) {
      const parent = this.context.entries.get(uuid);
      if (!parent) continue;
      const current = this.write(parent, { references_sort: relatedEntries(this.context, this.childrenOf(parent)) });
      if (!current.deprecated_at) this.numberBelow(current);
    }
    this.touchedParents.clear();
    this.isTopLevelTouched = false;
  }

  /** Numbers everything, but changes no more entries than that. */
  numberAll(atMost: number) {
    this.left = atMost;
    this.isThorough = true;
    this.numberTopLevel();
  }

  private removeChildren(parent: Entry, uuids: ReadonlySet<string>) {
    const children = this.childrenOf(parent);
    const kept = children.filter(uuid => !uuids.has(uuid));
    if (kept.length < children.length) this.writeChildren(parent.uuid, kept);
  }

  private numberTopLevel() {
    if ([...this.context.entries.values()].every(entry => !isLive(entry) || this.mayWait(entry))) return;
    const entries = this.topLevel();
    let highest = entries.reduce((highest, entry) => Math.max(highest, this.placeOf(entry) ?? 0), 0);
    for (const [index, entry] of entries.entries()) {
      if (this.left <= 0) return;
      if (this.mayWait(entry)) continue;
      const numbered = this.number(entry, {
        path: segmentAt(index),
        parents: [],
        connected: this.isConnected(entry),
        sortOrder: this.placeOf(entry) ?? ++highest,
      });
      if (numbered !== entry || this.isThorough) this.numberBelow(numbered);
    }
  }

  private numberBelow(top: Entry) {
    if (!this.childrenOf(top).length) return;
    const visited = new Set([top.uuid]);
    const waiting = [top];
    for (let parent = waiting.pop(); parent && this.left > 0; parent = waiting.pop()) {
      const children = this.childrenOf(parent).map(uuid => this.context.entries.get(uuid));
      const parents = [...this.ancestorsOf(parent), parent.uuid];
      const connected = this.isConnected(parent);
      for (const [index, child] of children.filter(isLive).entries()) {
        if (visited.has(child.uuid)) throw cyclicHierarchy();
        visited.add(child.uuid);
        if (this.mayWait(child) && this.ancestorsOf(child).at(-1) === parent.uuid) continue;
        const path = `${this.valueOf(parent, 'path')}.${segmentAt(index)}`;
        const numbered = this.number(child, { path, parents, connected, sortOrder: null });
        if (numbered !== child || this.isThorough) waiting.push(numbered);
      }
    }
  }

  private number(entry: Entry, values: Record<string, unknown>): Entry {
    if (this.left <= 0) return entry;
    const numbered = this.write(entry, values);
    if (numbered !== entry) this.left--;
    return numbered;
  }

  /**
   * Whether an entry's present number may stay until all portions of a large write are made. An entry that is older than
   * the field has none until then.
   */
  private mayWait(entry: Entry): boolean {
    if (this.isThorough) return false;
    const isNumbered = this.valueOf(entry, 'path') !== undefined;
    return isNumbered ? !!this.context.isPortion : !this.touchedParents.has(entry.uuid);
  }
}

/** Runs a write with an edit of each of the list's outlines, and numbers them once at its end. */
export function editOutlines<Result>(context: WriteContext, write: (outlines: OutlineEdit[]) => Result): Result {
  const outlines = context.schema.subentriesElements.map(element => new OutlineEdit(context, element));
  const result = write(outlines);
  for (const outline of outlines) outline.finish();
  return result;
}

/** Numbers a list's outlines after a write in portions, but changes no more than `atMost` entries in each. */
export function numberOutlines(context: WriteContext, atMost: number): void {
  for (const element of context.schema.subentriesElements) new OutlineEdit(context, element).numberAll(atMost);
}
