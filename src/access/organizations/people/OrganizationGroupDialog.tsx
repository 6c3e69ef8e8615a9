/*
 * Shows one group and lets its name, description, role, members and subgroups be changed. The main
 * component follows the organization's groups, picks out the record that was opened and passes the
 * current version down, so edits come back through the followed list rather than through local
 * state. Changes to the group's rights go through changeRights, while name and description are
 * saved with dispatchAndExplain. The group of all users is a special case throughout: its texts
 * are fixed, its users cannot be removed and it has no footer.
 */
import { useLayoutEffect } from 'preact/hooks';
import { useLiveRecord } from '@/lists/data/useLiveRecord';
import { SavedInput } from '@/lists/SavedInput';
import { MAX_LENGTH_MEDIUM } from '@/lists/textLimits';
import { t } from '@/localization/t';
import type { OrganizationGroup } from '@/shared/records/access';
import { VoxnikConfirmService, VoxnikOrganizationService, VoxnikStore } from '@/shell/services';
import { useController, useObservable } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { hasPermissions } from '@/ui/permissions/hasPermissions';
import type { OrganizationTab } from '../OrganizationTab';
import { AddOrganizationUserDialog } from './AddOrganizationUserDialog';
import { changeRights, mayProvision } from './changeRights';
import { followGroups, followKnownUsers } from './followPeople';
import { FooterRows } from './FooterRows';
import { MembershipSection } from './MembershipSection';
import { RoleSection } from './RoleSection';
import { SelectOrganizationGroupDialog } from './SelectOrganizationGroupDialog';

interface Params extends OrganizationTab {
  group: OrganizationGroup;
}

type Props = Params & { dialog: DialogHandle };

/**
 * Binds the group's requests to its id and organization id, so that callers pass only what
 * changes, such as a userId or a name.
 */
const actionsOn = (organizationId: number, { id }: OrganizationGroup) =>
  VoxnikStore().organizationGroup({ id, organizationId });

/**
 * Shows plain rows with translated texts for the group of all users, and saving inputs for other
 * groups. An empty name is given an error text, whereas a missing description is simply shown as
 * an empty string.
 */
function NameAndDescription({ organizationId, group }: { organizationId: number; group: OrganizationGroup }) {
  // Each input sends only its own field, so saving the description does not send the name along.
  const { update } = actionsOn(organizationId, group);
  return (
    <>
      <VoxnikUiListSection header={t('GROUP_NAME')}>
        {group.isAllUsers ? (
          <VoxnikUiListRow title={t('ALL_USERS_GROUP')} />
        ) : (
          <SavedInput
            label={t('GROUP_NAME')}
            placeholder={t('NAME')}
            value={group.name}
            maxLength={MAX_LENGTH_MEDIUM}
            errorWhenEmpty={t('ERROR_MESSAGES.NAME_CANNOT_BE_EMPTY')}
            onSave={name => dispatchAndExplain(update({ name }))}
          />
        )}
      </VoxnikUiListSection>
      <VoxnikUiListSection header={t('ELEMENT_SETTINGS.DESCRIPTION')}>
        {group.isAllUsers ? (
          <VoxnikUiListRow multiline title={t('ALL_USERS_GROUP_DESCRIPTION')} />
        ) : (
          <SavedInput
            label={t('ELEMENT_SETTINGS.DESCRIPTION')}
            placeholder={t('ELEMENT_SETTINGS.DESCRIPTION_PLACEHOLDER')}
            value={group.description ?? ''}
            multiline
            onSave={description => dispatchAndExplain(update({ description }))}
          />
        )}
      </VoxnikUiListSection>
    </>
  );
}

/**
 * Holds the actions on the whole group: adding a user, adding a subgroup and deleting. The hooks
 * stand before the early return, because they have to run in the same order on each render, also
 * when the footer ends up empty.
 */
