import { useLayoutEffect } from 'preact/hooks';
import { formatSettings } from '@/localization/formatSettings';
import { listen } from '@/shell/dom/listen';
import type { KeyAccess } from '@/shell/input/listenForKeys';
import { CollectionService, CollectionServiceSelectedEntries, VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { mayInList } from '@/ui/permissions/mayInList';
import { copiedOf, pastedValuesOf, readClipboard, writeClipboard } from './cellClipboard';

/** Null unless exactly one shown entry and one field of the open list are selected. */
function selectedCell() {
  const [open, selections] = [CollectionService(), CollectionServiceSelectedEntries()];
  const list = open.getList();
  const key = list && { listId: list.id };
  if (!key || selections.getSelectAllFlag(key)) return null;
  const [entryUuids, fieldUuids] = [
    selections.getSelectedListEntryUuids(key),
    selections.getSelectedListElementUuids(key),
  ];
  if (entryUuids.length !== 1 || fieldUuids.length !== 1) return null;
  const entry = open.getVisibleEntries().find(({ uuid }) => uuid === entryUuids[0]);
  const field = open.getElements().find(({ uuid }) => uuid === fieldUuids[0]);
  return entry && field ? { list, entry, field } : null;
}

function copy(event: ClipboardEvent) {
  const cell = selectedCell();
  if (!cell) return;
  event.preventDefault();
  if (event.clipboardData) writeClipboard(event.clipboardData, copiedOf(cell.entry, cell.field));
}

function paste(event: ClipboardEvent) {
  const cell = selectedCell();
  const pasted = event.clipboardData && readClipboard(event.clipboardData);
  if (!cell || !pasted || !mayInList(cell.list, 'updateListEntries')) return;
  event.preventDefault();
  const values = pastedValuesOf(pasted, cell.field, formatSettings());
  if (Object.keys(values).length === 0) return;
  dispatchAndExplain(VoxnikStore().entry(cell.entry).update(values, { from: cell.entry })).catch(reportDialogFailure);
}

/** The system's copy and paste work on the selected cell while the view, whose `useShortcuts` gave `keys`, has the keyboard. */
export function useValuesCopyAndPaste(keys: KeyAccess): void {
  useLayoutEffect(
    () =>
      listen(document, ['copy', 'paste'], event => {
        if (keys.hasKeyListenerAccess()) (event.type === 'copy' ? copy : paste)(event);
      }),
    [keys],
  );
}
