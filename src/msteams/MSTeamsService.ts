import { app, authentication, pages } from '@microsoft/teams-js';
import { describeError } from '@/localization/describeError';
import { loadServerSetup } from '@/platform/serverSetup';
import { getAbsolutePath } from '@/platform/url/serverUrls';
import { loader } from '@/shell/loader';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { hearHostFrom } from './hearHostFrom';

/** What Teams keeps of a tab or connector. */
export interface TeamsSettings extends pages.InstanceConfig {
  entityId: string;
  configName?: string;
}

/** As Teams gives it back; a new tab or connector has no `entityId`. A connector's channel takes posts at `webhookUrl`. */
export type SavedTeamsSettings = Partial<TeamsSettings> & { webhookUrl?: string };

const settingsOfTeams = async () => ((await pages.getConfig()) ?? {}) as SavedTeamsSettings;

const loadTeamsSDK = loader(async () => {
  const { teamsOrigins = [] } = await loadServerSetup();
  hearHostFrom(teamsOrigins);
  await app.initialize(teamsOrigins);
}).quietly;

/** All communication between the app and Microsoft Teams. */
export const MSTeamsService = {
  /** Is rejected in a window that Teams has not opened. */
  loadTeamsSDK,

  async getTeamsUserContext() {
    await loadTeamsSDK();
    const { page, channel, user, app: client } = await app.getContext();
    return {
      entityId: page.id,
      locale: client.locale,
      channelName: channel?.displayName,
      userObjectId: user?.id,
    };
  },

  async getSettings(): Promise<SavedTeamsSettings> {
    await loadTeamsSDK();
    return settingsOfTeams();
  },

  /** Signs in with the token that the sign-in window gives, if it gives one. */
  async authenticateUser(): Promise<void> {
    await loadTeamsSDK();
    const answer: unknown = await authentication
      .authenticate({ url: getAbsolutePath('/msteams/tab-login-start') })
      .catch((error: Error) => {
        // This error only means that the person has closed the window.
        if (error.message !== 'CancelledByUser') throw error;
      });
    const { token } = (answer ?? {}) as { token?: unknown };
    if (typeof token === 'string') await AuthenticationService().loginWithToken(token);
  },

  /** Ends a window that Teams has opened for a sign-in or sign-out. */
  async notifySuccess(result: object): Promise<void> {
    await loadTeamsSDK();
    // The library's type asks for a text, but it passes on any value that can be posted to a window.
    authentication.notifySuccess(result as unknown as string);
  },

  async notifyFailure(reason: string): Promise<void> {
    await loadTeamsSDK();
    authentication.notifyFailure(reason);
  },

  /** In the sign-in window: hands the session to the page that has opened it. */
  async notifyAuthentication(): Promise<void> {
    const { userObjectId } = await MSTeamsService.getTeamsUserContext();
    await MSTeamsService.notifySuccess({ userObjectId, token: VoxnikStore().accessToken().get() });
  },

  /** Replaces an earlier provider. `provide` is called when the person saves, `onSaved` gets what Teams has stored. */
  async registerSettingsProvider(
    provide: (channel: { webhookUrl?: string }) => TeamsSettings | Promise<TeamsSettings>,
    onSaved: (saved: SavedTeamsSettings) => void,
  ): Promise<void> {
    await loadTeamsSDK();
    pages.config.registerOnSaveHandler(async event => {
      try {
        await pages.config.setConfig(await provide(event.result));
        onSaved(await settingsOfTeams());
        event.notifySuccess();
      } catch (error) {
        console.error('Failed to save config: ', error);
        event.notifyFailure(describeError(error));
      }
    });
  },

  /** Whether the person can save. */
  async updateReadyState(isReady: boolean): Promise<void> {
    await loadTeamsSDK();
    pages.config.setValidityState(isReady);
  },
};
