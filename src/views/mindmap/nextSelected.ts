import type { Entry } from '@/shared/records/entry';
import type { Heading } from '@/shell/input/ShortcutVariant';
import type { OutlineTree } from '@/views/common/outline/OutlineTree';
import { isOnTheLeft, placeOf, type NodePositions } from './mindmapGeometry';

interface Map {
  tree: Pick<OutlineTree, 'top' | 'get' | 'childrenOf' | 'parentOf'>;
  positions: NodePositions;
}

/**
 * The node that an arrow key selects, starting from the last selected one. If none is selected, it is one beside the
 * centre.
 */
export function nextSelected(heading: Heading, fromUuid: string | undefined, { tree, positions }: Map) {
  const at = ({ uuid }: Entry) => placeOf(positions, uuid);
  const isLeft = (entry: Entry) => isOnTheLeft(at(entry));
  const downwards = (entries: readonly Entry[]) => entries.toSorted((a, b) => at(a).y - at(b).y);
  const upwards = (entries: readonly Entry[]) => entries.toSorted((a, b) => at(b).y - at(a).y);

  if (fromUuid === undefined) {
    const inOrder = (heading === 'down' ? upwards : downwards)(tree.top);
    return inOrder.find(entry => isLeft(entry) === (heading === 'left')) ?? inOrder[0];
  }
  const from = tree.get(fromUuid);
  if (!from) return undefined;
  const parent = tree.parentOf(from);

  if (heading === 'up' || heading === 'down') {
    const siblings = parent
      ? tree.childrenOf(parent)
      : tree.top.filter(entry => Math.sign(at(entry).x) === Math.sign(at(from).x));
    const inOrder = (heading === 'up' ? downwards : upwards)(siblings);
    return inOrder[inOrder.indexOf(from) - 1];
  }
  if (isLeft(from) === (heading === 'left')) return downwards(tree.childrenOf(from))[0];
  if (parent) return parent;
  return downwards(tree.top.filter(entry => Math.sign(at(entry).x) !== Math.sign(at(from).x)))[0];
}
