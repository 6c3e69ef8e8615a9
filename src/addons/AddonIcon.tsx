import { classNames } from '@/ui/classNames';
import { Icon } from '@/ui/icons/Icon';
import type { ListAddon } from './getListAddon';
import type { UserAddon } from './getUserAddon';
import './AddonIcon.css';

export const AddonIcon = ({ addon }: { addon: ListAddon | UserAddon }) => (
  <span class={classNames('voxnik-addon-icon', addon.iconContainerClassNames)}>
    <Icon name={addon.iconClassNames} />
  </span>
);
