import { signal, type Signal } from '@preact/signals';
import type { RowMarks } from './CellCursor';

function areSame(before: RowMarks | undefined, now: RowMarks | undefined): boolean {
  if (!before || !now) return before === now;
  return (
    before.isSelected === now.isSelected &&
    before.cursorFieldUuid === now.cursorFieldUuid &&
    before.hoveredFieldUuid === now.hoveredFieldUuid &&
    before.editor === now.editor &&
    before.save === now.save &&
    before.fieldUuids.join() === now.fieldUuids.join()
  );
}

/**
 * The marks of each row. Every row reads a signal of its own, so that a key press draws only those rows again whose
 * marks have changed.
 */
export function createRowMarks(marksNow: (entryUuid: string) => RowMarks | undefined) {
  const signals = new Map<string, Signal<RowMarks | undefined>>();

  return {
    marksOf(entryUuid: string): RowMarks | undefined {
      let marks = signals.get(entryUuid);
      if (!marks) {
        marks = signal(marksNow(entryUuid), { unwatched: () => void signals.delete(entryUuid) });
        signals.set(entryUuid, marks);
      }
      return marks.value;
    },

    /** To be called when marks may have changed. Only the rows on the screen are checked. */
    refresh(): void {
      for (const [entryUuid, marks] of signals) {
        const now = marksNow(entryUuid);
        if (!areSame(marks.peek(), now)) marks.value = now;
      }
    },
  };
}
