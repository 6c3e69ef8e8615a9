import { describeError } from '@/localization/describeError';
import { t } from '@/localization/t';
import { getAbsolutePathOfState } from '@/platform/url/routeTargets';
import { isError } from '@/shared/constants/errorCodes';
import { languages } from '@/shared/constants/languages';
import { triggerTypes } from '@/shared/constants/webhooks';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import type { User } from '@/shared/records/user';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, RouterService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { MSTeamsService, type SavedTeamsSettings, type TeamsSettings } from './MSTeamsService';

export interface TeamsPage {
  /** A configured tab shows "loggedOutTab" to a guest. */
  page: 'connector' | 'tab' | 'loggedOutTab' | 'botLogout';
  /** On the page "botLogout": signs out without a click. */
  immediateLogout?: boolean;
}

export interface TriggerTypeOption {
  triggerType: number;
  name: string;
  description: string;
}

type Language = { key: string; name: string };

const triggerTypeOptions = (): TriggerTypeOption[] =>
  (
    [
      'NEW_ENTRIES',
      'NEW_ACTIVITIES',
      'NEW_ACTIVITIES_WITH_FILTER_SYSTEM_MESSAGES',
      'NEW_ACTIVITIES_WITH_FILTER_COMMENTS',
    ] as const
  ).map(name => ({
    triggerType: triggerTypes[name],
    name: t(`TRIGGER_TYPES.${name}`),
    description: t(`TRIGGER_TYPE_DESCRIPTIONS.${name}`),
  }));

/** For a locale such as "de-AT". */
function languageOf(locale: string | undefined): Language {
  const key = locale?.split('-')[0]!.toLowerCase();
  if (!key) return languages.en;
  return (
    Object.values(languages).find(language => language.key === key) ?? {
      key,
      name: t('INTEGRATIONS.MSTEAMS.CONNECTOR_CONFIG.UNKNOWN_LOCALE', { locale: key }),
    }
  );
}

const contentUrl = (name: 'msTeams.connectorLandingPage' | 'msTeams.tabCollectionsRedirect', params = {}) =>
  `${getAbsolutePathOfState(name, params, { inherit: false })}?iframesource=msteams`;

