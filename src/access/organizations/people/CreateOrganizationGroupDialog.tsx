/*
 * Offers a footer row that opens a small form for a new group and hands the created group to the
 * caller. The footer appears only if the organization passes the provisioning check. The form
 * keeps the name in local state and leaves the submitting to useCreation, which gets the
 * completeness test and the request. The dialog's result then travels through the toggle to
 * onCreated.
 */
import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { OrganizationGroup } from '@/shared/records/access';
import { VoxnikStore } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { OrganizationTab } from '../OrganizationTab';
import { changeRights, mayProvision } from './changeRights';
import { FooterRows } from './FooterRows';
import { NameSection } from './NameSection';
import { useCreation } from './useCreation';

function NewGroup({ dialog, organization$ }: OrganizationTab & { dialog: DialogHandle<OrganizationGroup> }) {
  const [name, setName] = useState('');
  // The same submit serves the Enter key in the name field, while the header returned here is
  // rendered above the list.
  const { header, submit } = useCreation(dialog, {
    isComplete: name.trim() !== '',
    // A function rather than a promise, so the request starts only when useCreation calls it, with
    // the organization id and name of that render.
    create: () =>
      changeRights(
        VoxnikStore().organizationGroups({ organizationId: organization$.getValue().id }).createGroup({ name }),
      ),
  });
  return (
    <DialogContent>
      {header}
      <VoxnikUiList>
        <OfflineNotice />
        <NameSection autofocus={{ onMobile: true }} value={name} onChange={setName} onEnter={submit} />
      </VoxnikUiList>
    </DialogContent>
  );
}

/** Resolves with the new group. */
const CreateOrganizationGroupDialog = (tab: OrganizationTab) =>
  createDialog<OrganizationGroup>({
    title: t('CREATE_GROUP'),
    isForm: true,
    body: ({ dialog }) => <NewGroup dialog={dialog} {...tab} />,
  });

interface Props extends OrganizationTab {
  /**
   * Optional because a list that follows the groups by itself needs no notice; the optional call
   * below then does nothing.
   */
  onCreated?(group: OrganizationGroup): unknown;
}

export function CreateGroupFooter({ organization$, onCreated }: Props) {
  // Without the right to create groups the whole footer is left out, not just disabled.
  if (!mayProvision(organization$.getValue(), 'createOrganizationGroups')) return null;
  return (
    <FooterRows>
      <DialogToggle
        mode="dropdown"
        open={() => CreateOrganizationGroupDialog({ organization$ })}
        onResult={group => onCreated?.(group)}
      >
        {toggle => <VoxnikUiListRow {...toggle} kind="action" icon="vx vx-add" title={t('CREATE_GROUP')} />}
      </DialogToggle>
    </FooterRows>
  );
}
