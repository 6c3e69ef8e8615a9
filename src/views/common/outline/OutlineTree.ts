import { ascending, compareIdentity } from '@/shared/entries/entryOrder';
import { outlineOf } from '@/shared/entries/outlineOf';
import { valueOf, type Entry } from '@/shared/records/entry';

interface Node {
  entry: Entry;
  parent: Entry | undefined;
  children: Entry[];
  /** `at` is the entry's index in `inOrder`, `end` that of the first entry after its branch. */
  at: number;
  end: number;
}

/**
 * The tree that a Subentries field forms of some entries. It is built from the entries' lists of children and not from
 * their stored paths: a move changes many paths, and these may arrive one by one. After each batch of changes a new
 * tree is built.
 */
export class OutlineTree {
  /** Those without a parent among the given entries. */
  readonly top: readonly Entry[];
  /** Each entry directly followed by what lies below it. */
  readonly inOrder: readonly Entry[];
  readonly #nodes = new Map<string, Node>();

  constructor(entries: readonly Entry[], field: { uuid: string }) {
    const outline = outlineOf(field);
    const nodes = this.#nodes;
    for (const entry of entries) nodes.set(entry.uuid, { entry, parent: undefined, children: [], at: -1, end: -1 });
    for (const node of nodes.values()) {
      for (const uuid of outline.childrenOf(node.entry)) {
        const child = nodes.get(uuid);
        if (!child || child.parent || child === node) continue;
        child.parent = node.entry;
        node.children.push(child.entry);
      }
    }

    const placeOf = (entry: Entry) => Number(valueOf(entry, field, 'sortOrder') ?? Infinity);
    const top = [...nodes.values()].filter(({ parent }) => !parent).map(({ entry }) => entry);
    this.top = top.sort((a, b) => ascending(placeOf(a), placeOf(b)) || compareIdentity(a, b));

    const inOrder: Entry[] = [];
    const waiting = this.top.toReversed().map(entry => nodes.get(entry.uuid)!);
    for (let node = waiting.pop(); node; node = waiting.pop()) {
      if (node.at >= 0) {
        node.end = inOrder.length;
        continue;
      }
      node.at = inOrder.push(node.entry) - 1;
      waiting.push(node);
      for (let at = node.children.length - 1; at >= 0; at--) waiting.push(nodes.get(node.children[at]!.uuid)!);
    }
    this.inOrder = inOrder;
  }

  /** The newest version of the entry. */
  get(uuid: string | undefined): Entry | undefined {
    return this.#node(uuid)?.entry;
  }

  childrenOf({ uuid }: { uuid: string }): readonly Entry[] {
    return this.#node(uuid)?.children ?? [];
  }

  parentOf({ uuid }: { uuid: string }): Entry | undefined {
    return this.#node(uuid)?.parent;
  }

  /** The top one first. */
  ancestorsOf({ uuid }: { uuid: string }): Entry[] {
    const ancestors: Entry[] = [];
    for (let parent = this.#node(uuid)?.parent; parent; parent = this.parentOf(parent)) ancestors.push(parent);
    return ancestors.reverse();
  }

  depthOf({ uuid }: { uuid: string }): number {
    let depth = 0;
    for (let parent = this.#node(uuid)?.parent; parent; parent = this.parentOf(parent)) depth++;
    return depth;
  }

  /** All that lies below the entry, in order. */
  descendantsOf({ uuid }: { uuid: string }): readonly Entry[] {
    const node = this.#node(uuid);
    return node ? this.inOrder.slice(node.at + 1, node.end) : [];
  }

  /** The entry directly above in the whole outline, folded or not. */
  before({ uuid }: { uuid: string }): Entry | undefined {
    const node = this.#node(uuid);
    return node && node.at > 0 ? this.inOrder[node.at - 1] : undefined;
  }

  /** The last entry of the branch; the entry itself when nothing lies below it. */
  lastOf({ uuid }: { uuid: string }): Entry | undefined {
    const node = this.#node(uuid);
    return node && this.inOrder[node.end - 1];
  }

  /** In order, without what lies below a collapsed entry. */
  unfolded(isCollapsed: (uuid: string) => boolean): Entry[] {
    const shown: Entry[] = [];
    for (let at = 0; at < this.inOrder.length;) {
      const entry = this.inOrder[at]!;
      shown.push(entry);
      at = isCollapsed(entry.uuid) ? this.#nodes.get(entry.uuid)!.end : at + 1;
    }
    return shown;
  }

  #node(uuid: string | undefined): Node | undefined {
    return uuid === undefined ? undefined : this.#nodes.get(uuid);
  }
}
