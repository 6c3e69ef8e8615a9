import type { Entry } from '@/shared/records/entry';
import { OutlineTree } from '@/views/common/outline/OutlineTree';

/**
 * An outline in the field "field". Each list contains the children of the named node. Nodes that are named earlier are
 * older.
 */
export function treeOf(nodes: Record<string, string[]>): OutlineTree {
  const uuids = [...new Set(Object.entries(nodes).flat(2))];
  const parentOf = (uuid: string) => Object.keys(nodes).filter(parent => nodes[parent]!.includes(uuid));
  const entries = uuids.map((uuid, at) => ({
    uuid,
    id: at + 1,
    field_references: nodes[uuid] ?? [],
    field_parents: parentOf(uuid),
    field_sortOrder: at,
  }));
  return new OutlineTree(entries as unknown as Entry[], { uuid: 'field' });
}
