/*
 * Lets somebody pick a user of the organization, or create one, and puts that user into a group.
 * Both ways end in the same add step, which closes the dialog only after the request has
 * succeeded. The group is read from an observable, and its current members show up as disabled
 * rows.
 */
import { t } from '@/localization/t';
import type { OrganizationGroup } from '@/shared/records/access';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import { VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import type { OrganizationTab } from '../OrganizationTab';
import { changeRights } from './changeRights';
import { CreateUserFooter } from './CreateOrganizationUserDialog';
import { followUsers } from './followPeople';
import { SearchableUsers } from './SearchableUsers';

interface Params extends OrganizationTab {
  group$: ReadOnlyObservableValue<OrganizationGroup>;
}

function Choice({ dialog, organization$, group$ }: Params & { dialog: DialogHandle }) {
  const { id: organizationId } = organization$.getValue();
  // Read on rendering, so userIds is the membership as of the latest render of this component.
  const { id, userIds } = group$.getValue();
  const users = useController(followUsers, organizationId);
  // Closing without a choice rejects, which keeps it distinct from the submit that follows a
  // successful addition.
  dialog.setCloseHandler(({ reject }) => reject());

  function add(userId: number) {
    const { addUser } = VoxnikStore().organizationGroup({ id, organizationId });
    // The failure handler is the second argument of then, so it covers the request but not an
    // error from submitWith. After a failed request the dialog is not submitted and another user
    // can be chosen.
    changeRights(addUser({ userId })).then(() => dialog.submitWith(), reportDialogFailure);
  }

  return (
    <>
      <SearchableUsers users={users}>
        {user => {
          // The click handler tests this as well as the row, so clicking a present member sends no
          // request even if the row still passes the click on.
          const disabled = userIds.includes(user.id);
          return (
            <VoxnikUiListRow
              key={user.id}
              left={<VoxnikUserProfile user={user} imageWidth={28} hideTitle />}
              title={user.fullname}
              disabled={disabled}
              onClick={() => disabled || add(user.id)}
            />
          );
        }}
      </SearchableUsers>
      <CreateUserFooter organization$={organization$} onCreated={user => add(user.id)} />
    </>
  );
}

/** Adds one of the organization's users to a group, before it closes. */
export function AddOrganizationUserDialog(params: Params) {
  // The name goes into the title only when there is one; an empty name falls back to the general
  // title.
  const { name } = params.group$.getValue();
  return createDialog({
    title: name ? t('ADD_USER_TO_GROUP_NAME', { group: name }) : t('ADD_USER_TO_GROUP'),
    body: ({ dialog }) => <Choice dialog={dialog} {...params} />,
  });
}
