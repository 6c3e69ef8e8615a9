import type { MindmapViewSettingsV2 } from '@/collection/viewModel/viewSettings';
import type { ViewModule } from '@/collection/viewTypes/ViewModule';
import { createMindmap, type Mindmap } from './createMindmap';
import { MindmapSettings } from './MindmapSettings';
import { VoxnikMindmapViewV2 } from './VoxnikMindmapViewV2';

export const mindmapView: ViewModule<MindmapViewSettingsV2, Mindmap> = {
  create: createMindmap,
  View: VoxnikMindmapViewV2,
  Settings: MindmapSettings,
};
