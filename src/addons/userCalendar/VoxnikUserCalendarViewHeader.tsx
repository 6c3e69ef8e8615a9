import { t } from '@/localization/t';
import { userAddons } from '@/shared/constants/addons';
import { UserViewHeader } from '../viewControls/UserViewHeader';

export function VoxnikUserCalendarViewHeader() {
  const { id, name } = userAddons.USER_CALENDAR;
  return <UserViewHeader addonId={id}>{t(name)}</UserViewHeader>;
}
