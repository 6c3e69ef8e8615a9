import { goToViewState } from '@/platform/url/routeTargets';
import { viewTypes } from '@/shared/constants/viewTypes';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { RouterService, VoxnikStore } from '@/shell/services';
import { ViewModel } from './viewModel/ViewModel';
import type { KanbanViewSettings } from './viewModel/viewSettings';

/** Shows the user's board with a column for each value of the field. Where they have no board, one is made. */
export async function groupKanbanBy(list: List, field: Element): Promise<void> {
  const stored = await VoxnikStore()
    .listViews({ listId: list.id })
    .loadPreferred({ viewType: viewTypes.KANBAN, autoCreatePreferredViewType: true });
  const view = new ViewModel<KanbanViewSettings>(stored);
  view.extendSettings({ sortByX: field.shortId, sortByY: null });
  await view.save();
  const reload = RouterService().params().v === stored.shortId;
  await goToViewState({ listShortId: list.shortId, viewShortId: stored.shortId, options: { reload } });
}
