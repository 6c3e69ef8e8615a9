import { isVisibleInWorkspace, showsWorkspaceMembers } from '@/lists/workspaces/showsWorkspaceMembers';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { appConfig } from '@/shell/appConfig';
import { voxnikIsOnMobile, voxnikIsOnMobilePhone } from '@/shell/device/device';
import { loader } from '@/shell/loader';
import { UiVisibilityService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { mayInList } from '@/ui/permissions/mayInList';
import { followListUsers } from './followListUsers';

const ListUsersDialog = lazyDialog(
  loader(() => import('./ListUsersDialog')),
  module => module.ListUsersDialog,
);

function MembersButton({ list }: { list: List }) {
  const members = useController(followListUsers, list);
  const users = members.users$.getValue();
  const count = users?.length ?? 0;
  const isAlone = count <= 1 && !!(users || members.error$.getValue());
  const title = t('USER_DROPDOWN.TITLE');
  return (
    <DialogToggle
      mode="dropdown"
      dockableAs="listUsers"
      preferredDockMode="innerLeft"
      preferredDropdownPositionX="left"
      open={() => ListUsersDialog({ list, members })}
    >
      {toggle => (
        <Button
          {...toggle}
          icon={isVisibleInWorkspace(list) ? 'vx vx-3members' : 'vx vx-members'}
          title={title}
          aria-label={count > 1 ? `${title}: ${count}` : undefined}
        >
          {isAlone ? <span class="voxnik-button__label">{t('USER_DROPDOWN.SHARE')}</span> : count || null}
        </Button>
      )}
    </DialogToggle>
  );
}

/**
 * The bar's button that tells how many people reach the open list. It is not shown where the footer has "Share"
 * instead.
 */
export function VoxnikListUsersDropdown({ list }: { list: List }) {
  const isOffered =
    !(appConfig.get('hasShareButtonInFooter') ? voxnikIsOnMobile : voxnikIsOnMobilePhone) &&
    UiVisibilityService().getUiVisibilityMap().listUsers &&
    appConfig.get('canListBeShared')({ list }) &&
    mayInList(list, 'getListAccesses');
  if (!isOffered) return null;
  // The key starts the component anew when there are other people to follow.
  return <MembersButton key={`${list.id} ${showsWorkspaceMembers(list) && list.workspaceId}`} list={list} />;
}
