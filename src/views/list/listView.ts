import type { ListViewSettings } from '@/collection/viewModel/viewSettings';
import type { ViewModule } from '@/collection/viewTypes/ViewModule';
import { createListView, type ListView } from './createListView';
import { ListViewSettingsRows, VoxnikListView } from './VoxnikListView';

export const listView: ViewModule<ListViewSettings, ListView> = {
  create: createListView,
  View: VoxnikListView,
  Settings: ListViewSettingsRows,
};
