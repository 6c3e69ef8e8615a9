import { openEntry as openDetails } from '@/entries/openEntry';
import type { Entry } from '@/shared/records/entry';
import { validateParameters } from '@/shared/validateParameters';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { GlobalAddEntryDialog } from './quickAddDialog';
import type { QuickAddOptions } from './QuickAddOptions';

const isOn = { type: 'boolean', default: true } as const;
const schema = {
  selectedList: { type: ['object', 'null'], default: null },
  showListSelection: isOn,
  closeOnClickOutside: isOn,
  closeOnEscape: isOn,
  openCreatedEntry: isOn,
} as const;

async function openEntry(listEntry: Entry): Promise<void> {
  const list = await WorkspacesAndListsLiveCache().getList({ id: listEntry.listId });
  if (list) openDetails({ list, listEntry }, { openAsModal: true });
}

export type GlobalAddEntry = ReturnType<typeof createGlobalAddEntry>;

/** Opens quick add for the shortcut, the route and outside scripts. Only one dialog is open at a time. */
export function createGlobalAddEntry() {
  let outcome: Promise<null> | undefined;

  return {
    openEntry,

    /**
     * Rejects when the person cancels or the dialog cannot open. Errors are already shown to the person, so callers may
     * ignore the rejection.
     */
    openDialog(options?: QuickAddOptions & { openCreatedEntry?: boolean }): Promise<null> {
      const checked = validateParameters(options, schema, { dropUnknown: true });
      if (outcome) return outcome;
      outcome = GlobalAddEntryDialog({ ...options, ...checked })
        .open()
        .finally(() => (outcome = undefined))
        .then(async entry => {
          if (checked.openCreatedEntry) await openEntry(entry);
          return null;
        });
      outcome.catch(reportDialogFailure);
      return outcome;
    },
  };
}
