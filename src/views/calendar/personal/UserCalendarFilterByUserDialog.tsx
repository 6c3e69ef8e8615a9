import { t } from '@/localization/t';
import type { PublicUser } from '@/shared/records/user';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import { AuthenticationService } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import type { UserCalendarView } from './createUserCalendar';

interface People {
  users$: ReadOnlyObservableValue<PublicUser[] | null>;
  view: UserCalendarView;
}

/** The text of the button, which tells whose entries the calendar shows. */
export function getFilterByUserDialogToggleText({ users$, view }: People): string {
  const { filterByUserId: id } = view.settings;
  if (id === undefined) return t('USER_ASSIGNMENTS_VIEW.FILTER.ALL');
  if (id === AuthenticationService().currentUser$.getValue()?.id) return t('USER_ASSIGNMENTS_VIEW.FILTER.ME');
  return users$.getValue()?.find(user => user.id === id)?.fullname ?? t('UNKOWN_USER');
}

function Choices({ users$, view }: People) {
  const me = AuthenticationService().currentUser$.getValue();
  if (!me) return null;
  const { filterByUserId: chosenId } = view.settings;

  function choose(id: number | null) {
    view.extendSettings({ filterByUserId: id });
    view.save().catch(reportDialogFailure);
  }
  const row = (user: PublicUser, title = user.fullname) => (
    <VoxnikUiListRow
      key={user.id}
      left={<VoxnikUserProfile user={user} imageWidth={24} hideTitle />}
      title={title}
      subTitle={user.username}
      checked={user.id === chosenId}
      onClick={() => choose(user.id)}
    />
  );

  return (
    <DialogContent>
      <VoxnikUiList arrowNavigation>
        <VoxnikUiListSection>
          <VoxnikUiListRow
            icon="vx vx-3members"
            title={t('USER_ASSIGNMENTS_VIEW.FILTER.ALL')}
            checked={chosenId === undefined}
            onClick={() => choose(null)}
          />
          {row(me, t('USER_ASSIGNMENTS_VIEW.FILTER.ME'))}
          {users$
            .getValue()
            ?.filter(user => user.id !== me.id)
            .map(user => row(user))}
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** Limits the personal calendar to one person. It stays open after a choice. */
export const UserCalendarFilterByUserDialog = (people: People) =>
  createDialog({ title: t('ELEMENTCATEGORIES.PERSONS'), body: () => <Choices {...people} /> });
