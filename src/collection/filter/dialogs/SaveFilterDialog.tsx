import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { useIsOnline } from '@/shell/device/useIsOnline';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { mayInList } from '@/ui/permissions/mayInList';
import type { ListFilter } from '../ListFilter';
import type { FilterChoice } from './createFilterChoice';
import { FilterEditor } from './FilterEditor';
import { NameSection, PublicRow } from './filterRows';

interface Params {
  c: FilterChoice;
  filter: ListFilter;
}

function SaveFilter({ dialog, c, filter: original }: Params & { dialog: DialogHandle<ListFilter> }) {
  const [filter] = useState(() => c.read(original.serializeToJSON()));
  const isOnline = useIsOnline();
  dialog.onSubmit(() => (isOnline ? c.createFilter(filter) : stayOpen));
  return (
    <DialogContent>
      <DialogHeader
        submitButton={
          <Button kind="primary" disabled={!isOnline} onClick={() => void dialog.submit()}>
            {t('BUTTONS.SAVE')}
          </Button>
        }
      />
      <VoxnikUiList>
        <OfflineNotice />
        <NameSection filter={filter} />
        <FilterEditor filter={filter} listElements={c.listElements$.getValue()} />
        <VoxnikUiListSection>
          <PublicRow filter={filter} />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** Edits a copy of the filter, saves that as a new one and resolves with it. */
const SaveFilterDialog = (params: Params) =>
  createDialog<ListFilter>({
    title: t('FILTERS.FILTERS_POPUP.TITLE'),
    mode: 'modal',
    dialogClassNames: ['voxnik-ui-dialog--small'],
    body: ({ dialog }) => <SaveFilter dialog={dialog} {...params} />,
  });

export function SaveAsRow({ onSaved, ...params }: Params & { onSaved(saved: ListFilter): unknown }) {
  if (!mayInList(params.c.list, 'createListFilters')) return null;
  return (
    <DialogToggle open={() => SaveFilterDialog(params)} onResult={onSaved}>
      {toggle => (
        <VoxnikUiListRow {...toggle} icon="vx vx-save" title={t('FILTERS.FILTERS_POPUP.FILTER_OPTIONS.SAVE_AS')} />
      )}
    </DialogToggle>
  );
}
