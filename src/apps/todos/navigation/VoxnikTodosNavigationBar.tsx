import type { ComponentChildren } from 'preact';
import { useRef } from 'preact/hooks';
import { BrolixUiNavigationUser } from '@/accounts/userMenu/BrolixUiNavigationUser';
import { markAsSeen } from '@/activity/notifications/markAsSeen';
import { NavigationBarController, type NavigationBar } from '@/lists/navigation/NavigationBarController';
import { t } from '@/localization/t';
import { activityTypes } from '@/shared/constants/activityTypes';
import type { List } from '@/shared/records/list';
import { isStarting$ } from '@/shell/timing/afterStart';
import { voxnikIsOnMobile, voxnikIsOnMobilePhone } from '@/shell/device/device';
import { PortalHost } from '@/shell/components/Portal';
import { GlobalSearchService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { useObserveSize } from '@/shell/dom/useObserveSize';
import { Button } from '@/ui/buttons/Button';
import type { DialogOptions } from '@/ui/dialogs/DialogOptions';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { MenuButton } from '@/ui/menus/MenuButton';
import { MenuRow } from '@/ui/menus/MenuRow';
import { hasMenuRow } from '@/ui/menus/menuRows';
import { VoxnikUiActionSheet } from '@/ui/menus/VoxnikUiActionSheet';
import { getSmartList } from '../smartLists/smartLists';
import { Brand } from './Brand';
import { createHomeHeading } from './createHomeHeading';
import { PanelButton } from './PanelButton';
import { TodosNavigationDialog } from './TodosNavigationDialog';
import { VoxnikTodosSortActionSheet } from './VoxnikTodosSortActionSheet';
import './VoxnikTodosNavigationBar.css';

type Props = { bar: NavigationBar };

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
  const smartList = getSmartList(view?.type);
  return (
    <div class="voxnik-navigation-bar__title">
      {selectedList && <PortalHost name="voxnik-navigation-bar:list-name" />}
      {isUserView && (
        <h1 class="voxnik-one-line-ellipsis">{smartList ? t(smartList.translateId) : (view?.name ?? title)}</h1>
      )}
    </div>
  );
}

function WideBar({ bar }: Props) {
  const { selectedList: list, isUserView } = bar.params$.getValue();
  return (
    <>
      <DialogToggle
        mode="dropdown"
        dockableAs="navigationPanel"
        preferredDockMode="outerLeft"
        isOpen={bar.isListsMenuVisible$}
        open={TodosNavigationDialog}
      >
        {toggle => <PanelButton class="voxnik-navigation-bar__lead" {...toggle} />}
      </DialogToggle>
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

function formOf(bar: NavigationBar) {
  if (voxnikIsOnMobilePhone) return bar.isOnHomeScreen$.getValue() ? PhoneHomeBar : PhoneBar;
  return bar.currentUser$.getValue() ? WideBar : GuestBar;
}

function Container({ bar }: Props) {
  const container = useRef<HTMLElement>(null);
  useObserveSize(container, { width$: bar.width$ });
  const Form = formOf(bar);
  return (
    <header ref={container} class={bar.classNames$.getValue()}>
      {bar.showNavigationBar$.getValue() && (
        <div class="voxnik-navigation-bar voxnik-panel">
          {/* It follows the first screen by a frame, and with it the panel: together a fifth of the start. */}
          {!isStarting$.getValue() && <Form bar={bar} />}
        </div>
      )}
    </header>
  );
}

/** The strip above every screen. The screens fill its slots through portals. */
export function VoxnikTodosNavigationBar() {
  const bar = useController(NavigationBarController);
  return bar.showNavigationBarContainer$.getValue() ? <Container bar={bar} /> : null;
}
