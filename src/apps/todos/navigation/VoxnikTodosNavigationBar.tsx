import type { ComponentChildren } from 'preact';
import { BrolixUiNavigationUser } from '@/accounts/userMenu/BrolixUiNavigationUser';
import { markAsSeen } from '@/activity/notifications/markAsSeen';
import { Brand } from '@/lists/navigation/Brand';
import { NavigationBarContainer, type BarProps as Props } from '@/lists/navigation/NavigationBarContainer';
import { NavigationToggle } from '@/lists/navigation/NavigationDialog';
import { t } from '@/localization/t';
import { activityTypes } from '@/shared/constants/activityTypes';
import type { List } from '@/shared/records/list';
import { voxnikIsOnMobile, voxnikIsOnMobilePhone } from '@/shell/device/device';
import { PortalHost } from '@/shell/components/Portal';
import { GlobalSearchService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import type { DialogOptions } from '@/ui/dialogs/DialogOptions';
import { MenuButton } from '@/ui/menus/MenuButton';
import { MenuRow } from '@/ui/menus/MenuRow';
import { hasMenuRow } from '@/ui/menus/menuRows';
import { VoxnikUiActionSheet } from '@/ui/menus/VoxnikUiActionSheet';
import { getSmartList } from '../smartLists/smartLists';
import { createHomeHeading } from './createHomeHeading';
import { VoxnikTodosSortActionSheet } from './VoxnikTodosSortActionSheet';
import './VoxnikTodosNavigationBar.css';

function UserMenu({ children }: { children?: ComponentChildren }) {
  return <BrolixUiNavigationUser>{children}</BrolixUiNavigationUser>;
}

const comments = { activityType: activityTypes.TYPE.COMMENT };

/** The new comments stay marked for as long as they are being read. */
function CommentsButton(options: DialogOptions) {
  const onToggle = ({ isOpen }: { isOpen: boolean }) => isOpen || markAsSeen(comments);
  return <MenuButton name="userActivities" context={{}} badge={comments} toggle={{ ...options, onToggle }} />;
}

function Title({ bar }: Props) {
  const { selectedList, isUserView, view, title } = bar.params$.getValue();
  // The calendar is the one personal view that is no smart list.
  const personalView = getSmartList(view?.type)?.translateId ?? 'VIEW_MODI.CALENDAR';
  return (
    <div class="voxnik-navigation-bar__title">
      {selectedList && <PortalHost name="voxnik-navigation-bar:list-name" />}
      {(isUserView || (voxnikIsOnMobilePhone && !selectedList)) && (
        <h1 class="voxnik-one-line-ellipsis">{isUserView ? t(personalView) : title}</h1>
      )}
    </div>
  );
}

function WideBar({ bar }: Props) {
  const { selectedList: list, isUserView } = bar.params$.getValue();
  return (
    <>
      <NavigationToggle bar={bar} heading={<Brand />} />
      <Title bar={bar} />
      {!voxnikIsOnMobile && (
        <>
          <PortalHost name="voxnik-navigation-bar:entries-bulk-actions" />
          <PortalHost name="voxnik-navigation-bar:list-users" />
        </>
      )}
      {list && !voxnikIsOnMobile && (
        <>
          <VoxnikTodosSortActionSheet list={list} />
          <CommentsButton mode="dropdown" dockableAs="userActivities" />
        </>
      )}
      {isUserView && <PortalHost name="voxnik-navigation-bar:view-specific" />}
      <MenuButton
        name="notifications"
        context={{}}
        badge={{}}
        toggle={{
          mode: 'dropdown',
          dockableAs: 'notifications',
          preferredDockMode: 'innerRight',
          preferredDropdownPositionX: 'left',
        }}
      />
      <UserMenu />
    </>
  );
}

function GuestBar({ bar }: Props) {
  return (
    <a class="voxnik-navigation-bar__brand" {...bar.getAttributesForLogoLink()} onClick={bar.onLogoClicked}>
      <Brand />
    </a>
  );
}

function PhoneHomeBar() {
  const heading = useController(createHomeHeading);
  return (
    <>
      <div class="voxnik-navigation-bar__title">
        <UserMenu>
          <span class="voxnik-navigation-bar__heading voxnik-one-line-ellipsis">{heading.getText()}</span>
        </UserMenu>
      </div>
      <CommentsButton mode="modal" />
      <MenuButton name="notifications" context={{}} badge={{}} toggle={{ mode: 'modal' }} />
      <MenuButton name="search" context={{}} toggle={{ mode: 'modal', isOpen: GlobalSearchService().isDialogOpen$ }} />
    </>
  );
}

function ListOptions({ list }: { list: List }) {
  const names = (['listSettings', 'emailList', 'printList'] as const).filter(name => hasMenuRow(name, { list }));
  if (names.length === 0) return null;
  return (
    <VoxnikUiActionSheet
      title={list.name}
      rows={() =>
        names.map(name => <MenuRow key={name} name={name} context={{ list }} toggle={{ useAsMaster: true }} />)
      }
    >
      {toggle => <Button icon="vx vx-options6" label={t('MORE')} {...toggle} />}
    </VoxnikUiActionSheet>
  );
}

function PhoneBar({ bar }: Props) {
  const { selectedList: list, isUserView } = bar.params$.getValue();
  return (
    <>
      <Button
        class="voxnik-navigation-bar__lead"
        kind="link"
        icon="vx vx-back-ios"
        label={t('BUTTONS.BACK')}
        onClick={bar.goToHome}
      />
      <Title bar={bar} />
      {list && bar.currentUser$.getValue() && <ListOptions list={list} />}
      {isUserView && <PortalHost name="voxnik-navigation-bar:view-specific" />}
    </>
  );
}

function Bar({ bar }: Props) {
  if (voxnikIsOnMobilePhone) return bar.isOnHomeScreen$.getValue() ? <PhoneHomeBar /> : <PhoneBar bar={bar} />;
  return bar.currentUser$.getValue() ? <WideBar bar={bar} /> : <GuestBar bar={bar} />;
}

export const VoxnikTodosNavigationBar = () => <NavigationBarContainer Bar={Bar} />;
