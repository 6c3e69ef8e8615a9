import type { OrganizationFlags } from '@/shared/records/access';
import { VoxnikOrganizationService } from '@/shell/services';
import type { VoxnikUiListRowProps } from '@/ui/lists/VoxnikUiListRow';
import type { OrganizationTab } from './OrganizationTab';
import { SwitchRow } from './SwitchRow';

interface Props extends OrganizationTab, Pick<VoxnikUiListRowProps, 'title' | 'left'> {
  flag: keyof OrganizationFlags;
  /** Asked before it is switched on; a "no" leaves it off. */
  confirm?(): Promise<unknown>;
}

/** A row that switches one of the organization's flags. */
export function PermissionSwitch({ organization$, flag, confirm, ...row }: Props) {
  const { id: organizationId, [flag]: isOn } = organization$.getValue();

  async function save(willBeOn: boolean) {
    if (willBeOn) await confirm?.();
    await VoxnikOrganizationService().updatePermissions({ organizationId, permissions: { [flag]: willBeOn } });
  }
  return <SwitchRow {...row} isOn={isOn} save={save} />;
}
