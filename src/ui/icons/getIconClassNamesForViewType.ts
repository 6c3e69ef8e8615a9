import { userAddons } from '@/shared/constants/addons';
import { viewTypes } from '@/shared/constants/viewTypes';

const icons: Record<number, string> = {
  [viewTypes.GANTT]: 'vx vx-mode-gantt',
  [viewTypes.LIST]: 'vx vx-mode-list',
  [viewTypes.GRAPH]: 'vx vx-mode-graph',
  [viewTypes.CALENDAR]: 'vx vx-mode-calendar-number',
  [viewTypes.USER_CALENDAR]: 'vx vx-mode-calendar-number',
  [viewTypes.KANBAN]: 'vx vx-mode-kanban',
  [viewTypes.MINDMAP]: 'vx vx-mode-mindmap',
  [viewTypes.MINDMAP_V2]: 'vx vx-mode-mindmap',
  [viewTypes.WIKI]: 'vx vx-documentation',
  [viewTypes.HIERARCHY]: 'vx vx-subitems',
  [viewTypes.USER_TAGS]: userAddons.USER_TAGS.iconClassNames,
  [viewTypes.USER_ASSIGNMENTS]: userAddons.USER_ASSIGNMENTS.iconClassNames,
};

export const getIconClassNamesForViewType = (type: number) => icons[type] ?? 'vx vx-mode-table';
