import { t } from '@/localization/t';
import type { OAuthClient } from '@/shared/records/access';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { isTrustedClient } from '../isTrustedClient';
import { OAuthClientDetailsDialog } from './OAuthClientDetailsDialog';

interface Props {
  client: OAuthClient;
  /** Where its details open. Otherwise they are a modal dialog. */
  containerKey?: string;
  onChanged(): unknown;
}

export const OAuthClientRow = ({ client, containerKey, onChanged }: Props) => (
  <DialogToggle
    mode={containerKey ? undefined : 'modal'}
    containerKey={containerKey}
    open={() => OAuthClientDetailsDialog(client)}
    onResult={onChanged}
  >
    {toggle => (
      <VoxnikUiListRow
        {...toggle}
        title={client.name}
        subTitle={!isTrustedClient(client) && t('OAUTH.CLIENT_TRUSTED_CONFIRM.UNTRUSTED')}
        subTitleKind="error"
        disclosure
      />
    )}
  </DialogToggle>
);
