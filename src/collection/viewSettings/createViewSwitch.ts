import { joinWords } from '@/localization/joinWords';
import { goToEntryState, goToViewState } from '@/platform/url/routeTargets';
import { listViewModi } from '@/shared/constants/viewTypes';
import type { View } from '@/shared/records/view';
import { newUuid } from '@/shared/uuid';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { CollectionService, RouterService, VoxnikStore } from '@/shell/services';
import { track } from '@/shell/track';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { getTranslatedAvailableViewModi, type ViewModus } from '../viewTypes/getTranslatedAvailableViewModi';

export type ViewSwitch = ReturnType<typeof createViewSwitch>;

/** The views of a list, kept up to date. To show another one, the address is changed. */
export function createViewSwitch(scope: Scope, { listId, views }: { listId: number; views: View[] }) {
  const voxnik = VoxnikStore();
  const ofList = voxnik.listViews({ listId });
  const views$ = new ObservableValue(views);
  const isCreating$ = new ObservableValue(false);
  scope.add(ofList.stream(newest => views$.setValue(newest)));

  const countOf = (type: number) => views$.getValue().filter(view => view.type === type).length;
  /** No new views of the older kind of mind map can be made. */
  const addable = () => getTranslatedAvailableViewModi().filter(({ type }) => type !== listViewModi.MINDMAP);

  /** If an entry is open, it stays open in the other view. */
  function switchTo({ uuid, shortId: viewShortId }: View): void {
    const shown = CollectionService().getView();
    if (!shown || shown.uuid === uuid) return;
    track('viewSelection');
    void (RouterService().stateName() === 'list' ? goToViewState : goToEntryState)({ viewShortId });
  }

  return {
    views$: views$.readOnly(),
    isCreating$: isCreating$.readOnly(),
    addable,
    switchTo,

    /** The names of those types of which the list has no view yet. */
    suggestions: () =>
      joinWords(
        addable()
          .filter(({ type }) => countOf(type) === 0)
          .map(({ defaultName }) => defaultName),
      ),

    async add({ type, defaultName }: ViewModus): Promise<void> {
      if (isCreating$.getValue()) return;
      const name = countOf(type) > 0 ? `${defaultName} ${countOf(type) + 1}` : defaultName;
      isCreating$.setValue(true);
      const created = await dispatchAndExplain(voxnik.listView({ listId, uuid: newUuid() }).create({ type, name }))
        .catch(reportDialogFailure)
        .finally(() => isCreating$.setValue(false));
      if (created && !scope.isDestroyed) switchTo(created);
    },

    reorder: (moved: View, above: View | undefined) =>
      voxnik
        .dispatch(ofList.reorder({ toSortUuid: moved.uuid, beforeAnchorUuid: above?.uuid ?? null }))
        .catch(reportDialogFailure),
  };
}
