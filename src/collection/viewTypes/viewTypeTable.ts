/* oxlint-disable house/folder-order -- the views stand on this folder, and are reached from it by these loaders alone */
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { viewTypes, type listViewModi } from '@/shared/constants/viewTypes';
import type { Element, ElementCategoryName } from '@/shared/records/element';
import type { ShortcutScopeName } from '@/shell/input/shortcutsByView';
import { loader, type Loader } from '@/shell/loader';
import type * as Stored from '../viewModel/viewSettings';
import type { AnyViewModule } from './ViewModule';

export interface ViewTypeRow<Settings extends Stored.ViewSettings = Stored.ViewSettings> {
  load: Loader<AnyViewModule<Settings>>;
  /**
   * For each group, the list must have a field of one of its types. If there is none, the first type of the group is
   * offered.
   */
  requiredFields: ElementCategoryName[][];
  worksOffline: boolean;
  /** Also applies to tablets. */
  onPhones: boolean;
  /** The view dims the entries that do not pass the filter, instead of hiding them. */
  dimsFilteredOut?: boolean;
  /** The view shows the entry in the address by itself, so the page opens no details for it. */
  opensEntriesItself?: boolean;
  /** The shortcuts that the help lists for this view. */
  shortcutScope?: ShortcutScopeName;
}

interface SettingsOfType extends Record<keyof typeof listViewModi, Stored.ViewSettings> {
  LIST: Stored.ListViewSettings;
  TABLE: Stored.TableViewSettings;
  KANBAN: Stored.KanbanViewSettings;
  CALENDAR: Stored.CalendarViewSettings;
  HIERARCHY: Stored.HierarchyViewSettings;
  MINDMAP: Stored.MindmapViewSettings;
  MINDMAP_V2: Stored.MindmapViewSettingsV2;
  GANTT: Stored.GanttViewSettings;
  WIKI: Stored.WikiViewSettings;
}

export const viewTypeTable: { [Name in keyof SettingsOfType]: ViewTypeRow<SettingsOfType[Name]> } = {
  LIST: {
    load: loader(async () => (await import('@/views/list/listView')).listView),
    requiredFields: [],
    worksOffline: true,
    onPhones: true,
    shortcutScope: 'listViewShortcutScope',
  },
  TABLE: {
    load: loader(async () => (await import('@/views/table/tableView')).tableView),
    requiredFields: [],
    worksOffline: true,
    onPhones: true,
    shortcutScope: 'tableViewShortcutScope',
  },
  KANBAN: {
    load: loader(async () => (await import('@/views/kanban/kanbanView')).kanbanView),
    requiredFields: [['Categories', 'Persons']],
    worksOffline: true,
    onPhones: true,
    shortcutScope: 'kanbanViewScope',
  },
  CALENDAR: {
    load: loader(async () => (await import('@/views/calendar/calendarView')).calendarView),
    requiredFields: [['Date']],
    worksOffline: false,
    onPhones: true,
  },
  HIERARCHY: {
    load: loader(async () => (await import('@/views/hierarchy/hierarchyView')).hierarchyView),
    requiredFields: [['Subentries']],
    worksOffline: true,
    onPhones: true,
    dimsFilteredOut: true,
    shortcutScope: 'hierarchyViewShortcutScope',
  },
  MINDMAP: {
    load: loader(async () => (await import('@/views/olderMindmap/olderMindmapView')).olderMindmapView),
    requiredFields: [['Hierarchy']],
    worksOffline: true,
    onPhones: true,
    dimsFilteredOut: true,
    shortcutScope: 'mindmapViewShortcutScope',
  },
  MINDMAP_V2: {
    load: loader(async () => (await import('@/views/mindmap/mindmapView')).mindmapView),
    requiredFields: [['Subentries']],
    worksOffline: true,
    onPhones: true,
    dimsFilteredOut: true,
    shortcutScope: 'mindmapViewShortcutScopeV2',
  },
  GANTT: {
    load: loader(async () => (await import('@/views/gantt/ganttView')).ganttView),
    requiredFields: [['Subentries'], ['Date'], ['Dependencies']],
    worksOffline: true,
    onPhones: true,
    shortcutScope: 'ganttViewShortcutScope',
  },
  WIKI: {
    load: loader(async () => (await import('@/views/wiki/wikiView')).wikiView),
    requiredFields: [['Textfield']],
    worksOffline: true,
    onPhones: true,
    opensEntriesItself: true,
  },
};

/** The row for a stored type. Types that only a newer server knows are shown as a list. */
export function viewTypeOf(type: number): ViewTypeRow {
  const [, row] =
    Object.entries(viewTypeTable).find(([name]) => viewTypes[name as keyof SettingsOfType] === type) ?? [];
  return (row ?? viewTypeTable.LIST) as ViewTypeRow;
}

/** Every list has a title, which is a text field too. A view that requires a text needs another one. */
const serves = (element: Element, name: ElementCategoryName) =>
  elementCategoryOf(element)?.name === name && !(name === 'Textfield' && element.isPrimary);

export const missingFieldsOf = ({ requiredFields }: ViewTypeRow, listElements: Element[]): ElementCategoryName[] =>
  requiredFields
    .filter(names => !names.some(name => listElements.some(element => serves(element, name))))
    .map(names => names[0]!);
