import type { GanttViewSettings } from '@/collection/viewModel/viewSettings';
import type { ViewModule } from '@/collection/viewTypes/ViewModule';
import { createGantt, type Gantt } from './createGantt';
import { GanttSettings } from './GanttSettings';
import { VoxnikGanttView } from './VoxnikGanttView';

export const ganttView: ViewModule<GanttViewSettings, Gantt> = {
  create: createGantt,
  View: VoxnikGanttView,
  Settings: GanttSettings,
};
