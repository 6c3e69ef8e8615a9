import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { CollectionService, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { createSavedFilters } from '../filter/dialogs/createSavedFilters';
import type { ListFilter } from '../filter/ListFilter';
import { saveIfAllowed } from '../viewModel/saveIfAllowed';
import type { ViewModel } from '../viewModel/ViewModel';

export interface ViewToSet {
  view: ViewModel;
  /** Absent for a personal view across lists. */
  list?: List | null;
}

export interface FilterChoice {
  id: number;
  name: string;
}

export type ViewSettingsController = ReturnType<typeof createViewSettings>;

/** Every change shows in the view at once. `save` stores them all, `discard` takes them all back. */
export function createViewSettings(scope: Scope, { view, list }: ViewToSet) {
  const voxnik = VoxnikStore();
  const openList = CollectionService();
  const filters = list && createSavedFilters(scope, { list, listElements: openList.getElements() });
  const savedFilters = () => filters?.savedFilters$.getValue();
  const viewCount$ = new ObservableValue(1);
  if (list) scope.add(voxnik.listViews({ listId: list.id }).stream(views => viewCount$.setValue(views.length)));
  const firstName = view.name;
  /** The filter that the list had before one was attached to the view. `discard` restores it. */
  let displaced: ListFilter | null | undefined;

  function discard() {
    view.reset();
    if (displaced && openList.getList()?.id === displaced.listId) openList.setFilter(displaced);
  }

  // Getters in this object read signals. Markup that calls them is drawn again when the value changes.
  return {
    canDelete: () => viewCount$.getValue() > 1,
    attachableFilters: () => (savedFilters() ?? []) as FilterChoice[],

    /** Undefined until the saved filters are loaded. */
    attachedFilter(): FilterChoice | null | undefined {
      const id = view.settings.filterId;
      if (id == null) return null;
      if (!savedFilters()) return undefined;
      const found = savedFilters()!.find(filter => filter.id === id);
      return { id, name: found?.name ?? t('CHOOSE_VIEW_DROPDOWN.VIEW_OPTIONS.FILTER_NOT_FOUND') };
    },

    /** Also filters the list at once. Null removes the filter from the view, but not from the list. */
    attachFilter(choice: FilterChoice | null): void {
      if (choice?.id === view.settings.filterId) return;
      view.extendSettings({ filterId: choice?.id });
      const saved = choice && savedFilters()?.find(({ id }) => id === choice.id);
      if (!saved) return;
      displaced ??= openList.getFilter();
      openList.setFilter(filters!.read(saved));
    },

    discard,

    /** If the name was deleted, the view keeps the old one. */
    save(): Promise<void> {
      view.name = view.name.trim() || firstName;
      return saveIfAllowed(view);
    },

    /** Asks first. */
    async deprecate(): Promise<void> {
      await VoxnikConfirmService().confirmDelete({
        title: t('CHOOSE_VIEW_DROPDOWN.DELETE_VIEW_CONFIRMATION.TITLE'),
        text: t('CHOOSE_VIEW_DROPDOWN.DELETE_VIEW_CONFIRMATION.MESSAGE'),
      });
      discard();
      await dispatchAndExplain(voxnik.listView({ uuid: view.uuid, listId: view.listId! }).deprecate());
    },
  };
}
