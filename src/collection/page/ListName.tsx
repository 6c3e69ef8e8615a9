import type { List } from '@/shared/records/list';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { AuthenticationService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikListIcon } from '@/ui/icons/VoxnikListIcon';
import { chooseMenuRow, hasMenuRow } from '@/ui/menus/menuRows';

/** The heading of the page. For signed-in people, a click opens the list's settings. */
export function ListName({ list }: { list: List }) {
  const name = (
    <>
      <VoxnikListIcon list={list} hideIfUnset />
      <span class="voxnik-one-line-ellipsis">{list.name}</span>
    </>
  );
  const hasSettings = !AuthenticationService().isGuest() && hasMenuRow('listSettings', { list });
  return (
    <h1 class="voxnik-list-name" title={list.name}>
      {hasSettings ? (
        <DialogToggle useAsMaster open={() => chooseMenuRow('listSettings', { list })}>
          {toggle => (
            <Button {...toggle}>
              {name}
              {voxnikIsOnMobilePhone && <Icon name="vx vx-arrow-open" />}
            </Button>
          )}
        </DialogToggle>
      ) : (
        name
      )}
    </h1>
  );
}
