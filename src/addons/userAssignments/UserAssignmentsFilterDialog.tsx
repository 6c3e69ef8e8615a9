import type { ViewModel } from '@/collection/viewModel/ViewModel';
import type { PersonalViewSettings } from '@/collection/viewModel/viewSettings';
import { t } from '@/localization/t';
import type { PublicUser } from '@/shared/records/user';
import type { TextKey } from '@/shared/texts/TextKey';
import { AuthenticationService } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { voxnikAssignedToUserId$ } from '../personalViewChoices';

export interface PeopleToChoose {
  /** The suggested people. */
  users: readonly PublicUser[];
  /** It remembers who was looked at last. */
  view?: ViewModel<PersonalViewSettings>;
}

function People({ users, view }: PeopleToChoose) {
  const me = AuthenticationService().currentUser$.getValue();
  if (!me) return null;
  const chosenId = voxnikAssignedToUserId$.getValue() ?? me.id;
  const recent = (view?.settings.recentUserIds ?? []).flatMap(id => users.find(user => user.id === id) ?? []);
  const others = users.filter(user => user.id !== me.id && !recent.includes(user));

  const heading = (icon: string, text: TextKey) => (
    <>
      <Icon name={icon} /> {t(text)}
    </>
  );
  const row = (user: PublicUser, title = user.fullname) => (
    <VoxnikUiListRow
      key={user.id}
      left={<VoxnikUserProfile user={user} imageWidth={24} hideTitle />}
      title={title}
      checked={user.id === chosenId}
      onClick={() => voxnikAssignedToUserId$.setValue(user.id)}
    />
  );

  return (
    <DialogContent>
      <VoxnikUiList arrowNavigation>
        {recent.length > 0 && (
          <VoxnikUiListSection header={heading('vx vx-enumeration', 'USER_ASSIGNMENTS_VIEW.FILTER.RECENTLY_SELECTED')}>
            {recent.map(user => row(user))}
          </VoxnikUiListSection>
        )}
        <VoxnikUiListSection header={recent.length > 0 && heading('vx vx-members', 'USER_ASSIGNMENTS_VIEW.FILTER.ALL')}>
          {row(me, t('USER_ASSIGNMENTS_VIEW.FILTER.ME'))}
          {others.map(user => row(user))}
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** Chooses whose tasks the assignments view shows, and stays open. */
export const UserAssignmentsFilterDialog = (people: PeopleToChoose) =>
  createDialog({ title: t('USER_ADD_ONS.USER_ASSIGNMENTS.NAME'), body: () => <People {...people} /> });
