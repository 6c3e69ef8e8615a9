import { apps } from '@/shared/constants/apps';
import { viewTypes } from '@/shared/constants/viewTypes';
import { hasTodoTag } from '@/shared/todoTags';
import { unlessInbox, type AppFlags } from '@/shell/appConfig';
import { loader } from '@/shell/loader';

const { dueDate, assignments, files } = apps.todos.resourceTags.listElements;

/** Where the to-do app differs from the general client. */
export const todosFlags: Partial<AppFlags> = {
  preferredViewType: viewTypes.LIST,
  autoCreatePreferredViewType: true,
  allEntriesAreTasks: true,
  hidesUnconnectedFolders: true,
  offlineFirst: true,
  hasShareButtonInFooter: true,

  supportsCustomEntryNames: false,
  supportsDefaultListView: false,
  supportsPrivateLists: false,
  supportsListFilters: false,
  supportsWebhooks: false,
  supportsEditingElements: false,
  supportsWorkspaceActivities: false,
  supportsListNotificationsDialog: false,
  supportsTableExport: false,
  supportsSimpleExport: true,
  supportsOtherUsersInUserAssignmentsView: false,
  'supportsListAddon.tasks': false,
  'supportsListAddon.calendarSync': false,
  'supportsListAddon.colorfulEntries': false,
  'supportsListAddon.publish': false,

  'GlobalAddEntryDialog.templateUrl': loader(() => import('../quickAdd/QuickAddScreen')),
  'voxnikUiBadge.splitElementsFilter': ({ listElement }) => hasTodoTag(listElement, dueDate, assignments, files),

  canListBeRenamed: unlessInbox,
  canListHaveCustomIcon: unlessInbox,
  canListBeShared: unlessInbox,
  canListBeCloned: unlessInbox,
};
