import { t } from '@/localization/t';
import { userAddons } from '@/shared/constants/addons';
import { UserViewHeader } from '../viewControls/UserViewHeader';

export function VoxnikUserCalendarViewHeader() {
  const { id, name } = userAddons.USER_CALENDAR;
  return (
    <UserViewHeader addonId={id}>
      <span class="voxnik-one-line-ellipsis">{t(name)}</span>
    </UserViewHeader>
  );
}
