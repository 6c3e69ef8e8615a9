import type { MindmapViewSettings } from '@/collection/viewModel/viewSettings';
import type { ViewModule } from '@/collection/viewTypes/ViewModule';
import { createOlderMindmap, type OlderMindmap } from './createOlderMindmap';
import { OlderMindmapSettings } from './OlderMindmapSettings';
import { VoxnikMindmapView } from './VoxnikMindmapView';

export const olderMindmapView: ViewModule<MindmapViewSettings, OlderMindmap> = {
  create: createOlderMindmap,
  View: VoxnikMindmapView,
  Settings: OlderMindmapSettings,
};
