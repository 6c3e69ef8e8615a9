import { groupBy } from 'es-toolkit';
import { entryNameOf } from '@/localization/entryNameOf';
import { joinWords } from '@/localization/joinWords';
import { t } from '@/localization/t';
import { withCount } from '@/localization/withCount';
import { eventBus } from '@/shared/eventBus';
import type { Entry } from '@/shared/records/entry';
import { shorten } from '@/shared/text/shorten';
import { ToastService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { Toast } from '@/ui/toasts/Toast';

/** In ms, from the last entry that was added. */
const TIME_TO_RESTORE = 10_000;
const MOST_NAMES = 3;

let shown: { toast: Toast; archived: Map<string, Entry> } | undefined;

function inWords(entries: readonly Entry[]): string {
  if (entries.length <= MOST_NAMES) return joinWords(entries.map(entry => shorten(entry.displayString)));
  const [listId, ...others] = new Set(entries.map(entry => entry.listId));
  const list = others.length ? undefined : WorkspacesAndListsLiveCache().peekList({ id: listId! });
  return withCount(entries.length, entryNameOf({ list, plural: true }));
}

/** Each list takes one request: a task and its subtasks must come back together. */
async function restore(entries: readonly Entry[]): Promise<void> {
  const run = Object.values(groupBy(entries, entry => entry.listId)).map(group => {
    const listEntryUuids = group.map(({ uuid }) => uuid);
    return dispatchAndExplain(VoxnikStore().entries(group[0]!).restore({ listEntryUuids, shouldRestoreAll: false }));
  });
  const title = t('LIST_ENTRIES.RESTORING_ENTRIES', { entryNamePlural: entryNameOf({ plural: true }) });
  await ToastService().createSpinner(Promise.all(run), { title });
}

function open(): NonNullable<typeof shown> {
  const archived = new Map<string, Entry>();
  /** Restored or deleted by other means. */
  function forget(entries: readonly Entry[]) {
    if (entries.filter(({ uuid }) => archived.delete(uuid)).length === 0) return;
    if (archived.size === 0) toast.dismiss();
    else toast.update({ message: inWords([...archived.values()]) });
  }
  const ends = [
    eventBus.on('voxnik-collection-listentries-added', forget),
    eventBus.on('voxnik-collection-listentries-removed', forget),
  ];
  const toast = ToastService().create({
    title: t('LIST_ENTRIES.ARCHIVED'),
    showCustomButton: true,
    customButtonText: t('BUTTONS.RESTORE'),
    onCustomButtonClicked: () => restore([...archived.values()]).catch(reportDialogFailure),
    onClose: () => ends.forEach(end => end()),
  });
  return { toast, archived };
}

/** While the toast is on the screen, whatever else is archived is added to it. */
export function offerRestore(entries: readonly Entry[]): void {
  if (entries.length === 0) return;
  if (!shown || shown.toast.isDismissed) shown = open();
  const { toast, archived } = shown;
  for (const entry of entries) archived.set(entry.uuid, entry);
  toast.update({ message: inWords([...archived.values()]) });
  toast.setToastTimeout(TIME_TO_RESTORE);
}
