import { VoxnikUserCalendarViewHeader } from '@/addons/userCalendar/VoxnikUserCalendarViewHeader';
import { LateCardSettings } from '@/collection/viewSettings/LateCardSettings';
import { useViewSettings } from '@/collection/viewSettings/useViewSettings';
import { t } from '@/localization/t';
import { Portal } from '@/shell/components/Portal';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { useController } from '@/shell/useController';
import type { PersonalViewProps } from '@/start/screens';
import { Button } from '@/ui/buttons/Button';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { AddDayEntryButton } from '../AddDayEntryButton';
import { CalendarModeButtons } from '../CalendarModeButtons';
import { VoxnikCalendar } from '../VoxnikCalendar';
import { createUserCalendar, type UserCalendar, type UserCalendarView as View } from './createUserCalendar';
import { getFilterByUserDialogToggleText, UserCalendarFilterByUserDialog } from './UserCalendarFilterByUserDialog';
import { AddCalendarToggle, UserCalendarSourcesPanel } from './UserCalendarSourcesPanel';

const MOST_FIELDS_ON_A_CARD = 20;

function SourcesButton({ sources }: Pick<UserCalendar, 'sources'>) {
  const text = sources.countText();
  return (
    <DialogToggle
      mode="dropdown"
      title={text}
      dockableAs="userCalendarSources"
      preferredDockMode="innerLeft"
      body={({ dialog }) => <UserCalendarSourcesPanel dialog={dialog} sources={sources} />}
    >
      {toggle => (
        <Button {...toggle} class="voxnik-textbutton" icon="vx vx-calendar" title={text}>
          <span class="voxnik-button__label">{text}</span>
        </Button>
      )}
    </DialogToggle>
  );
}

function PersonButton(people: Pick<UserCalendar, 'users$' | 'view'>) {
  const text = getFilterByUserDialogToggleText(people);
  return (
    <DialogToggle mode="dropdown" open={() => UserCalendarFilterByUserDialog(people)}>
      {toggle => (
        <Button
          {...toggle}
          class="voxnik-textbutton"
          icon="vx vx-filter"
          title={text}
          selected={people.view.settings.filterByUserId !== undefined}
        >
          <span class="voxnik-button__label">{text}</span>
        </Button>
      )}
    </DialogToggle>
  );
}

/** On phones the panel with the lists is closed at first, so the empty calendar itself offers to add one. */
function AddFirstCalendar({ sources }: Pick<UserCalendar, 'sources'>) {
  if (!voxnikIsOnMobilePhone || sources.sources$.getValue()?.length !== 0) return null;
  return (
    <AddCalendarToggle sources={sources}>
      {toggle => (
        <Button {...toggle} class="voxnik-calendar-view-hint" kind="primary" icon="vx vx-add">
          {t('USER_CALENDAR_VIEW.SOURCES_PANEL.ADD_CALENDAR')}
        </Button>
      )}
    </AddCalendarToggle>
  );
}

/** The personal calendar across lists. */
export function UserCalendarView({ initialView }: PersonalViewProps) {
  const view = initialView as View;
  const { calendar, sources, users$, setViewMode } = useController(createUserCalendar, view);
  useViewSettings(<LateCardSettings view={view} numberOfValidBadgeElements={MOST_FIELDS_ON_A_CARD} defaultSize={1} />);
  return (
    <>
      <Portal name="voxnik-navigation-bar:user-view-header">
        <VoxnikUserCalendarViewHeader />
      </Portal>
      <Portal name="voxnik-navigation-bar:view-specific">
        <SourcesButton sources={sources} />
        <PersonButton users$={users$} view={view} />
        <CalendarModeButtons mode={calendar.mode$.getValue()} onChange={setViewMode} />
      </Portal>
      <AddDayEntryButton calendar={calendar} />
      <VoxnikCalendar calendar={calendar}>
        <AddFirstCalendar sources={sources} />
      </VoxnikCalendar>
    </>
  );
}
