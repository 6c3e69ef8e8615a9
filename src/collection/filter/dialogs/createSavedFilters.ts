import { unionBy } from 'es-toolkit';
import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { FilterChanges } from '@/shared/requests/listRequests';
import { newUuid } from '@/shared/uuid';
import { followRead } from '@/shell/followRead';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { ListFilter, type FilterRecord } from '../ListFilter';

export interface FilteredList {
  list: List;
  listElements: readonly Element[];
}

/** Those parts of a filter that people can edit, in the form in which they are stored. */
export function contentOf(filter: ListFilter) {
  const { name, description, isPublic } = filter;
  return { name, description, isPublic, filterTree: filter.termTree.serializeToJSON() };
}

/**
 * A list's saved filters. They are kept as plain records, so that everybody who reads one gets an object of their own
 * to edit.
 */
export function createSavedFilters(scope: Scope, filtered: FilteredList) {
  const { list } = filtered;
  const ofList = VoxnikStore().listFilters({ listId: list.id });
  const one = (uuid: string) => VoxnikStore().listFilter({ listId: list.id, uuid });
  const read = (record: FilterRecord) => ListFilter.deserializeFromJSON(record, filtered.listElements);
  const { value$: savedFilters$, error$ } = followRead<FilterRecord[]>(scope, {
    load: async () => (await ofList.load()).filter(record => !record.deprecated_at),
    subscribe: onChange => ofList.subscribe(() => onChange()),
  });
  scope.add(error$.onChange(error => error && reportDialogFailure(error)));

  return {
    /** Null until they are known. */
    savedFilters$: savedFilters$.readOnly(),
    read,

    async createFilter(filter: ListFilter): Promise<ListFilter> {
      const created = await dispatchAndExplain(one(newUuid()).create(contentOf(filter)));
      // Added by hand, because the new filter is selected before the store has been read again, and needs its row by
      // then.
      savedFilters$.setValue(unionBy(savedFilters$.getValue() ?? [], [created], record => record.uuid));
      return read(created);
    },

    async updateFilter({ uuid, name: recordName }: ListFilter, changes: FilterChanges): Promise<void> {
      await dispatchAndExplain({ ...one(uuid!).update(changes), recordName });
    },

    /** Asks first. */
    async deprecateFilter({ uuid, name }: ListFilter): Promise<void> {
      await VoxnikConfirmService().confirmDelete({
        title: t('FILTERS.DELETE_FILTER'),
        text: t('FILTERS.DELETE_FILTER_CONFIRMATION', { filter: name }),
      });
      await dispatchAndExplain(one(uuid!).deprecate());
    },

    hasOwnerRightsForFilter({ isPublic, userId }: ListFilter): boolean {
      const user = AuthenticationService().currentUser$.getValue();
      return !!user && (isPublic || userId === user.id);
    },
  };
}
