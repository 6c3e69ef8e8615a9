import { t } from '@/localization/t';
import { serverSetup$ } from '@/platform/serverSetup';
import { abTests } from '@/shared/constants/abTests';
import { useIsOnline } from '@/shell/device/useIsOnline';
import { globals } from '@/shell/globals';
import { AuthenticationService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';

const { key, groups } = abTests.homeScreenOnboarding;
const groupsWithoutVideo: unknown[] = [groups.hideVideo.key, groups.hideVideoAndBackgrounds.key];

/** The tutorial that the server names, until the user closes it. */
export function OnboardingVideo() {
  const session = AuthenticationService();
  const address = serverSetup$.getValue().onboardingVideoUrl;
  const isOnline = useIsOnline();
  const isWanted =
    !globals.isMobileApp &&
    !session.getUserSettings().workspaceOnboardingVideoDismissed &&
    !groupsWithoutVideo.includes(session.currentUser$.getValue()?.abTests[key]);
  if (!address || !isOnline || !isWanted) return null;

  const heading = t('HOME_SCREEN.TUTORIAL.HEADING');
  const dismiss = () => session.updateUserSettings({ workspaceOnboardingVideoDismissed: true });
  return (
    <section class="voxnik-workspaces__video" aria-label={heading}>
      <header>
        <h2>{heading}</h2>
        <Button icon="vx vx-close" label={t('BUTTONS.CLOSE')} onClick={() => dismiss().catch(reportDialogFailure)} />
      </header>
      <iframe
        class="voxnik-card"
        title={heading}
        src={address}
        width={560}
        height={315}
        loading="lazy"
        allow="fullscreen"
        sandbox="allow-scripts allow-same-origin allow-presentation allow-popups"
      />
    </section>
  );
}
