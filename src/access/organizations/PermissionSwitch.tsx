import { t } from '@/localization/t';
import type { OrganizationFlags } from '@/shared/records/access';
import type { TextKey } from '@/shared/texts/TextKey';
import { VoxnikOrganizationService } from '@/shell/services';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { OrganizationTab } from './OrganizationTab';

interface Props extends OrganizationTab {
  flag: keyof OrganizationFlags;
  text: TextKey;
  /** Asked before it is switched on; a "no" leaves it off. */
  confirm?(): Promise<unknown>;
}

/** A row that switches one of the organization's flags. It shows what holds, so it moves with the server's answer. */
export function PermissionSwitch({ organization$, flag, text, confirm }: Props) {
  const { id: organizationId, [flag]: isOn } = organization$.getValue();

  async function change(willBeOn: boolean) {
    requireConnection();
    if (willBeOn) await confirm?.();
    await VoxnikOrganizationService().updatePermissions({ organizationId, permissions: { [flag]: willBeOn } });
  }
  return (
    <VoxnikUiListRow
      tag="label"
      kind="selectable"
      multiline
      title={t(text)}
      right={<VoxnikUiSwitch value={isOn} onChange={willBeOn => void change(willBeOn).catch(reportDialogFailure)} />}
    />
  );
}
