import type { KanbanViewSettings } from '@/collection/viewModel/viewSettings';
import type { ViewModule } from '@/collection/viewTypes/ViewModule';
import { createKanbanView, type KanbanView } from './createKanbanView';
import { KanbanSettingsRows } from './KanbanSettingsRows';
import { VoxnikKanbanView } from './VoxnikKanbanView';

export const kanbanView: ViewModule<KanbanViewSettings, KanbanView> = {
  create: createKanbanView,
  View: VoxnikKanbanView,
  Settings: KanbanSettingsRows,
};
