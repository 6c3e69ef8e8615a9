import { useEffect, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { Text } from '@/localization/Text';
import { serverSetup$ } from '@/platform/serverSetup';
import { getAbsoluteMarketingPath, marketingPageIds } from '@/platform/url/getAbsoluteMarketingPath';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { AuthenticationService } from '@/shell/services';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { AsanaService } from './AsanaService';
import { TrelloService } from './TrelloService';

const outsideAccounts = [
  {
    id: 'trello',
    name: 'Trello',
    icon: 'fa fa-trello',
    token: 'trello_token',
    check: TrelloService.checkTrelloToken,
    connect: TrelloService.openTrelloPopup,
  },
  {
    id: 'asana',
    name: 'Asana',
    icon: 'vx vx-asana',
    token: 'asana_token',
    check: AsanaService.checkAsanaToken,
    connect: AsanaService.openAsanaPopup,
  },
] as const;

function OutsideAccount({ name, icon, token, check, connect }: (typeof outsideAccounts)[number]) {
  const [isConnected, setConnected] = useState(false);
  useEffect(() => void check().then(setConnected, console.warn), [check]);

  async function toggle() {
    requireConnection();
    if (isConnected) await AuthenticationService().changeConnectors({ [token]: null });
    // Closing the window counts as a cancel, not as an error.
    else if (!(await connect().catch(console.warn))) return;
    setConnected(!isConnected);
  }

  return (
    <VoxnikUiListRow
      tag="label"
      icon={icon}
      title={name}
      right={<VoxnikUiSwitch value={isConnected} onChange={() => void toggle().catch(reportDialogFailure)} />}
    />
  );
}

/** The accounts at other services from which lists can be brought over. */
export function OutsideAccounts() {
  const { importServices = [] } = serverSetup$.getValue();
  const offered = outsideAccounts.filter(({ id }) => importServices.includes(id));
  if (voxnikIsOnMobile || !offered.length) return null;
  const href = getAbsoluteMarketingPath(marketingPageIds.integrations);
  return (
    <VoxnikUiListSection
      header={t('USER_NAVIGATION_DROPDOWN.HELP.INTEGRATIONS')}
      footer={href && <Text id="PROFILE.SETTINGS.INTEGRATIONS.SEE_MORE_INTEGRATIONS" values={{ href }} />}
    >
      {offered.map(account => (
        <OutsideAccount key={account.id} {...account} />
      ))}
    </VoxnikUiListSection>
  );
}