/** A page inside Microsoft Teams. There, Teams draws the button that saves. */
export function MSTeamsController(_scope: Scope, { page, immediateLogout }: TeamsPage) {
  const isStarting$ = new ObservableValue(true);
  const user$ = new ObservableValue<User | null>(null);
  const error$ = new ObservableValue<string | null>(null);
  const workspaces$ = new ObservableValue<WorkspaceWithLists[]>([]);
  const selectedList$ = new ObservableValue<List | null>(null);
  const isListCreated$ = new ObservableValue(false);
  const newListName$ = new ObservableValue(t('INTEGRATIONS.MSTEAMS.TAB_CONFIG.DEFAULT_LIST_NAME'));
  const options = triggerTypeOptions();
  const optionOf = (triggerType: number) => options.find(option => option.triggerType === triggerType) ?? null;
  const triggerType$ = new ObservableValue(optionOf(triggerTypes.NEW_ACTIVITIES));
  const language$ = new ObservableValue<Language>(languages.en);
  const belongsToOtherUser$ = new ObservableValue(false);
  let saved: SavedTeamsSettings = {};

  async function attempt(work: () => Promise<unknown>, complaint: string) {
    error$.setValue(null);
    try {
      await work();
    } catch (error) {
      console.error(complaint, error);
      error$.setValue(describeError(error));
    }
  }

  async function readContext() {
    const context = await MSTeamsService.getTeamsUserContext().catch((error: unknown) =>
      console.error('Could not acquire users locale: ', error),
    );
    if (context?.channelName) newListName$.setValue(context.channelName);
    language$.setValue(languageOf(context?.locale));
  }

  /** Gives the id of the list. */
  async function readConnector(webhookId: string): Promise<number | null> {
    const { listId, triggerType, locale } = await VoxnikStore().getThirdPartyWebhook(Number(webhookId));
    triggerType$.setValue(optionOf(triggerType));
    language$.setValue(languageOf(locale));
    return listId;
  }

  async function readSettings() {
    saved = await MSTeamsService.getSettings();
    const { entityId } = saved;
    if (!entityId) return;
    try {
      const id = page === 'connector' ? await readConnector(entityId) : Number(entityId);
      if (id) selectedList$.setValue((await WorkspacesAndListsLiveCache().getList({ id })) ?? null);
    } catch (error) {
      if (page !== 'connector' || !isError(error, 'FORBIDDEN')) throw error;
      belongsToOtherUser$.setValue(true);
    }
  }

  function tabSettings(): TeamsSettings {
    const { id, shortId, name } = selectedList$.getValue()!;
    return {
      entityId: String(id),
      contentUrl: contentUrl('msTeams.tabCollectionsRedirect', { listShortId: shortId }),
      suggestedDisplayName: name,
    };
  }

  async function connectorSettings({ webhookUrl = saved.webhookUrl }): Promise<TeamsSettings> {
    const list = selectedList$.getValue()!;
    const webhook = await VoxnikStore().createThirdPartyWebhook({
      provider: 'msteams',
      userId: user$.getValue()!.id,
      listId: list.id,
      triggerType: triggerType$.getValue()!.triggerType,
      locale: language$.getValue().key,
      url: webhookUrl!,
    });
    // The old webhook is removed last, so that the channel still gets its messages if the new one fails.
    if (saved.entityId)
      await VoxnikStore()
        .deleteThirdPartyWebhook(Number(saved.entityId))
        .catch((error: unknown) => console.error('Error removing microsoft teams webhook: ', error));
    return {
      entityId: String(webhook.id),
      configName: t('INTEGRATIONS.MSTEAMS.CONNECTOR_CONFIG.CONFIG_NAME', { list: list.name }),
      contentUrl: contentUrl('msTeams.connectorLandingPage'),
    };
  }

  async function checkConfiguration() {
    const isValid = !!selectedList$.getValue() && (page === 'tab' || !!triggerType$.getValue());
    if (isValid)
      await MSTeamsService.registerSettingsProvider(
        page === 'tab' ? tabSettings : connectorSettings,
        settings => (saved = settings),
      );
    await MSTeamsService.updateReadyState(isValid && !belongsToOtherUser$.getValue());
  }

  async function configure() {
    workspaces$.setValue(await WorkspacesAndListsLiveCache().getWorkspacesWithLists());
    await readContext();
    await attempt(readSettings, 'Could not load existing webhook config! ');
    await checkConfiguration();
  }

  async function goToConfiguredList() {
    const { entityId } = await MSTeamsService.getTeamsUserContext();
    const list = entityId ? await WorkspacesAndListsLiveCache().getList({ id: Number(entityId) }) : undefined;
    const options = { location: 'replace' } as const;
    if (!list) return RouterService().go('index', {}, options);
    return RouterService().go('msTeams.tabCollectionsRedirect', { listShortId: list.shortId }, options);
  }

  async function logout() {
    try {
      await AuthenticationService().logout({ iframesource: 'msteams' });
    } catch (error) {
      console.error(error);
      const reason = Object(error).description ? describeError(error) : t('ERROR_DIALOG.LOGOUT_FAILED');
      error$.setValue(reason);
      return MSTeamsService.notifyFailure(reason);
    }
    user$.setValue(null);
    return MSTeamsService.notifySuccess({ logout: true });
  }

  async function start() {
    await MSTeamsService.loadTeamsSDK();
    const user = await AuthenticationService().requestCurrentUser();
    user$.setValue(user);
    if (page === 'botLogout') {
      if (!user) return MSTeamsService.notifySuccess({ logout: true, noClientLoginDetected: true });
      return immediateLogout ? logout() : undefined;
    }
    if (!user) return undefined;
    return page === 'loggedOutTab' ? goToConfiguredList() : configure();
  }

  const change =
    <Value>(value$: ObservableValue<Value>) =>
    (value: Value) => {
      value$.setValue(value);
      return attempt(checkConfiguration, 'Could not check the configuration: ');
    };
  const selectList = change(selectedList$);

  void attempt(start, 'Could not start the page for Teams: ').finally(() => isStarting$.setValue(false));

  return {
    isStarting$,
    user$,
    error$,
    workspaces$,
    selectedList$,
    isListCreated$,
    newListName$,
    triggerTypeOptions: options,
    triggerType$,
    language$,
    belongsToOtherUser$,
    selectList,
    selectTriggerType: change(triggerType$),
    logout,

    takeCreatedList(list: List) {
      isListCreated$.setValue(true);
      return selectList(list);
    },

    authenticateUser: () =>
      attempt(async () => {
        await MSTeamsService.authenticateUser();
        await start();
      }, 'Could not autheticate using teams SDK: '),
  };
}

export type TeamsConfiguration = ReturnType<typeof MSTeamsController>;
