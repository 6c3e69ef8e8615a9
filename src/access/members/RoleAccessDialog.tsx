import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { rolesOfScope, type RoleId } from '@/shared/constants/roles';
import type { List } from '@/shared/records/list';
import { useController } from '@/shell/useController';
import { useIsOnline } from '@/shell/device/useIsOnline';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { followWorkspaceMembersOf } from './followListUsers';
import { type Holder, isGroup, nameOf } from './Holder';
import { assignRole, canBeHandedOver, isOwnerOf, removeMember, transferOwnership } from './memberChanges';
import { textsOf, type Shareable } from './Shareable';

interface Params {
  shared: Shareable;
  member: Holder;
}

function WhatIsLeft({ list, member }: { list: List; member: Holder }) {
  const around = useController(followWorkspaceMembersOf, list);
  const isInWorkspace = !member.access.listId || around?.users$.getValue()?.some(({ id }) => id === member.id);
  return <>{t(`ROLE_DESCRIPTIONS.${isInWorkspace ? 'NO_LIST_ROLE_BUT_WORKSPACE_ROLE' : 'NO_LIST_ROLE'}`)}</>;
}

function RoleChoice({ dialog, shared, member }: Params & { dialog: DialogHandle }) {
  const { kind, record } = shared;
  const { groupId, roleId: currentRole } = member.access;
  const roles = rolesOfScope(kind);
  /** Null when the member's role comes from the workspace and not from this list. */
  const held = roles.some(({ id }) => id === currentRole) ? currentRole : null;
  const [chosen, setChosen] = useState(held);
  const heir = isGroup(member) ? null : member;
  const isOwner = !!heir && isOwnerOf(shared, heir);
  const isOnline = useIsOnline();
  const heading = t(textsOf[kind].role, { [kind]: record.name });

  dialog.onSubmit(async () => {
    if (chosen === held) return;
    try {
      await (chosen ? assignRole(shared, member, chosen) : removeMember(shared, member));
    } catch (error) {
      setChosen(held);
      throw error;
    }
  });

  function choice(roleId: RoleId | null) {
    const checked = roleId === chosen;
    const disabled = isOwner || roleId === `${kind}Owner`;
    return {
      role: 'option' as const,
      'aria-selected': checked,
      checked,
      disabled,
      onClick: () => disabled || setChosen(roleId),
    };
  }

  return (
    <>
      <DialogHeader submitButton={null} />
      <DialogContent>
        <VoxnikUiList>
          <OfflineNotice text="SHARE_DIALOG.CHANGES_NEED_CONNECTION" />
          <VoxnikUiListSection role="listbox" aria-label={heading} header={heading} arrowNavigation>
            {kind === 'list' && !groupId && (
              <VoxnikUiListRow
                title={t('KANBAN_VIEW.VIEW_SETTINGS.NONE')}
                subTitle={<WhatIsLeft list={record} member={member} />}
                {...choice(null)}
              />
            )}
            {roles.map(({ id, translateId, descriptionTranslateId }) => (
              <VoxnikUiListRow key={id} title={t(translateId)} subTitle={t(descriptionTranslateId)} {...choice(id)} />
            ))}
          </VoxnikUiListSection>
          {!isOwner && heir?.registered_at && canBeHandedOver(shared) && (
            <VoxnikUiListSection>
              <VoxnikUiListRow
                kind="action"
                icon="vx vx-assigned"
                title={t('TRANSFER_OWNERSHIP_DIALOG.HEADING')}
                tooltip={t(textsOf[kind].transferTitle)}
                onClick={() => transferOwnership(shared, heir).then(() => dialog.cancel(), reportDialogFailure)}
              />
            </VoxnikUiListSection>
          )}
        </VoxnikUiList>
      </DialogContent>
      {!isOwner && (
        <DialogFooter buttons>
          <Button kind="primary" disabled={!isOnline} onClick={() => void dialog.submit('submitButtonClicked')}>
            {t('BUTTONS.SAVE')}
          </Button>
        </DialogFooter>
      )}
    </>
  );
}

/** One member's or group's role. A member's in a list can also be none, which leaves them what the workspace gives. */
export const RoleAccessDialog = (params: Params) =>
  createDialog({ title: nameOf(params.member), body: ({ dialog }) => <RoleChoice dialog={dialog} {...params} /> });
