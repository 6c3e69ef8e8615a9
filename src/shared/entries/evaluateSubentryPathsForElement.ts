import type { Element } from '../records/element';
import { isLive } from './EntryTable';
import { cyclicHierarchy, OutlineEdit } from './OutlineEdit';
import type { WriteContext } from './WriteContext';

/** Numbers a whole outline from its lists of children alone: for a new Subentries field, or entries from elsewhere. */
export function evaluateSubentryPathsForElement(context: WriteContext, listElement: Element): void {
  const outline = new OutlineEdit(context, listElement);
  const waiting = outline.topLevel();
  const reached = new Set<string>();
  for (let entry = waiting.pop(); entry; entry = waiting.pop()) {
    if (reached.has(entry.uuid)) throw cyclicHierarchy();
    reached.add(entry.uuid);
    outline.touchChildrenOf(entry.uuid);
    for (const uuid of outline.childrenOf(entry)) {
      const child = context.entries.get(uuid);
      if (isLive(child)) waiting.push(child);
    }
  }
  if (reached.size < [...context.entries.values()].filter(isLive).length) throw cyclicHierarchy();
  outline.touchTopLevel();
  outline.finish();
}
