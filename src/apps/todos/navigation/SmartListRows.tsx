import { LinkToPersonalView } from '@/lists/navigation/NavigationRow';
import { t } from '@/localization/t';
import { AuthenticationService, TodosNavigationService } from '@/shell/services';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { SwipeButton, VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';
import { chooseMenuRow } from '@/ui/menus/menuRows';
import { listedSmartLists } from '../smartLists/smartLists';
import { LiveStats } from './LiveStats';

function SettingsButton() {
  return (
    <DialogToggle open={() => chooseMenuRow('smartListSettings', {})}>
      {toggle => <SwipeButton icon="vx vx-options3" label={t('SMART_LISTS')} {...toggle} />}
    </DialogToggle>
  );
}

export function SmartListRows() {
  const user = AuthenticationService().currentUser$.getValue();
  if (!user) return null;

  return listedSmartLists(user.settings, TodosNavigationService().statistics$.getValue()).map(
    ({ type, translateId, iconClassNames, iconColor, stateName }) => (
      <LinkToPersonalView
        key={type}
        stateName={stateName}
        icon={iconClassNames}
        iconColor={iconColor}
        title={t(translateId)}
        right={<LiveStats count={({ byViewType }) => byViewType[type]} />}
      >
        <VoxnikUiSwipeMenu right={<SettingsButton />} />
      </LinkToPersonalView>
    ),
  );
}
