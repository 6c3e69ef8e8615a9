import type { AllId } from '../records/base';
import type { Entry } from '../records/entry';
import { EntryRuleError } from './EntryRuleError';
import { isLive } from './EntryTable';
import { OutlineEdit } from './OutlineEdit';
import type { WriteContext } from './WriteContext';

export interface OutlineMove {
  /** The row directly above the new place. */
  beforeAnchorAllId: AllId | null;
  elementAllId: AllId;
  targetDepth: number;
  /** Counts only where no entry above the new place decides it. */
  connected: boolean;
}

const topLevelGap = 1e-7;

const findByAllId = <T extends Partial<Pick<Entry, 'id' | 'shortId' | 'uuid'>>>(records: Iterable<T>, allId: AllId) =>
  [...records].find(({ id, shortId, uuid }) => id === allId || shortId === allId || uuid === allId);

/**
 * Moves an entry with its descendants: behind the anchor's ancestor at the target depth, or first under an anchor that
 * is shallower. When the entry or the anchor has left the outline, everything stays where it is.
 */
export function moveInOutline(context: WriteContext, uuid: string, move: OutlineMove): Entry {
  const { entries, schema } = context;
  const entry = entries.get(uuid);
  if (!entry) throw new EntryRuleError('NOT_FOUND', `ListEntry ${uuid} could not be found.`);
  const element = findByAllId(schema.subentriesElements, move.elementAllId);
  if (!element) throw new EntryRuleError('NOT_FOUND', `ListElement ${move.elementAllId} could not be found.`);
  const anchorId = move.beforeAnchorAllId;
  const anchor = anchorId === null ? null : (entries.get(String(anchorId)) ?? findByAllId(entries.values(), anchorId));
  if (entry.deprecated_at || (anchor !== null && !isLive(anchor))) return entry;

  const outline = new OutlineEdit(context, element);
  const line = anchor ? [...outline.ancestorsOf(anchor), anchor.uuid] : [];
  const depth = Math.min(Math.max(0, Math.trunc(move.targetDepth)), line.length);
  const parent = entries.get(line[depth - 1] ?? '');
  const siblingAbove = line[depth];
  if (siblingAbove === uuid) return entry;

  if (parent) {
    outline.checkChildren(parent, [uuid]);
    const children = outline.childrenOf(parent).filter(child => child !== uuid);
    outline.release([uuid]);
    outline.writeChildren(parent.uuid, children.toSpliced(children.indexOf(siblingAbove ?? '') + 1, 0, uuid));
  } else {
    const above = entries.get(siblingAbove ?? '');
    const sortOrder = topLevelPlace(context, outline, uuid, above);
    outline.detach(entry);
    outline.write(entry, { sortOrder, connected: above ? outline.isConnected(above) : move.connected });
    outline.touchTopLevel();
    outline.touchChildrenOf(uuid);
  }
  outline.finish();
  return entries.get(uuid) ?? entry;
}

function topLevelPlace(
  { entries }: WriteContext,
  outline: OutlineEdit,
  movedUuid: string,
  above: Entry | undefined,
): number {
  const others = outline.topLevel().filter(entry => entry.uuid !== movedUuid);
  const places = others.map(entry => outline.placeOf(entry) ?? NaN);
  if (others.length === 0) return 1;

  const index = others.findIndex(entry => entry.uuid === above?.uuid);
  const from = places[index] ?? -Infinity;
  let to = places.reduce((next, place, at) => (at !== index && place >= from ? Math.min(next, place) : next), Infinity);
  // An entry in the trash keeps its number for itself, so that the order is still certain when it is restored.
  for (const entry of entries.values()) {
    const place = entry.deprecated_at ? outline.placeOf(entry) : undefined;
    if (place !== undefined && place > from) to = Math.min(to, place);
  }
  const place = index < 0 ? to - topLevelGap : to === Infinity ? from + topLevelGap : (from + to) / 2;
  if (from < place && place < to) return place;

  others.forEach((entry, at) => outline.write(entry, { sortOrder: at + 1 }));
  return index + 1.5;
}
