import { useEffect, useState } from 'preact/hooks';
import { VoxnikUiActivities } from '@/activity/feed/VoxnikUiActivities';
import { VoxnikUiActivitiesSelectFilter } from '@/activity/feed/VoxnikUiActivitiesSelectFilter';
import { loadFacesOf } from '@/controls/fieldTypes';
import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { hasKeyListenerAccess } from '@/shell/input/keyListenerStack';
import { ObservableValue } from '@/shell/ObservableValue';
import { VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { classNames } from '@/ui/classNames';
import { createDialog, type DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { mayInList } from '@/ui/permissions/mayInList';
import { RoomForToasts } from '@/ui/toasts/RoomForToasts';
import { ChecklistSections } from '../checklists/ChecklistSections';
import { createChecklists } from '../checklists/createChecklists';
import { EntryFileDrop } from '../EntryFileDrop';
import type { EntryDetailsRequest } from '../EntryInterfaces';
import { createEntryRecurrence } from '../recurrence/createEntryRecurrence';
import { AddSection } from './AddSection';
import { createEntryDetails } from './createEntryDetails';
import { accessIdOf, DetailsHeader } from './DetailsHeader';
import { detailsDialogOptions } from './detailsDialogOptions';
import { DetailsTitle } from './DetailsTitle';
import { FieldSections } from './FieldSections';
import { FieldsHint } from './FieldsHint';
import { RemindersSection } from './RemindersSection';
import { RepeaterSection } from './RepeaterSection';
import { useCloseWhenGone } from './useCloseWhenGone';
import './EntryDetailsDialog.css';

interface Loaded {
  listEntry: Entry;
  listElements: Element[];
}

const block = 'voxnik-entry-details';

function Details({ dialog, data, request }: DialogProps<void, Loaded> & { request: EntryDetailsRequest }) {
  const { parentData, closeOnStateChange = true } = request;
  const details = useController(createEntryDetails, { ...data, list: request.list });
  const { listEntry$ } = details;
  const checklists = useController(createChecklists, listEntry$);
  const series = useController(createEntryRecurrence, { list: request.list, listEntry$ });
  const [scrollTop$] = useState(() => new ObservableValue(0));

  const [list, listEntry, title] = [details.list$.getValue(), listEntry$.getValue(), details.title$.getValue()];
  const listElements = details.listElements$.getValue();
  const isArchived = !!listEntry.deprecated_at && !listEntry.movedTo;
  const canEdit = !isArchived && mayInList(list, 'updateListEntries');
  const entry = { list, listEntry };

  useEffect(() => dialog.setTitle(title), [title]);
  useCloseWhenGone(dialog, listEntry);
  dialog.setCloseHandler(({ reasonToClose, isSubmit, resolve, reject }) => {
    if (reasonToClose === 'stateChange' && !closeOnStateChange) return;
    if (isSubmit) resolve();
    else reject();
  });

  return (
    <>
      <DetailsHeader {...{ ...entry, dialog, scrollTop$ }} general={{ listElements, parentData }} />
      {canEdit && !voxnikIsOnMobile && (
        <EntryFileDrop {...entry} takesPaste={() => hasKeyListenerAccess(`shortcuts-${accessIdOf(dialog)}`)} />
      )}
      <DialogContent onScroll={event => scrollTop$.setValue(event.currentTarget.scrollTop)}>
        <VoxnikUiList
          class={classNames(
            block,
            canEdit && `${block}--editable`,
            isArchived && 'voxnik-details-view-deprecated-listentry',
          )}
        >
          <DetailsTitle {...entry} canEdit={canEdit} />
          {isArchived && <p class={`${block}__archived`}>{t('ELEMENTCATEGORIES.DEPRECATED_AT')}</p>}
          <FieldSections {...{ list, listElements, listEntry$, canEdit }} fields={details.shownFields$.getValue()} />
          <ChecklistSections {...{ ...entry, checklists, canEdit }} />
          {listEntry.occurrence && <RepeaterSection series={series} />}
          <RemindersSection listEntry={listEntry} />
          <AddSection {...{ ...entry, checklists, series }} />
          <FieldsHint list={list} />
          {mayInList(list, 'getListActivities') && (
            <>
              <VoxnikUiActivitiesSelectFilter modus="LIST_ENTRY" />
              <VoxnikUiActivities modus="LIST_ENTRY" {...entry} />
            </>
          )}
        </VoxnikUiList>
        <RoomForToasts />
      </DialogContent>
    </>
  );
}

/** One entry with all its fields: a panel beside the list, or a popup. */
export function EntryDetailsDialog(request: EntryDetailsRequest): DialogOpener {
  const voxnik = VoxnikStore();
  const { listId, uuid, displayString } = request.listEntry;

  async function loadFields() {
    const listElements = await voxnik.elements({ listId }).load();
    await loadFacesOf(listElements);
    return listElements;
  }

  return createDialog<void, Loaded>({
    ...detailsDialogOptions,
    title: displayString,
    async load() {
      const loading = request.reloadListEntry ? voxnik.entry({ listId, uuid }).load() : request.listEntry;
      const [listEntry, listElements] = await Promise.all([loading, loadFields()]);
      return { listEntry, listElements };
    },
    body: props => <Details {...props} request={request} />,
  });
}
