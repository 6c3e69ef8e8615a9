import { useState } from 'preact/hooks';
import { facesOf, loadFacesOf } from '@/controls/fieldTypes';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import { ObservableValue } from '@/shell/ObservableValue';
import { VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { createDialog, type DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { mayInList } from '@/ui/permissions/mayInList';
import type { EntryDetailsRequest } from '../EntryInterfaces';
import { followEntry } from '../followEntry';
import { DetailsHeader } from './DetailsHeader';

function Details({ dialog, data: listElements, list, ...request }: EntryDetailsRequest & DialogProps<void, Element[]>) {
  const listEntry$ = useController(followEntry, request.listEntry);
  const [scrollTop$] = useState(() => new ObservableValue(0));
  const listEntry = listEntry$.getValue();
  const canEdit = !listEntry.deprecated_at && mayInList(list, 'updateListEntries');
  const shown = listElements.filter(field => !elementCategoryOf(field)?.isStatic);
  return (
    <>
      <DetailsHeader {...{ dialog, list, listEntry, scrollTop$ }} />
      <DialogContent>
        <VoxnikUiList>
          {shown.map(listElement => {
            const { Detail } = facesOf(listElement);
            return (
              <VoxnikUiListSection key={listElement.uuid} header={listElement.name}>
                {Detail && <Detail {...{ list, listElement, listElements, listEntry$, canEdit }} />}
              </VoxnikUiListSection>
            );
          })}
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}

/** One entry with all its fields. */
export function EntryDetailsDialog(request: EntryDetailsRequest): DialogOpener {
  return createDialog<void, Element[]>({
    title: request.listEntry.displayString,
    showHeader: false,
    dialogClassNames: ['voxnik-entry-details-dialog'],
    async load() {
      const listElements = await VoxnikStore().elements({ listId: request.list.id }).load();
      await loadFacesOf(listElements);
      return listElements;
    },
    body: props => <Details {...request} {...props} />,
  });
}
