// The phone book of shared state, and of the few ways against the order of the folders. Everything else is imported.
// Types may come from any folder; each service's maker lives with its feature.
import type { Voxnik } from '@/sdk/core/facade/createVoxnik';
import type { OrganizationLookups } from '@/access/organizations/createOrganizations';
import type { AddMemberDialog } from '@/access/memberDialogs';
import type { NavigationStatistics } from '@/apps/todos/smartLists/createNavigationStatistics';
import type { Backgrounds } from '@/lists/backgrounds/createBackgrounds';
import type { LiveCache } from '@/lists/data/createLiveCache';
import type { RecentLists } from '@/lists/data/createRecentLists';
import type { NavigationBarParameters } from '@/lists/navigation/createNavigationBarParameters';
import type { UiVisibility } from '@/lists/navigation/createUiVisibility';
import type { Session } from '@/accounts/session/createSession';
import type { BulkOperations } from '@/collection/bulk/createBulkOperations';
import type { MoveEntriesDialog } from '@/collection/bulk/MoveEntriesDialog';
import type { DateEditDialog } from '@/controls/dates/DateEditDialog';
import type { GlobalAddEntry } from '@/collection/quickAdd/createGlobalAddEntry';
import type { SearchOpening } from '@/entries/search/createGlobalSearchService';
import type { ViewModus } from '@/collection/viewTypes/getTranslatedAvailableViewModi';
import type { OpenList } from '@/collection/state/OpenList';
import type { Selections } from '@/collection/state/Selections';
import type { ProfileTab } from '@/accounts/VoxnikProfileTabs';
import type { DesktopService } from '@/platform/desktop/createDesktopService';
import type { MobileIntentService } from '@/platform/phone/createMobileIntentService';
import type { MobilePushNotificationService } from '@/platform/phone/createMobilePushNotificationService';
import type { MobileRatingService } from '@/platform/phone/createMobileRatingService';
import type { MobileService } from '@/platform/phone/createMobileService';
import type { MobileStatusBarService } from '@/platform/phone/createMobileStatusBarService';
import type { MobileFileService } from '@/platform/phone/createMobileFileService';
import type { InternalRequests } from '@/shared/requests/internalRequests';
import type { AppSettingsDialogs } from '@/start/createAppSettingsDialogs';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import type { RestClient } from '@/sdk/core/server/createRestClient';
import type { ErrorDialogs } from '@/start/errors/createErrorDialogs';
import type { PageTitle } from '@/start/createPageTitle';
import type { Router } from '@/start/routes/createRouter';
import type { RouteHistory } from '@/start/routes/createRouteHistory';
import type { Confirmations } from '@/ui/menus/Confirmations';
import type { Toasts } from '@/ui/toasts/Toasts';
import type { Notifications } from '@/activity/notifications/createNotifications';
import type { Reminders } from '@/activity/reminders/createReminders';
import type { Subscriptions } from '@/activity/subscriptions/createSubscriptions';
import type { ReminderTemplates } from '@/activity/reminders/createReminderTemplates';
import type { ListAddonRegistry } from '@/addons/provideAddons';
import type { UserTags } from '@/addons/userTags/createUserTags';
import type { ReadOnlyObservableValue } from './ObservableValue';
import { service } from './service';

/** The data layer's facade: every read, write and data command goes through it. */
export const VoxnikStore = service<Voxnik>('VoxnikStore');

/** For what the data layer does not offer: accounts, notifications, exports. Never for list data. */
export const ApiRestClient = service<RestClient>('ApiRestClient');

export const InternalApiRestClient = service<RestClient<keyof InternalRequests>>('InternalApiRestClient');

export const AuthenticationService = service<Session>('AuthenticationService');

/** Makes the dialog. Features open it through `AuthenticationService().openProfileDialog`. */
export const UserProfileDialog =
  service<(input: { initialTab?: ProfileTab }) => DialogOpener<unknown>>('UserProfileDialog');

export const AppSettingsDialogService = service<AppSettingsDialogs>('AppSettingsDialogService');

