import { apps } from '@/shared/constants/apps';
import { viewTypes } from '@/shared/constants/viewTypes';
import { outlineOf } from '@/shared/entries/outlineOf';
import type { SavedEntry } from '@/shared/records/entry';
import { users } from '../accounts/users';
import { change } from '../core/change';
import type { Context } from '../core/Context';
import { entriesOf } from '../entries/HeldEntries';
import { createView } from '../views/viewChanges';
import type { addSampleOutline } from './addSampleOutline';

/** On which side a branch hangs, from top to bottom, and its colour. */
const branches: Record<string, [side: -1 | 1, colorHex: string]> = {
  Content: [-1, '#12a5a5'],
  Research: [-1, '#2e9e55'],
  'Spread the word': [-1, '#e0559b'],
  Design: [1, '#8a56d6'],
  Build: [1, '#1670e0'],
  'Go live': [1, '#f08c1a'],
};

/** In px: from the centre to its branches, from a node to its children, and from leaf to leaf. */
const [FROM_CENTER, ACROSS, DOWN] = [290, 255, 60];

/** The outline once more, as a mind map on which somebody has put everything in its place. */
export function addSampleMindmap(
  outer: Context,
  ownerId: number,
  { list, fields }: ReturnType<typeof addSampleOutline>,
) {
  return change(outer, { user: users(outer).get(ownerId), appType: apps.base.type }, c => {
    const outline = outlineOf(fields.tree);
    const held = entriesOf(c, list.id);
    const childrenOf = (entry: SavedEntry) => outline.childrenOf(entry).map(uuid => held.get(uuid)!);
    const countLeaves = (entry: SavedEntry): number =>
      childrenOf(entry).reduce((sum, child) => sum + countLeaves(child), 0) || 1;
    const nodePositions: Record<string, { x: number; y: number }> = {};

    /** Centres the entries on their parent, each with room for all that hangs on it. */
    function place(entries: SavedEntry[], side: number, across = ACROSS) {
      const sizes = entries.map(countLeaves);
      let y = (-DOWN * sizes.reduce((sum, size) => sum + size, 0)) / 2;
      entries.forEach((entry, at) => {
        nodePositions[entry.uuid] = { x: side * across, y: Math.round(y + (DOWN * sizes[at]!) / 2) };
        y += DOWN * sizes[at]!;
        place(childrenOf(entry), side);
      });
    }
    const tops = held.all().filter(({ displayString }) => displayString in branches);
    for (const side of [-1, 1])
      place(
        tops.filter(({ displayString }) => branches[displayString]![0] === side),
        side,
        FROM_CENTER,
      );

    const branchColors = Object.fromEntries(tops.map(({ uuid, displayString }) => [uuid, branches[displayString]![1]]));
    const settings = { nodePositions, branchColors, maxNumberOfElementsInBadge: 1 };
    return createView({ ...c, list }, { type: viewTypes.MINDMAP_V2, name: 'Mind map', isPublic: true, settings });
  });
}
