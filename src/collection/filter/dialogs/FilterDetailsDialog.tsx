import { isEqual, pickBy } from 'es-toolkit';
import { useState } from 'preact/hooks';
import { SubscribeSwitch } from '@/lists/SubscribeSwitch';
import { t } from '@/localization/t';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { mayInList } from '@/ui/permissions/mayInList';
import type { ListFilter } from '../ListFilter';
import type { FilterChoice } from './createFilterChoice';
import { contentOf } from './createSavedFilters';
import { FilterEditor } from './FilterEditor';
import { NameSection, PublicRow } from './filterRows';
import { followSavedFilter } from './followSavedFilter';
import { SaveAsRow } from './SaveFilterDialog';

const DEPRECATE = 'filter-details-dialog-deprecate';

interface Params {
  c: FilterChoice;
  filter: ListFilter;
}

function FilterDetails({ dialog, c, filter }: Params & { dialog: DialogHandle<ListFilter> }) {
  const [{ before, isOwner }] = useState(() => ({
    before: contentOf(filter),
    isOwner: c.hasOwnerRightsForFilter(filter),
  }));
  const mayUpdate = mayInList(c.list, 'updateListFilters');

  dialog.setCloseHandler(async ({ reasonToClose, resolve }) => {
    if (reasonToClose === DEPRECATE) {
      await c.deprecateFilter(filter);
      return resolve(c.createDefaultFilter());
    }
    // Saves only what was edited, because somebody else may have changed the rest meanwhile.
    const changes = pickBy(contentOf(filter), (value, key) => !isEqual(value, before[key]));
    // An earlier save may have been refused meanwhile, so that the stored filter applies again.
    if (!mayUpdate || Object.keys(changes).length === 0) return resolve(c.selectedFilter$.getValue());
    const save = c.updateFilter(filter, changes).then(() => followSavedFilter(filter));
    // They may also have deleted the filter. Then no save would ever succeed.
    await save.catch(reportDialogFailure);
    resolve(filter);
  });

  return (
    <DialogContent>
      <VoxnikUiList look="grouped">
        {mayUpdate && <NameSection filter={filter} />}
        <FilterEditor filter={filter} listElements={c.listElements$.getValue()} />
        <VoxnikUiListSection>
          {mayUpdate && <PublicRow filter={filter} disabled={!isOwner} />}
          {mayUpdate && filter.id && (
            <SubscribeSwitch followed={{ listId: c.list.id, filterId: filter.id }} disabled={!isOwner} />
          )}
          <SaveAsRow c={c} filter={filter} onSaved={dialog.submitWith} />
          {mayInList(c.list, 'deprecateListFilters') && (
            <VoxnikUiListRow
              kind="destructive-action"
              icon="vx vx-delete"
              title={t('BUTTONS.DELETE')}
              disabled={!isOwner}
              onClick={() => void (isOwner && dialog.submit(DEPRECATE))}
            />
          )}
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/**
 * Edits a saved filter, and resolves with the filter that is to apply afterwards. However the dialog is closed, the
 * edits are saved if the person may do that. Only "Save as..." leaves the old filter as it was and stores them in a
 * copy.
 */
export const FilterDetailsDialog = (params: Params) =>
  createDialog<ListFilter>({
    title: params.filter.name,
    dialogClassNames: ['voxnik-filter-dialog'],
    body: ({ dialog }) => <FilterDetails dialog={dialog} {...params} />,
  });
