import { debounce } from 'es-toolkit';
import type { Entry } from '@/shared/records/entry';
import type { Scope } from '@/shell/Scope';
import { GroupedRows } from './GroupedRows';
import { Stretches } from './Stretches';

/** In ms: longer than people need from one tick to the next. */
export const TICKING_PAUSE = 1000;

/**
 * Keeps rows in their places while the person ticks one task after another. The entries in the rows still follow
 * changes.
 */
export function createRowHold(scope: Scope, onRelease: () => void) {
  let held: GroupedRows | undefined;

  function release() {
    if (!held) return;
    held = undefined;
    onRelease();
  }
  const releaseSoon = debounce(release, TICKING_PAUSE);
  scope.add(releaseSoon.cancel);

  return {
    /** Undefined while nothing is held. */
    rows: () => held,
    release,
    hold(rows: GroupedRows) {
      held ??= rows;
      releaseSoon();
    },
    /** Shows the newest versions of the entries, even if some of them belong elsewhere by now. */
    update(entries: Entry[]) {
      if (!held) return;
      const newest = new Map(entries.map(entry => [entry.uuid, entry]));
      const items = held.entries.items.map(entry => newest.get(entry.uuid) ?? entry);
      held = new GroupedRows(new Stretches(items, held.entries.gaps), held.groups);
    },
  };
}
