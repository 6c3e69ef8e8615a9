import { createContext } from 'preact';
import { useContext } from 'preact/hooks';
import { getListHref } from '@/platform/url/routeTargets';
import type { List } from '@/shared/records/list';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { NavigationBarParameterService, RouterService } from '@/shell/services';
import type { StateName } from '@/start/routes/routeTable';
import { classNames } from '@/ui/classNames';
import { VoxnikUiListRow, type VoxnikUiListRowProps } from '@/ui/lists/VoxnikUiListRow';

/** The screen that the user has just come back from. On a phone its row stays marked while that screen slides out. */
export const LeftScreen = createContext<{ name?: string; listShortId?: string }>({});

function NavigationRow({ wasLeft, class: className, ...row }: VoxnikUiListRowProps & { wasLeft: boolean }) {
  return (
    <VoxnikUiListRow
      class={classNames(
        row.current && 'voxnik-navigation__selected-list',
        wasLeft && voxnikIsOnMobilePhone && 'voxnik-navigation__highlighted-row-during-mobile-transition',
        className,
      )}
      {...row}
    />
  );
}

export interface ListRowProps extends Omit<VoxnikUiListRowProps, 'list'> {
  list: List;
}

export function LinkToList({ list, ...row }: ListRowProps) {
  const left = useContext(LeftScreen);
  return (
    <NavigationRow
      title={list.name}
      // The stand-in of a list that is being imported has no address yet.
      href={list.shortId ? getListHref({ listShortId: list.shortId, listName: list.name }) : undefined}
      current={!!list.id && NavigationBarParameterService().getParams().selectedList?.id === list.id}
      wasLeft={left.name === 'list' && left.listShortId === list.shortId}
      {...row}
    />
  );
}

export function LinkToPersonalView({ stateName, ...row }: VoxnikUiListRowProps & { stateName: StateName }) {
  const router = RouterService();
  return (
    <NavigationRow
      href={router.href(stateName, {}, { inherit: false })}
      current={router.stateName().split('.')[0] === stateName}
      wasLeft={useContext(LeftScreen).name === stateName}
      {...row}
    />
  );
}
