import { VoxnikUserAssignmentsViewFilter } from '@/addons/userAssignments/VoxnikUserAssignmentsViewFilter';
import { VoxnikUserAssignmentsViewHeader } from '@/addons/userAssignments/VoxnikUserAssignmentsViewHeader';
import { VoxnikUserTagsViewFilter } from '@/addons/userTags/VoxnikUserTagsViewFilter';
import { VoxnikUserTagsViewHeader } from '@/addons/userTags/VoxnikUserTagsViewHeader';
import { OnboardingNote } from '@/collection/OnboardingNote';
import { LateCardSettings } from '@/collection/viewSettings/LateCardSettings';
import { useViewSettings } from '@/collection/viewSettings/useViewSettings';
import { t } from '@/localization/t';
import { appConfig } from '@/shell/appConfig';
import { Portal } from '@/shell/components/Portal';
import { useBodyClass } from '@/shell/dom/useBodyClass';
import { AuthenticationService } from '@/shell/services';
import { useController } from '@/shell/useController';
import type { PersonalViewProps } from '@/start/screens';
import { Button } from '@/ui/buttons/Button';
import { createAssignmentsView, createTagsView } from './createChoiceViews';
import { createAgendaView, createTodayView, type DueView } from './createDueViews';
import { createAllView, createDoneView } from './createStageViews';
import type { StoredPersonalView } from './PersonalView';
import { PersonalViewPage } from './PersonalViewPage';

const noTasks = () =>
  t('MINDMAP_VIEW.UNCONNECTED_ENTRIES.NO_ENTRIES', { entryNamePlural: t('LIST_ENTRIES.DEFAULT_ENTRY_NAME_PLURAL') });

const useCardSettings = (view: StoredPersonalView) =>
  useViewSettings(<LateCardSettings view={view} numberOfValidBadgeElements={10} imagePositions={['none', 'right']} />);

function DueViewPage({ assigneeFilter, ...page }: DueView & { view: StoredPersonalView; emptyText: string }) {
  const isOn = assigneeFilter.isOn$.getValue();
  const name = t('USER_ADD_ONS.USER_ASSIGNMENTS.NAME');
  return (
    <PersonalViewPage {...page} isReady={assigneeFilter.isKnown$.getValue()}>
      <Portal name="voxnik-navigation-bar:view-specific">
        <Button icon="vx vx-filter" label={name} selected={isOn} onClick={assigneeFilter.toggle}>
          {isOn && name}
        </Button>
      </Portal>
    </PersonalViewPage>
  );
}

export function UserTodayView({ initialView: view }: PersonalViewProps) {
  const c = useController(createTodayView, view);
  return <DueViewPage {...c} view={view} emptyText={t('USER_TODAY_VIEW.NO_ENTRIES_YET')} />;
}

export function UserAgendaView({ initialView: view }: PersonalViewProps) {
  const c = useController(createAgendaView, view);
  return <DueViewPage {...c} view={view} emptyText={t('USER_AGENDA_VIEW.NO_ENTRIES_YET')} />;
}

export function UserAllView({ initialView: view }: PersonalViewProps) {
  return <PersonalViewPage {...useController(createAllView, view)} view={view} emptyText={noTasks()} />;
}

export function UserDoneView({ initialView: view }: PersonalViewProps) {
  return <PersonalViewPage {...useController(createDoneView)} view={view} emptyText={noTasks()} />;
}

export function UserTagsView({ initialView: view }: PersonalViewProps) {
  const c = useController(createTagsView, view);
  useBodyClass('voxnik-is-on-user-tags-view');
  useCardSettings(view);
  return (
    <PersonalViewPage
      {...c}
      view={view}
      emptyText={t('USER_TAGS_VIEW.NO_ENTRIES_YET')}
      emptyHint={t('CLICK_ABOVE_TO_START_ADDING_SOME')}
    >
      <Portal name="voxnik-navigation-bar:user-view-header">
        <VoxnikUserTagsViewHeader />
      </Portal>
      <Portal name="voxnik-navigation-bar:view-specific">
        <VoxnikUserTagsViewFilter />
      </Portal>
      <OnboardingNote dismissedBy="userTagsInfoDismissed" text={t('USER_TAGS_VIEW.ONBOARDING')} />
    </PersonalViewPage>
  );
}

export function UserAssignmentsView({ initialView: view }: PersonalViewProps) {
  const { column, adding, personId, suggestedUsers$ } = useController(createAssignmentsView, view);
  const users = suggestedUsers$.getValue();
  const isOwn = personId() === AuthenticationService().currentUser$.getValue()?.id;
  useCardSettings(view);
  return (
    <>
      {/* The key starts the page anew for another person, because the add line reads only once whose lists it
          offers. */}
      <PersonalViewPage
        key={personId()}
        {...{ view, column }}
        adding={{ ...adding, matchAccess: personId() }}
        emptyText={isOwn ? t('USER_ASSIGNMENTS_VIEW.NO_ENTRIES_YET') : noTasks()}
        emptyHint={t('CLICK_ABOVE_TO_START_ADDING_SOME')}
      >
        <OnboardingNote dismissedBy="userAssignmentsInfoDismissed" text={t('USER_ASSIGNMENTS_VIEW.ONBOARDING')} />
      </PersonalViewPage>
      <Portal name="voxnik-navigation-bar:user-view-header">
        {users && <VoxnikUserAssignmentsViewHeader users={users} />}
      </Portal>
      <Portal name="voxnik-navigation-bar:view-specific">
        {users && appConfig.get('supportsOtherUsersInUserAssignmentsView') && (
          <VoxnikUserAssignmentsViewFilter users={users} view={view} />
        )}
      </Portal>
    </>
  );
}
