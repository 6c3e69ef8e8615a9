import type { ComponentChildren } from 'preact';
import { BrolixUiNavigationUser } from '@/accounts/userMenu/BrolixUiNavigationUser';
import { VoxnikViewSettingsDropdown } from '@/collection/viewSettings/viewButtons';
import { Brand, Logo } from '@/lists/navigation/Brand';
import { AfterStart, NavigationBarContainer, type BarProps } from '@/lists/navigation/NavigationBarContainer';
import { NavigationToggle } from '@/lists/navigation/NavigationDialog';
import { t } from '@/localization/t';
import { PortalHost, type PortalName } from '@/shell/components/Portal';
import { voxnikIsOnMobile, voxnikIsOnMobilePhone } from '@/shell/device/device';
import { useBodyClass } from '@/shell/dom/useBodyClass';
import { GlobalSearchService, NavigationBarParameterService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { MenuButton } from '@/ui/menus/MenuButton';
import './VoxnikNavigationBar.css';

type SlotName = PortalName extends infer Name
  ? Name extends `voxnik-navigation-bar:${infer Own}`
    ? Own
    : never
  : never;

const Slot = ({ name }: { name: SlotName }) => <PortalHost name={`voxnik-navigation-bar:${name}`} />;

const Side = ({ at, children }: { at: 'left' | 'right'; children: ComponentChildren }) => (
  <div class={`voxnik-navigation-bar__${at}`}>{children}</div>
);

const toTheLeft = { mode: 'dropdown', preferredDropdownPositionX: 'left' } as const;

const BackButton = ({ bar }: BarProps) => (
  <Button
    class="voxnik-navigation-bar__lead"
    kind="link"
    icon="vx vx-back-ios"
    label={t('BUTTONS.BACK')}
    onClick={bar.goToHome}
  />
);

const BrandLink = ({ bar }: BarProps) => (
  <a class="voxnik-navigation-bar__logo" {...bar.getAttributesForLogoLink()} onClick={bar.onLogoClicked}>
    {bar.currentUser$.getValue() ? <Logo size={26} /> : <Brand />}
  </a>
);

/** The open view's own buttons, and its options. */
function ViewTools() {
  const { view, selectedList } = NavigationBarParameterService().getParams();
  return (
    <>
      <Slot name="view-specific" />
      {view && <VoxnikViewSettingsDropdown view={view} list={selectedList} />}
    </>
  );
}

/** A tablet opens the panel from its home screen. */
function Lead({ bar }: BarProps) {
  const leadsHome = voxnikIsOnMobile && !bar.isOnHomeScreen$.getValue();
  const heading = (
    <Button class="voxnik-navigation__home-link" onClick={bar.goToHome}>
      Voxnik
    </Button>
  );
  return (
    <>
      <NavigationToggle bar={bar} heading={heading} hidden={leadsHome} />
      {leadsHome && !bar.isListsMenuVisible$.getValue() && <BackButton bar={bar} />}
    </>
  );
}

function UserButtons() {
  const isOpen = GlobalSearchService().isDialogOpen$;
  return (
    <>
      <MenuButton
        name="search"
        context={{}}
        toggle={{ ...toTheLeft, dockableAs: 'globalSearch', preferredDockMode: 'innerLeft', isOpen }}
      >
        <span class="voxnik-button__label">{t('GLOBAL_SEARCH.SEARCH')}</span>
      </MenuButton>
      {!voxnikIsOnMobile && (
        <MenuButton
          name="notifications"
          context={{}}
          badge={{}}
          toggle={{ ...toTheLeft, dockableAs: 'notifications', preferredDockMode: 'innerRight' }}
        />
      )}
      <BrolixUiNavigationUser />
    </>
  );
}

/** The views of today, the week, all and done tasks have no sub-header, and bring no heading of their own. */
function UserViewTitle({ bar }: BarProps) {
  const { isUserView, title } = bar.params$.getValue();
  if (!isUserView || NavigationBarParameterService().showNavigationBarSubHeader$.getValue()) return null;
  return <h1 class="voxnik-one-line-ellipsis">{title}</h1>;
}

function WideBar({ bar }: BarProps) {
  const { selectedList: list } = bar.params$.getValue();
  const user = bar.currentUser$.getValue();
  return (
    <>
      <Side at="left">
        {user && <Lead bar={bar} />}
        <Slot name="workspace-lists" />
        <div class="voxnik-navigation-bar__title">
          <UserViewTitle bar={bar} />
        </div>
      </Side>
      <BrandLink bar={bar} />
      <Side at="right">
        {list && <Slot name="list-activities" />}
        {user && !list && (
          <MenuButton
            name="userActivities"
            context={{}}
            toggle={{ ...toTheLeft, dockableAs: 'userActivities', preferredDockMode: 'innerRight' }}
          />
        )}
        {user && <UserButtons />}
        {!user && list?.isPublic && (
          <Button kind="primary" onClick={bar.openLoginInANewTab}>
            {t('BUTTONS.LOGIN')}
          </Button>
        )}
      </Side>
    </>
  );
}

function PhoneHomeBar({ bar }: BarProps) {
  const toggle = { mode: 'modal', isOpen: GlobalSearchService().isDialogOpen$ } as const;
  return (
    <>
      <Side at="left">
        {bar.currentUser$.getValue() && (
          <MenuButton name="search" context={{}} toggle={toggle} class="voxnik-navigation-bar__lead" />
        )}
      </Side>
      <BrandLink bar={bar} />
      <Side at="right">
        <BrolixUiNavigationUser />
      </Side>
    </>
  );
}

function PhoneBar({ bar }: BarProps) {
  if (bar.isOnHomeScreen$.getValue()) return <PhoneHomeBar bar={bar} />;
  const { selectedList: list, isUserView, title } = bar.params$.getValue();
  return (
    <>
      {bar.currentUser$.getValue() ? <BackButton bar={bar} /> : list?.isPublic && <Slot name="workspace-lists" />}
      <div class="voxnik-navigation-bar__title">
        {list && <Slot name="list-name" />}
        {isUserView && <Slot name="user-view-header" />}
        <UserViewTitle bar={bar} />
        {!list && !isUserView && <h1 class="voxnik-one-line-ellipsis">{title}</h1>}
      </div>
      <Slot name="list-filters" />
      {isUserView && <ViewTools />}
    </>
  );
}

/** Where the bar is hidden, the folder and the user's menu come down here. */
function WideSubHeader({ bar }: BarProps) {
  const { selectedList: list, isUserView } = bar.params$.getValue();
  const isAlone = !bar.showNavigationBar$.getValue();
  return (
    <>
      <Side at="left">
        {list && <Slot name="list-name" />}
        {isAlone && <Slot name="workspace-lists" />}
        <Slot name="list-users" />
        <Slot name="list-filters" />
        <Slot name="entries-bulk-actions" />
        {isUserView && <Slot name="user-view-header" />}
      </Side>
      <Side at="right">
        <Slot name="list-views" />
        <ViewTools />
        {isAlone && <BrolixUiNavigationUser />}
      </Side>
    </>
  );
}

const PhoneSubHeader = () => (
  <>
    <Side at="left">
      <Slot name="list-views" />
    </Side>
    <Side at="right">
      <ViewTools />
    </Side>
  </>
);

function SubHeader({ bar }: BarProps) {
  const isWanted = NavigationBarParameterService().showNavigationBarSubHeader$.getValue();
  const isShown = isWanted && (!voxnikIsOnMobilePhone || !!bar.params$.getValue().selectedList);
  useBodyClass(isShown && 'voxnik-sub-header-is-visible');
  if (!isShown) return bar.showNavigationBar$.getValue() ? null : <div class="voxnik-navigation-bar__spacer" />;
  return (
    <div class="voxnik-navigation-bar__sub-header voxnik-panel">
      <AfterStart>{voxnikIsOnMobilePhone ? <PhoneSubHeader /> : <WideSubHeader bar={bar} />}</AfterStart>
    </div>
  );
}

export const VoxnikNavigationBar = () => (
  <NavigationBarContainer Bar={voxnikIsOnMobilePhone ? PhoneBar : WideBar} Below={SubHeader} />
);
