import type { HierarchyViewSettings } from '@/collection/viewModel/viewSettings';
import type { ViewModule } from '@/collection/viewTypes/ViewModule';
import { createHierarchyView, type HierarchyView } from './createHierarchyView';
import { HierarchySettings } from './HierarchySettings';
import { VoxnikHierarchyView } from './VoxnikHierarchyView';

export const hierarchyView: ViewModule<HierarchyViewSettings, HierarchyView> = {
  create: createHierarchyView,
  View: VoxnikHierarchyView,
  Settings: HierarchySettings,
};
