import type { CalendarViewSettings } from '@/collection/viewModel/viewSettings';
import type { ViewModule } from '@/collection/viewTypes/ViewModule';
import { createCalendarView, type CalendarView } from './createCalendarView';
import { CalendarViewSettingsRows, VoxnikCalendarView } from './VoxnikCalendarView';

export const calendarView: ViewModule<CalendarViewSettings, CalendarView> = {
  create: createCalendarView,
  View: VoxnikCalendarView,
  Settings: CalendarViewSettingsRows,
};
