import { SubscriptionBadge } from '@/activity/subscriptions/SubscriptionBadge';
import { MobileFooter } from '@/lists/navigation/MobileFooter';
import { VoxnikListOfflineBadge } from '@/lists/offline/VoxnikListOfflineBadge';
import { stringifyConnection } from '@/localization/stringifyConnection';
import { t } from '@/localization/t';
import { PortalHost } from '@/shell/components/Portal';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { AuthenticationService, NavigationBarParameterService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { MenuButton } from '@/ui/menus/MenuButton';
import { createFooterStatus } from './createFooterStatus';
import './VoxnikMobileFooter.css';

function Status() {
  const status = useController(createFooterStatus);
  const connection = status.connection$.getValue();
  const listName = status.nameOfCurrentlySynchedList$.getValue();
  return (
    <div class="voxnik-mobile-footer__status" role="status">
      {!connection.onLine && (
        <Button
          icon="vx vx-offline"
          busy={status.connectionCheckInProgress$.getValue()}
          onClick={status.checkConnection}
        >
          {stringifyConnection(connection)}
        </Button>
      )}
      {listName && <span class="voxnik-one-line-ellipsis">{t('MOBILE_FOOTER.SYNCHRONIZING_LIST', { listName })}</span>}
    </div>
  );
}

/** Notifications and the open list's badges, the connection, and the screen's own buttons. */
export function VoxnikMobileFooter() {
  const { params$, showNavigationBarContainer$ } = NavigationBarParameterService();
  const { selectedList: list } = params$.getValue();
  if (!AuthenticationService().currentUser$.getValue() || !showNavigationBarContainer$.getValue()) return null;
  return (
    <MobileFooter>
      <div class="voxnik-mobile-footer__left">
        <MenuButton
          name="notifications"
          context={{}}
          badge={{}}
          toggle={{ mode: voxnikIsOnMobilePhone ? 'modal' : 'dropdown' }}
        />
        {list && <VoxnikListOfflineBadge listId={list.id} />}
        {list && <SubscriptionBadge listId={list.id} />}
      </div>
      <div class="voxnik-mobile-footer__center">
        <PortalHost name="voxnik-mobile-footer:center">
          <Status />
        </PortalHost>
      </div>
      <div class="voxnik-mobile-footer__right">
        <PortalHost name="voxnik-mobile-footer:right" />
      </div>
    </MobileFooter>
  );
}
