import { getSettingsDialogForUserAddon } from '@/addons/getSettingsDialogForUserAddon';
import { getUserAddon } from '@/addons/getUserAddon';
import { HeaderButton } from '@/lists/navigation/FoldingSection';
import { LinkToPersonalView } from '@/lists/navigation/NavigationRow';
import { t } from '@/localization/t';
import { userAddons } from '@/shared/constants/addons';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';
import { VoxnikListIcon } from '@/ui/icons/VoxnikListIcon';

const views = [
  { id: userAddons.USER_CALENDAR.id, stateName: 'userCalendar', look: { name: '31', iconBackgroundColor: '#e01f37' } },
  {
    id: userAddons.USER_TAGS.id,
    stateName: 'userTags',
    look: { iconClassNames: 'fa-star', iconBackgroundColor: '#ffb900' },
  },
  {
    id: userAddons.USER_ASSIGNMENTS.id,
    stateName: 'userAssignments',
    look: { iconClassNames: 'fa-user', iconBackgroundColor: '#6e40e2' },
  },
] as const;

/** One row for each personal view that the user has switched on. */
export function PersonalViewRows() {
  return views.map(({ id, stateName, look }) => {
    const addon = getUserAddon(id);
    if (!addon.enabled) return null;
    const settings = (
      <DialogToggle open={() => getSettingsDialogForUserAddon(addon)}>
        {toggle => <HeaderButton icon="vx vx-options3" label={t('BUTTONS.SETTINGS')} {...toggle} />}
      </DialogToggle>
    );
    return (
      <LinkToPersonalView
        key={id}
        stateName={stateName}
        left={<VoxnikListIcon list={{ ...look, iconColor: '#fff' }} />}
        title={t(addon.name)}
        right={!voxnikIsOnMobile && settings}
        rightOnHover
        swipe={<VoxnikUiSwipeMenu right={settings} />}
      />
    );
  });
}
