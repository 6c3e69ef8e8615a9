import { useEffect, useState } from 'preact/hooks';
import { markEntryAsSeen } from '@/activity/notifications/markAsSeen';
import { followFields } from '@/lists/elements/followFields';
import { detailsDialogOptions } from '@/entries/details/detailsDialogOptions';
import { DetailsHeader } from '@/entries/details/DetailsHeader';
import { useCloseWhenGone } from '@/entries/details/useCloseWhenGone';
import type { EntryInList } from '@/entries/EntryInterfaces';
import { followEntry } from '@/entries/followEntry';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import { ObservableValue } from '@/shell/ObservableValue';
import { VoxnikStore, VoxnikTitleService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { classNames } from '@/ui/classNames';
import { createDialog, type DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { mayInList } from '@/ui/permissions/mayInList';
import { RoomForToasts } from '@/ui/toasts/RoomForToasts';
import { DetailsFileDrop } from './DetailsFileDrop';
import { AssignmentsRows } from './sections/AssignmentsRows';
import { ChecklistSection } from './sections/ChecklistSection';
import { DueDateRow } from './sections/DueDateRow';
import { FeedSection } from './sections/FeedSection';
import { FilesSection } from './sections/FilesSection';
import { NotesSection } from './sections/NotesSection';
import { ReminderRow } from './sections/ReminderRow';
import { RepeaterRow } from './sections/RepeaterRow';
import { TitleRow } from './sections/TitleRow';
import './TodosEntryDetailsDialog.css';

type Task = EntryInList & { listElements: Element[] };

const block = 'voxnik-todos-entry-details';

const titleOf = ({ list, listEntry }: EntryInList) => listEntry.displayString || entryNameOf({ list });

function Details({ dialog, list, listElements: loaded, listEntry: given }: Task & { dialog: DialogHandle }) {
  const listEntry$ = useController(followEntry, given);
  const listElements = useController(followFields, { listId: list.id, loaded }).getValue();
  useController(markEntryAsSeen, given);
  const [scrollTop$] = useState(() => new ObservableValue(0));
  const listEntry = listEntry$.getValue();
  useCloseWhenGone(dialog, listEntry);
  const pageTitle = useController(scope => VoxnikTitleService().coverTitle(scope));
  useEffect(() => {
    const title = titleOf({ list, listEntry });
    dialog.setTitle(title);
    pageTitle.setTitle(title, list.name);
  }, [listEntry.displayString]);
  const isArchived = !!listEntry.deprecated_at && !listEntry.movedTo;
  const canEdit = !isArchived && mayInList(list, 'updateListEntries');
  const task = { list, listElements, listEntry$, canEdit };

  return (
    <>
      <DetailsHeader {...{ dialog, list, listEntry, scrollTop$ }} />
      <DetailsFileDrop {...task} dialog={dialog} />
      <DialogContent onScroll={event => scrollTop$.setValue(event.currentTarget.scrollTop)}>
        <VoxnikUiList class={classNames(block, isArchived && 'voxnik-details-view-deprecated-listentry')}>
          <VoxnikUiListSection footer={isArchived && t('ELEMENTCATEGORIES.DEPRECATED_AT')}>
            <TitleRow {...task} />
            <DueDateRow {...task} />
            <ReminderRow {...task} />
            <RepeaterRow {...task} />
            <AssignmentsRows {...task} />
          </VoxnikUiListSection>
          <ChecklistSection {...task} />
          <NotesSection {...task} />
          <FilesSection {...task} />
          <FeedSection {...task} />
        </VoxnikUiList>
        <RoomForToasts />
      </DialogContent>
    </>
  );
}

/** One task: a panel beside the list where there is room, else a page of its own. */
export function TodosEntryDetailsDialog({ list, listEntry }: EntryInList): DialogOpener {
  return createDialog<void, Element[]>({
    title: titleOf({ list, listEntry }),
    ...detailsDialogOptions,
    load: () => VoxnikStore().elements({ listId: list.id }).load(),
    body: ({ dialog, data }) => <Details {...{ dialog, list, listEntry }} listElements={data} />,
  });
}
