import { CollectionServiceSelectedEntries } from '@/shell/services';
import type { CellHost } from './CellCursor';

/** Selects rows while the pointer is dragged over them. A fast pointer skips some rows, which are selected too. */
export function createRowDrag(host: Pick<CellHost, 'list$' | 'rowOf' | 'entriesAt'>) {
  const selections = CollectionServiceSelectedEntries();
  const key = { listId: host.list$.getValue().id };
  let touched = new Set<string>();
  let extends_ = false;
  let lastRow = -1;
  let wasDrag = false;

  return {
    /** With `extends`, the pressed row is toggled and the rest of the selection stays. */
    start(entryUuid: string, options: { extends: boolean }): void {
      touched = new Set([entryUuid]);
      extends_ = options.extends;
      lastRow = host.rowOf(entryUuid);
      if (extends_) selections.toggleListEntrySelected({ ...key, listEntryUuid: entryUuid });
    },

    async enter(entryUuid: string): Promise<void> {
      const row = host.rowOf(entryUuid);
      if (touched.size === 0 || row < 0 || row === lastRow) return;
      const from = lastRow < 0 ? row : lastRow;
      lastRow = row;
      const passed = await host.entriesAt(Math.min(from, row), Math.max(from, row));
      if (touched.size === 0) return;
      for (const { uuid } of passed) {
        if (extends_ && !touched.has(uuid))
          selections.setSelectionOfListEntryByUuid({ ...key, listEntryUuid: uuid, isSelected: true });
        touched.add(uuid);
      }
      if (!extends_) selections.replaceSelection({ ...key, selectedUuids: [...touched] });
    },

    release(): void {
      wasDrag = touched.size > 1 || (extends_ && touched.size > 0);
      touched = new Set();
    },
    /** Whether the click that follows a release belongs to the drag. */
    wasDrag: () => wasDrag,
  };
}

export type RowDrag = ReturnType<typeof createRowDrag>;
