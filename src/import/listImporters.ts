import { t } from '@/localization/t';
import { serverSetup$ } from '@/platform/serverSetup';
import type { WorkspaceWithLists } from '@/shared/records/list';
import { appConfig } from '@/shell/appConfig';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { loader } from '@/shell/loader';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';

export interface ListImporter {
  id: string;
  name: string;
  iconClassNames: string;
  sortOrder: number;
  /** The importer's first page, fetched late. An importer without one is not offered. */
  dialog?: (input: { workspace: WorkspaceWithLists }) => DialogOpener<unknown>;
  /** A file is chosen, or a window opened, that a phone does not have. */
  isForComputers?: boolean;
  /** Whether the server can do its part; without it the importer always works. */
  isSetUp?(): boolean;
}

const WunderlistImportDialog = lazyDialog(
  loader(() => import('./wunderlist/WunderlistImportDialog')),
  module => module.WunderlistImportDialog,
);

const CreateListFromCsvDialog = lazyDialog(
  loader(() => import('./csv/CreateListFromCsvDialog')),
  module => module.CreateListFromCsvDialog,
);

const CalendarSyncSelectProviderDialog = lazyDialog(
  loader(() => import('@/addons/calendarSync/CalendarSyncSelectProviderDialog')),
  module => module.CalendarSyncSelectProviderDialog,
);

const CreateListFromTrelloDialog = lazyDialog(
  loader(() => import('./trello/CreateListFromTrelloDialog')),
  module => module.CreateListFromTrelloDialog,
);

const CreateListFromAsanaDialog = lazyDialog(
  loader(() => import('./asana/CreateListFromAsanaDialog')),
  module => module.CreateListFromAsanaDialog,
);

const MSTodoImportDialog = lazyDialog(
  loader(() => import('./mstodo/MSTodoImportDialog')),
  module => module.MSTodoImportDialog,
);

const importServices = () => serverSetup$.getValue().importServices ?? [];

/** The ways to bring lists over from elsewhere. The folder of the same name holds each one's pages. */
export const VoxnikListImporters = {
  TRELLO: {
    id: 'trello',
    name: 'Trello',
    iconClassNames: 'fa fa-trello',
    sortOrder: 1,
    isSetUp: () => importServices().includes('trello'),
    dialog: CreateListFromTrelloDialog,
  },
  WUNDERLIST: {
    id: 'wunderlist',
    name: 'Wunderlist',
    iconClassNames: 'vx vx-favorites-o',
    sortOrder: 2,
    dialog: WunderlistImportDialog,
  },
  ASANA: {
    id: 'asana',
    name: 'Asana',
    iconClassNames: 'vx vx-asana',
    sortOrder: 3,
    isSetUp: () => importServices().includes('asana'),
    dialog: CreateListFromAsanaDialog,
  },
  MS_TODO: {
    id: 'mstodo',
    name: 'Microsoft To Do',
    iconClassNames: 'fa fa-windows',
    sortOrder: 4,
    isSetUp: () => importServices().includes('mstodo'),
    dialog: MSTodoImportDialog,
  },
  CSV: {
    id: 'csv',
    name: 'CSV',
    iconClassNames: 'fa fa-table',
    sortOrder: 4,
    isForComputers: true,
    dialog: CreateListFromCsvDialog,
  },
  CALENDAR_SYNC: {
    id: 'calendarSync',
    get name() {
      return t('LIST_ADD_ONS.CALENDAR_SYNC.SHORT_NAME');
    },
    iconClassNames: 'vx vx-updated',
    sortOrder: 5,
    dialog: CalendarSyncSelectProviderDialog,
    isForComputers: true,
    isSetUp: () =>
      appConfig.get('supportsListAddon.calendarSync') && !!serverSetup$.getValue().calendarProviders?.length,
  },
} satisfies Record<string, ListImporter>;

/** In their order. Called in markup, it follows what the server is set up for. */
export const offeredImporters = (): ListImporter[] =>
  (Object.values(VoxnikListImporters) as ListImporter[])
    .filter(
      ({ dialog, isForComputers, isSetUp = () => true }) =>
        dialog && !(isForComputers && voxnikIsOnMobile) && isSetUp(),
    )
    .toSorted((a, b) => a.sortOrder - b.sortOrder);
