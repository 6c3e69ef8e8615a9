import type { TableViewSettings } from '@/collection/viewModel/viewSettings';
import type { ViewModule } from '@/collection/viewTypes/ViewModule';
import { createTableView, type TableView } from './createTableView';
import { TableViewSettingsRows, VoxnikTableView } from './VoxnikTableView';

export const tableView: ViewModule<TableViewSettings, TableView> = {
  create: createTableView,
  View: VoxnikTableView,
  Settings: TableViewSettingsRows,
};
