import type { ComponentChildren } from 'preact';
import { t } from '@/localization/t';
import type { User } from '@/shared/records/user';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { AuthenticationService, RouterService } from '@/shell/services';
import { track } from '@/shell/track';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { MenuRow } from '@/ui/menus/MenuRow';
import { hasMenuRow } from '@/ui/menus/menuRows';
import { VoxnikUiActionSheet } from '@/ui/menus/VoxnikUiActionSheet';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { getPrimaryEmail } from '../getPrimaryEmail';
import './BrolixUiNavigationUser.css';

function ProfileRow({ user }: { user: User }) {
  const look = {
    class: 'brolix-ui-navigation-user__profile',
    left: (
      <span aria-hidden>
        <VoxnikUserProfile user={user} imageWidth={45} hideTitle />
      </span>
    ),
    title: user.fullname,
    subTitle: getPrimaryEmail(user),
  };
  const toggle = { onToggle: ({ isOpen }: { isOpen: boolean }) => isOpen && track('openMyProfile') };
  return <MenuRow name="profile" context={{}} toggle={toggle} icon={undefined} {...look} />;
}

function UserMenu({ user }: { user: User }) {
  const router = RouterService();
  return (
    <>
      <VoxnikUiListSection>
        <ProfileRow user={user} />
      </VoxnikUiListSection>
      <VoxnikUiListSection>
        {/* Where there are app settings, the theme is one of their pages. */}
        <MenuRow name={hasMenuRow('appSettings', {}) ? 'appSettings' : 'theme'} context={{}} />
        <MenuRow name="archivedLists" context={{}} />
        <MenuRow name="help" context={{}} />
        {user.isSuperAdmin === true && router.has('admin.summary') && (
          <VoxnikUiListRow
            icon="fa fa-shield"
            title={t('PROFILE.SETTINGS.ADMIN')}
            href={router.href('admin.summary')}
          />
        )}
        <VoxnikUiListRow
          kind="destructive-action"
          icon="vx vx-logout"
          title={t('BUTTONS.LOGOUT')}
          onClick={() => void router.go('logout')}
        />
      </VoxnikUiListSection>
    </>
  );
}

/** The user's picture as the button of their menu; nothing for a guest. The children stand in the button, behind it. */
export function BrolixUiNavigationUser({ children }: { children?: ComponentChildren }) {
  const user = AuthenticationService().currentUser$.getValue();
  if (!user) return null;
  return (
    <VoxnikUiActionSheet
      title={user.fullname}
      mode="dropdown"
      preferredDropdownPositionX="left"
      rows={() => <UserMenu user={user} />}
    >
      {toggle => (
        <Button class="brolix-ui-navigation-user" label={user.fullname} {...toggle}>
          <VoxnikUserProfile user={user} imageWidth={voxnikIsOnMobile ? 28 : 24} hideTitle />
          {children}
        </Button>
      )}
    </VoxnikUiActionSheet>
  );
}
