import { t } from '@/localization/t';
import { apps } from '@/shared/constants/apps';
import { Link } from '@/shell/components/Link';
import { RouterService } from '@/shell/services';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiScrollSnapping } from '@/ui/scroll/VoxnikUiScrollSnapping';
import './landingPages.css';

const slides = [
  [1, apps.base.iconClassNames],
  [2, 'vx vx-mode-graph'],
  [3, 'vx vx-mode-kanban'],
  [4, 'vx vx-3members'],
  [5, 'vx vx-private'],
] as const;

const features = [
  ['WORK_OFFLINE', 'vx vx-offline'],
  ['QUICK_ADD', 'vx vx-add'],
  ['STAY_FOCUSED', 'vx vx-box-main-checked'],
  ['NOTIFICATIONS', 'vx vx-notifications-o'],
  ['JUMP_TO_VOXNIK', 'vx vx-keyboard'],
  ['GET_PERSPECTIVE', 'vx vx-mode-kanban'],
] as const;

const Picture = ({ icon, tint }: { icon: string; tint: number }) => (
  <span class="voxnik-landing-page__picture" style={{ '--tint': `var(--tint-${tint})` }}>
    <Icon name={icon} />
  </span>
);

const WayOn = ({ to, text }: { to: 'register' | 'login' | 'desktopAppFeatures'; text: string }) => (
  <Link
    class={`voxnik-button voxnik-button--large voxnik-button-${to === 'login' ? 'quiet' : 'primary'}`}
    href={RouterService().href(to, {}, { inherit: false })}
  >
    {text}
  </Link>
);

const WaysIn = () => (
  <footer>
    <WayOn to="register" text={t('BUTTONS.REGISTER')} />
    <WayOn to="login" text={t('BUTTONS.LOGIN')} />
  </footer>
);

/** What a guest sees first on a phone or tablet. */
export function MobileAppLandingPage() {
  return (
    <div class="voxnik-landing-page voxnik-landing-page--mobile">
      <VoxnikUiScrollSnapping
        class="voxnik-landing-page__slides"
        pageNames={slides.map(([number]) => t(`MOBILE_APP_LANDING_PAGE.${number}.TITLE`))}
      >
        {slides.map(([number, icon]) => (
          <section key={number}>
            <Picture icon={icon} tint={(number + 2) % 5} />
            <h1>{t(`MOBILE_APP_LANDING_PAGE.${number}.TITLE`)}</h1>
            <p>{t(`MOBILE_APP_LANDING_PAGE.${number}.DESCRIPTION`)}</p>
          </section>
        ))}
      </VoxnikUiScrollSnapping>
      <WaysIn />
    </div>
  );
}

export const DesktopAppLandingPage = () => (
  <div class="voxnik-landing-page">
    <section>
      <Picture icon={apps.base.iconClassNames} tint={3} />
      <h1>{t('DESKTOP_APP_LANDING_PAGE.HEADING')}</h1>
      <p>{t('DESKTOP_APP_LANDING_PAGE.TEXT')}</p>
    </section>
    <footer>
      <WayOn to="desktopAppFeatures" text={t('BUTTONS.CONTINUE')} />
    </footer>
  </div>
);

export const DesktopAppFeatures = () => (
  <div class="voxnik-landing-page">
    <div class="voxnik-landing-page__features">
      {features.map(([name, icon], index) => (
        <section key={name}>
          <Picture icon={icon} tint={index} />
          <h2>{t(`DESKTOP_APP_FEATURES.${name}.HEADING`)}</h2>
          <p>{t(`DESKTOP_APP_FEATURES.${name}.DESCRIPTION`)}</p>
        </section>
      ))}
    </div>
    <WaysIn />
  </div>
);