function GroupFooter({ dialog, organization$, group }: Props) {
  const { id, name, subgroupIds } = group;
  const organization = organization$.getValue();
  // AddOrganizationUserDialog reads the group from an observable, so the plain record is wrapped
  // here.
  const group$ = useObservable(group);
  // Blocks the group itself as well as its present subgroups in the picker. Group 4 with subgroups
  // 7 and 9 gives [4, 7, 9], so 4 cannot be put into itself and 7 and 9 cannot be added twice.
  const disabledGroupIds$ = useObservable<readonly number[]>([id, ...subgroupIds]);
  const mayAdd = mayProvision(organization, 'updateOrganizationGroupMemberships');
  const mayDelete = mayProvision(organization, 'deleteOrganizationGroups');
  // One of the two rights is enough for a footer, and each row below is then tested on its own.
  // The group of all users gets none, whatever the rights.
  if (group.isAllUsers || !(mayAdd || mayDelete)) return null;
  const actions = actionsOn(organization.id, group);

  // Deletes the group and then closes its dialog. The steps are awaited in order, so a rejection
  // at any of them skips the rest and reaches the catch in the click handler, which reports it.
  async function remove() {
    // Nothing has been sent yet at this point; if the confirmation rejects, the group stays.
    await VoxnikConfirmService().confirmDelete({
      title: t('DELETE_ORGANIZATION_GROUP'),
      text: t('DELETE_ORGANIZATION_GROUP_MESSAGE', { group: name }),
    });
    await changeRights(actions.delete());
    // Comes after the deletion, so that a failed request leaves the dialog open. It cancels
    // instead of submitting, as there is no result to hand back.
    await dialog.cancel();
  }

  return (
    <FooterRows>
      {mayAdd && (
        <>
          <DialogToggle
            containerKey={dialog.containerKey}
            open={() => AddOrganizationUserDialog({ organization$, group$ })}
          >
            {toggle => <VoxnikUiListRow {...toggle} kind="action" icon="vx vx-add" title={t('ADD_USER')} disclosure />}
          </DialogToggle>
          <DialogToggle
            containerKey={dialog.containerKey}
            open={() =>
              SelectOrganizationGroupDialog({
                organization$,
                disabledGroupIds$,
                includeAllUsersGroup: false,
                title: t('ADD_SUBGROUP_TO_GROUP_NAME', { group: name }),
              })
            }
            onResult={subgroup => changeRights(actions.addSubgroup({ subgroupId: subgroup.id }))}
          >
            {toggle => (
              <VoxnikUiListRow {...toggle} kind="action" icon="vx vx-add" title={t('ADD_SUBGROUP')} disclosure />
            )}
          </DialogToggle>
        </>
      )}
      {mayDelete && (
        <VoxnikUiListRow
          kind="destructive-action"
          icon="vx vx-delete"
          title={t('DELETE_GROUP')}
          onClick={() => void remove().catch(reportDialogFailure)}
        />
      )}
    </FooterRows>
  );
}

/**
 * Joins the followed groups and users into the view of a single group. The record given at opening
 * is renamed to opened, to keep it apart from the live one used for everything that is shown.
 */
function Group({ dialog, organization$, group: opened }: Props) {
  const { id: organizationId } = organization$.getValue();
  // Has no value until groups are known, which is why the lookups below use optional chaining.
  const groups = useController(followGroups, organizationId).value$.getValue();
  // Takes no organization id, so the result is not taken as the member list; it is narrowed below
  // to the ids in the group. A member whose record is not among these users gets no row.
  const users = useController(followKnownUsers).value$.getValue() ?? [];
  // The lookup gives undefined both before the groups are known and when this group is not among
  // them, so the opened record is handed over too.
  const group = useLiveRecord(
    dialog,
    opened,
    groups?.find(({ id }) => id === opened.id),
  );
  const title = VoxnikOrganizationService().getGroupName(group);
  // Renaming the group changes the title, which was set when the dialog was created. Depending on
  // the title alone avoids setting it again on renders that leave it unchanged.
  useLayoutEffect(() => dialog.setTitle(title), [title]);

  const { removeUser, removeSubgroup } = actionsOn(organizationId, group);
  // Governs the remove buttons only; the rows for adding are tested separately in the footer with
  // mayProvision.
  const mayRemove = hasPermissions({ organizationId, permissions: ['updateOrganizationGroupMemberships'] });
  // A set keeps the filter over all known users cheap: one lookup per user instead of a scan
  // through the member ids. With members 2 and 5, known users 1, 2 and 5 leave rows for 2 and 5.
  const isIn = new Set(group.userIds);

  return (
    <>
      <DialogContent>
        <VoxnikUiList>
          <OfflineNotice />
          <NameAndDescription organizationId={organizationId} group={group} />
          <RoleSection
            organizationId={organizationId}
            holder={{ groupId: group.id }}
            header="GROUP_ROLE"
            footer="GROUP_ROLE_DESCRIPTION"
          />
          <MembershipSection
            header="USERS"
            items={users.filter(({ id }) => isIn.has(id))}
            left={user => <VoxnikUserProfile user={user} imageWidth={28} hideTitle />}
            nameOf={({ fullname }) => fullname}
            removeText="REMOVE_USER_FROM_GROUP"
            canBeRemoved={() => mayRemove && !group.isAllUsers}
            remove={({ id }) => changeRights(removeUser({ userId: id }))}
          />
          <MembershipSection
            header="SUBGROUPS"
            items={groups?.filter(({ id }) => group.subgroupIds.includes(id)) ?? []}
            left={() => <Icon name="vx vx-3members" />}
            nameOf={({ name }) => name}
            removeText="REMOVE_SUBGROUP_FROM_GROUP"
            canBeRemoved={() => mayRemove}
            remove={({ id }) => changeRights(removeSubgroup({ subgroupId: id }))}
          />
        </VoxnikUiList>
      </DialogContent>
      <GroupFooter dialog={dialog} organization$={organization$} group={group} />
    </>
  );
}

/** One group: its name, its role, and who belongs to it. */
export const OrganizationGroupDialog = (params: Params) =>
  createDialog({
    title: VoxnikOrganizationService().getGroupName(params.group),
    // The group passed here is only the starting point; the component looks up the current record
    // by its id.
    body: ({ dialog }) => <Group dialog={dialog} {...params} />,
  });
