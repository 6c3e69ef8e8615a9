import { valueOf, type EntryValues } from '../records/entry';
import { ascending } from './entryOrder';

type Node = EntryValues & { uuid: string };

/** Reads an entry's place in the tree that a Subentries field spans. Changing that place is `OutlineEdit`'s work. */
export function outlineOf(element: { uuid: string }) {
  const ancestorsOf = (entry: EntryValues): readonly string[] => valueOf(entry, element, 'parents') ?? [];
  const pathOf = (entry: EntryValues) => valueOf(entry, element, 'path') ?? '';

  return {
    /** The top ancestor first. */
    ancestorsOf,
    /** Padded numbers joined by points; empty until the entry has been placed. */
    pathOf,
    childrenOf: (entry: EntryValues): readonly string[] => valueOf(entry, element, 'references') ?? [],
    parentOf: (entry: EntryValues) => ancestorsOf(entry).at(-1),
    /** 0 at the top level. */
    depthOf: (entry: EntryValues) => pathOf(entry).split('.').length - 1,
    isBelow: (entry: EntryValues, ancestorUuid: string) => ancestorsOf(entry).includes(ancestorUuid),
    /** The same for all entries of one tree: the uuid of its top. */
    branchKeyOf: (entry: Node) => ancestorsOf(entry)[0] ?? entry.uuid,
    /** Whether its tree takes part in the outline views. */
    isConnected: (entry: EntryValues) => valueOf(entry, element, 'connected') === true,
    /** Each entry directly followed by its descendants. */
    inOrder: <Item extends Node>(entries: readonly Item[]) =>
      entries.toSorted((a, b) => ascending(pathOf(a), pathOf(b))),
    /** Without what lies below a collapsed entry. */
    unfolded: <Item extends Node>(entries: readonly Item[], isCollapsed: (uuid: string) => boolean) =>
      entries.filter(entry => !ancestorsOf(entry).some(uuid => isCollapsed(uuid))),
  };
}
