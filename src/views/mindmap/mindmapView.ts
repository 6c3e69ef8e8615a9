import type { MindmapViewSettingsV2 } from '@/collection/viewModel/viewSettings';
import type { ViewModule } from '@/collection/viewTypes/ViewModule';
import { createMindmap, type Mindmap } from './createMindmap';
import { MindmapSettings } from './MindmapSettings';
import { VoxnikMindmapView } from './VoxnikMindmapView';

export const mindmapView: ViewModule<MindmapViewSettingsV2, Mindmap> = {
  create: createMindmap,
  View: VoxnikMindmapView,
  Settings: MindmapSettings,
};
