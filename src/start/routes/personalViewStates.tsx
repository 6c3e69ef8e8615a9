import { t } from '@/localization/t';
import { goUpTo } from '@/platform/url/goUpTo';
import { describedError, VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { userViewModi } from '@/shared/constants/viewTypes';
import { rooms } from '@/shared/requests/socketMessages';
import { listenForKeys } from '@/shell/input/listenForKeys';
import { matchShortcut } from '@/shell/input/matchShortcut';
import type { ObservableValue } from '@/shell/ObservableValue';
import { voxnikAssignedToUserId$, voxnikUserTagsFilterByTagId$ } from '@/addons/personalViewChoices';
import type { Scope } from '@/shell/Scope';
import {
  CollectionServiceSelectedEntries,
  RouterService,
  VoxnikStore,
  WorkspacesAndListsLiveCache,
} from '@/shell/services';
import { track } from '@/shell/track';
import { ViewModel } from '@/collection/viewModel/ViewModel';
import type { PersonalViewSettings } from '@/collection/viewModel/viewSettings';
import { topDialogContainer } from '@/ui/dialogs/openDialogContainers';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { failAsOffline, forbidIfGuest, loadScreen, setTitles } from './resolveParts';
import type { Arrival, Resolve } from './State';
import type { UserViewStateName } from './voxnikUserViewStateNames';

interface PersonalView {
  viewType: number;
  barTitle?(): string;
  pageTitle(): string;
  choice?: [queryKey: string, ObservableValue<number | undefined>];
}

const views: Record<UserViewStateName, PersonalView> = {
  userCalendar: {
    viewType: userViewModi.USER_CALENDAR,
    pageTitle: () => t('USER_ADD_ONS.USER_CALENDAR.NAME'),
  },
  userTags: {
    viewType: userViewModi.USER_TAGS,
    barTitle: () => t('PAGE_TITLES.MY_FAVORITES'),
    pageTitle: () => t('USER_ADD_ONS.USER_TAGS.NAME'),
    choice: ['filterByTagId', voxnikUserTagsFilterByTagId$],
  },
  userAssignments: {
    viewType: userViewModi.USER_ASSIGNMENTS,
    barTitle: () => t('PAGE_TITLES.MY_TEAM'),
    pageTitle: () => t('USER_ADD_ONS.USER_ASSIGNMENTS.NAME'),
    choice: ['assignedToUserId', voxnikAssignedToUserId$],
  },
  userAgenda: { viewType: userViewModi.USER_AGENDA, pageTitle: () => t('DATE_AND_TIME.WEEK') },
  userToday: { viewType: userViewModi.USER_TODAY, pageTitle: () => t('DATE_AND_TIME.TODAY') },
  userAll: { viewType: userViewModi.USER_ALL, pageTitle: () => t('PAGE_TITLES.ALL_ITEMS') },
  userDone: { viewType: userViewModi.USER_DONE, pageTitle: () => t('NEW_LIST_TEMPLATE.STAGE_CATEGORIES.DONE') },
};

const viewOf = (stateName: string) => stateName.split('.')[0] as UserViewStateName;
const idIn = (value: unknown) => parseInt(String(value)) || undefined;

function tieToAddress(scope: Scope, { route$ }: Arrival, [key, choice$]: NonNullable<PersonalView['choice']>) {
  scope.add(() => choice$.setValue(undefined));
  scope.add(route$.stream(({ params }) => choice$.setValue(idIn(params[key]))));
  scope.add(
    choice$.onChange(id => {
      const { name, params } = route$.getValue();
      if (name && id !== idIn(params[key]))
        void RouterService().go(name, { [key]: id ?? null }, { location: 'replace' });
    }),
  );
}

/** The person of the address goes to the front of the five who were looked at last. */
function rememberRecentUser(view: ViewModel<PersonalViewSettings>, userId: number | undefined) {
  const before = [view.getSettings().recentUserIds].flat();
  const ids = [...new Set([userId, ...before])].filter((id): id is number => Number.isInteger(id));
  view.extendSettings({ recentUserIds: ids.slice(0, 5) });
  view.save().catch(console.warn);
}

export const personalView: Resolve = async arrival => {
  const name = viewOf(arrival.name);
  const { viewType, barTitle, pageTitle, choice } = views[name];
  forbidIfGuest(arrival);
  if (name === 'userCalendar' && !VoxnikStore().isOnline()) failAsOffline();
  const [View, stored] = await Promise.all([
    loadScreen(name),
    VoxnikStore().userViews().loadPreferred({ viewType }),
    WorkspacesAndListsLiveCache().getWorkspacesWithLists(),
  ]);
  const view = new ViewModel<PersonalViewSettings>(stored);
  if (name === 'userAssignments') rememberRecentUser(view, idIn(arrival.params.assignedToUserId));

  return {
    view: <View key={name} initialView={view} />,
    onEnter(scope) {
      scope.add(view.follow());
      setTitles(pageTitle(), { title: (barTitle ?? pageTitle)(), isUserView: true, view });
      if (choice) tieToAddress(scope, arrival, choice);
    },
  };
};

async function loadEntry(shortId: string, listEntryAllId: string) {
  if (!shortId || !listEntryAllId) {
    throw {
      ...describedError('BAD_REQUEST', t('ERROR_DIALOG.NO_CONTENT_AT_LINK')),
      name: t('ERROR_DIALOG.INVALID_LINK'),
      nameTranslateId: undefined,
    };
  }
  const list = await WorkspacesAndListsLiveCache().getList({ shortId });
  if (!list) throw VoxnikErrorCodes.NOT_FOUND;
  const [listEntry] = await Promise.all([
    VoxnikStore().entries({ listId: list.id }).loadEntryUsingAllId({ listEntryAllId }),
    VoxnikStore().elements({ listId: list.id }).load(),
  ]);
  return { list, listEntry };
}

/** One entry's details over a personal view. */
export const personalViewEntry: Resolve = async ({ name, params }) => {
  const [EntryDetailsDialog, { list, listEntry }] = await Promise.all([
    loadScreen('entryDetails'),
    loadEntry(params.listShortId, params.entryShortId),
  ]);

  return {
    onEnter(scope) {
      const voxnik = VoxnikStore();
      const selection = CollectionServiceSelectedEntries();
      const room = rooms.listActivities(list.id);
      const dialog = EntryDetailsDialog({ list, listEntry });
      const showViewAlone = () => void goUpTo({ name: viewOf(name), params: {} });

      track('entryDetailsShow');
      dialog
        .open({
          dockableAs: 'entryDetails',
          preferredDockMode: 'outerRight',
          onClosingAnimationComplete(reason) {
            if (!scope.isDestroyed && reason !== 'stateChange') showViewAlone();
          },
        })
        .catch(reportDialogFailure);
      selection.replaceSelectionGlobally([
        { listId: list.id, selectedUuids: [listEntry.uuid], deprecatedEntries: !!listEntry.deprecated_at },
      ]);
      voxnik.requestSocketRoom(room).catch(console.warn);
      // The shortcut closes the details, as it does beside a list. While a dialog is open, it is the dialog's.
      listenForKeys(scope, {
        accepts: event => !topDialogContainer() && matchShortcut('globalListScope', event)?.type === 'CLEAR',
        onKey: showViewAlone,
      });

      scope.add(() => {
        voxnik.releaseSocketRoom(room).catch(console.warn);
        void dialog.cancel('globalView:onExit');
        if (!RouterService().stateName().endsWith('.entry')) selection.replaceSelectionGlobally();
      });
    },
  };
};
