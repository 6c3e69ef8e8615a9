import { loadServerSetup } from '@/platform/serverSetup';
import { isPublicSubdomain } from '@/platform/url/hosts';
import type { TeamsPage } from '@/msteams/MSTeamsController';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { loadScreen, setTitles } from './resolveParts';
import type { Redirect, Resolve, Screen } from './State';

const iframesource = 'msteams';

/** The parent of all states for Microsoft Teams. */
export const msTeams: Resolve = async (): Promise<Screen | Redirect> => {
  if (isPublicSubdomain() || !(await loadServerSetup()).teamsOrigins) return { redirectTo: 'index' };
  return {};
};

const teamsScreen =
  (page: TeamsPage['page']): Resolve =>
  async ({ params }) => {
    const { TeamsScreen } = await loadScreen('msTeams');
    return {
      view: <TeamsScreen page={page} immediateLogout={params.immediateLogout === 'true'} />,
      onEnter: () => setTitles('', { title: 'Voxnik', showHomeButton: false }),
    };
  };

export const teamsConnector = teamsScreen('connector');
export const teamsTab = teamsScreen('tab');
export const teamsLoggedOutTab = teamsScreen('loggedOutTab');
export const teamsBotLogout = teamsScreen('botLogout');

export const teamsTabContent: Resolve = ({ params: { listShortId }, user }) =>
  user
    ? { redirectTo: 'list', params: { listShortId, iframesource, hide: 'workspaceLists' } }
    : { redirectTo: 'msTeams.tabLoggedOut', params: { iframesource } };

export const teamsLoginStart: Resolve = () => ({ redirectTo: 'login', params: { nextState: 'msTeams.loginEnd' } });

export const teamsLoginEnd: Resolve = async () => {
  const { MSTeamsService } = await loadScreen('msTeams');
  return { onEnter: () => void MSTeamsService.notifyAuthentication().catch(reportDialogFailure) };
};
