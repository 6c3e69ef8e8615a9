import { isEqual } from 'es-toolkit';
import { deletedEntryOf } from '@/entries/deletedEntryOf';
import { eventBus } from '@/shared/eventBus';
import type { Entry } from '@/shared/records/entry';
import type { Scope } from '@/shell/Scope';
import type { ListFilter } from '../filter/ListFilter';
import type { OpenList } from './OpenList';
import { Selections } from './Selections';

/** When others rename a saved filter, another one with the same conditions takes its place. */
const isRenamed = (filter: ListFilter | null, former: ListFilter | null) =>
  !!filter?.uuid &&
  filter !== former &&
  filter.uuid === former?.uuid &&
  isEqual(filter.buildFilterCriteria(), former.buildFilterCriteria());

/**
 * Makes the selections, and adjusts them when lists, filters or entries change, so that they still contain what the
 * person has chosen.
 */
export function createSelections(scope: Scope, openList: OpenList): Selections {
  const selections = new Selections(openList.countShownEntries);

  function onAdded(entries: Entry[]) {
    const isShown = openList.compileShown();
    selections.excludeEntries(entries, entry => (isShown(entry) ? 'main' : null));
  }

  /**
   * An entry that the view hides after a change, such as a task that was ticked, is no longer selected. One that only
   * comes to pass the filter is not among "all" that were chosen, just like a new one.
   */
  function onChanged(entries: Entry[], _: unknown, former: Entry[] = entries) {
    const list = openList.getList();
    const isNarrower = !!openList.getNarrowerFilter();
    if (!isNarrower && !(list && selections.getSelectAllFlag({ listId: list.id }))) return;
    const isShown = openList.compileShown();
    const isSelected = ({ listId, uuid }: Entry) => selections.isListEntrySelected({ listId, listEntryUuid: uuid });
    // One that comes back stays unselected, but is counted again.
    const outside = entries.filter(
      (entry, index) =>
        !entry.deprecated_at && (!isSelected(entry) || (isShown(entry) ? !isShown(former[index]!) : isNarrower)),
    );
    selections.excludeEntries(outside, entry => (isShown(entry) ? 'main' : null));
  }

  const ends = [
    eventBus.on('voxnik-collection-listentries-added', onAdded),
    eventBus.on('voxnik-collection-listentries-changed', onChanged),
    eventBus.on('voxnik-collection-listentries-removed', entries =>
      selections.excludeEntries(entries, entry => (entry.deprecated_at ? 'deprecated' : null)),
    ),
    eventBus.on('voxnik-activities-added', activities =>
      selections.excludeEntries(activities.flatMap(deletedEntryOf), () => null),
    ),
    openList.onEntryCountsChanged(() => selections.triggerChange()),
    openList.onSelectedFilterChanged((filter, former) => {
      const list = openList.getList();
      if (list && !isRenamed(filter, former)) selections.resetSelection({ listId: list.id });
    }),
    openList.list$.onChange((list, former) => {
      if (former && former.id !== list?.id)
        selections.setEntrySelectionModeActive({ listId: former.id, active: false });
    }),
  ];
  for (const end of ends) scope.add(end);
  return selections;
}
