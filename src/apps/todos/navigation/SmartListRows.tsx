import { t } from '@/localization/t';
import { AuthenticationService, RouterService, TodosNavigationService } from '@/shell/services';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { SwipeButton, VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';
import { chooseMenuRow } from '@/ui/menus/menuRows';
import { listedSmartLists } from '../smartLists/smartLists';
import type { TodosNavigation } from './createTodosNavigation';
import { NavigationRow } from './NavigationRow';

function SettingsButton() {
  return (
    <DialogToggle open={() => chooseMenuRow('smartListSettings', {})}>
      {toggle => <SwipeButton icon="vx vx-options3" label={t('SMART_LISTS')} {...toggle} />}
    </DialogToggle>
  );
}

export function SmartListRows({ navigation }: { navigation: TodosNavigation }) {
  const router = RouterService();
  const user = AuthenticationService().currentUser$.getValue();
  if (!user) return null;

  return listedSmartLists(user.settings, TodosNavigationService().statistics$.getValue())
    .filter(({ stateName }) => router.hasScreen(stateName))
    .map(({ type, translateId, iconClassNames, iconColor, stateName }) => (
      <NavigationRow
        key={type}
        icon={iconClassNames}
        iconColor={iconColor}
        title={t(translateId)}
        href={router.href(stateName, {}, { inherit: false })}
        current={router.stateName().split('.')[0] === stateName}
        wasLeft={navigation.lastState.name.split('.')[0] === stateName}
        count={({ byViewType }) => byViewType[type]}
      >
        <VoxnikUiSwipeMenu right={<SettingsButton />} />
      </NavigationRow>
    ));
}