export const RouterService = service<Router>('RouterService');

export const VoxnikHistoryService = service<RouteHistory>('VoxnikHistoryService');

export const VoxnikTitleService = service<PageTitle>('VoxnikTitleService');

/** For errors that leave the person nowhere to go. */
export const ErrorDialogService = service<ErrorDialogs>('ErrorDialogService');

/** `inProgress$` is true while one screen of a phone slides over another. */
export const MobileStateTransitionService = service<{ inProgress$: ReadOnlyObservableValue<boolean> }>(
  'MobileStateTransitionService',
);

export const WorkspacesAndListsLiveCache = service<LiveCache>('WorkspacesAndListsLiveCache');

export const VoxnikRecentListsService = service<RecentLists>('VoxnikRecentListsService');

export const TodosNavigationService = service<NavigationStatistics>('TodosNavigationService');

export const VoxnikOrganizationService = service<OrganizationLookups>('VoxnikOrganizationService');

export const NavigationBarParameterService = service<NavigationBarParameters>('NavigationBarParameterService');

export const BackgroundsService = service<Backgrounds>('BackgroundsService');

export const UiVisibilityService = service<UiVisibility>('UiVisibilityService');

export const MemberDialogs = service<{ AddMemberDialog: typeof AddMemberDialog }>('MemberDialogs');

export const CollectionService = service<OpenList>('CollectionService');

export const CollectionServiceSelectedEntries = service<Selections>('CollectionServiceSelectedEntries');

export const BulkOperationService = service<BulkOperations>('BulkOperationService');

/** Only the general app lets a person choose a type of view. */
export const AvailableViewModi = service<() => ViewModus[]>('AvailableViewModi');
export const CollectionDialogs = service<{ MoveEntriesDialog: typeof MoveEntriesDialog }>('CollectionDialogs');

declare module '@/shared/eventBus' {
  interface RootEvents {
    /** The router has entered another state. */
    'voxnik-route-changed': [];
  }
}

export const GlobalAddEntryService = service<GlobalAddEntry>('GlobalAddEntryService');

export const GlobalSearchService = service<SearchOpening>('GlobalSearchService');

export const VoxnikShortcutsExplanationModal = service<{ openExplanationModal(): void }>(
  'VoxnikShortcutsExplanationModal',
);

/** Provided only inside the desktop shell. */
export const VoxnikDesktopService = service<DesktopService>('VoxnikDesktopService');

// The phone app's services. Only the phone build provides them, also when it runs without its shell.
export const VoxnikMobileService = service<MobileService>('VoxnikMobileService');
export const VoxnikMobileFileService = service<MobileFileService>('VoxnikMobileFileService');
export const VoxnikMobileIntentService = service<MobileIntentService>('VoxnikMobileIntentService');
export const VoxnikMobilePushNotificationService = service<MobilePushNotificationService>(
  'VoxnikMobilePushNotificationService',
);
export const VoxnikMobileRatingService = service<MobileRatingService>('VoxnikMobileRatingService');
export const VoxnikMobileStatusBarService = service<MobileStatusBarService>('VoxnikMobileStatusBarService');

/** Provided together with the menu row `supportChat`. */
export const UserFeedbackService = service<{ isChatVisible$: ReadOnlyObservableValue<boolean> }>('UserFeedbackService');

export const ToastService = service<Toasts>('ToastService');

export const VoxnikConfirmService = service<Confirmations>('VoxnikConfirmService');

export const NotificationService = service<Notifications>('NotificationService');

export const ReminderService = service<Reminders>('ReminderService');

export const ReminderTemplateService = service<ReminderTemplates>('ReminderTemplateService');

export const SubscriptionService = service<Subscriptions>('SubscriptionService');

/** For features above the field types. */
export const DateDialogs = service<{ DateEditDialog: typeof DateEditDialog }>('DateDialogs');

export const VoxnikAddonService = service<ListAddonRegistry>('VoxnikAddonService');

export const VoxnikUserTagsService = service<UserTags>('VoxnikUserTagsService');
