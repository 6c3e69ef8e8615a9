import { clamp, debounce } from 'es-toolkit';
import { saveIfAllowed } from '@/collection/viewModel/saveIfAllowed';
import type { ViewModel } from '@/collection/viewModel/ViewModel';
import type { GanttViewSettings } from '@/collection/viewModel/viewSettings';
import { formatSettings } from '@/localization/formatSettings';
import { startOfTheWeekValues } from '@/shared/constants/formats';
import { dayNumberAt } from '@/shared/dates/daySpan';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { MAX_ZOOM, MIN_ZOOM, Timeline, timelineUnits, type TimelineUnit } from './Timeline';

/** In ms after the last change of the scale. */
const SAVE_DELAY = 500;

/** The visible part of the timeline, in px. What the fixed columns cover is not included. */
export interface TimelineWindow {
  left: number;
  width: number;
}

export const today = (): number => dayNumberAt(Date.now());

/**
 * The scale of the chart and the part of time that is laid out. It can be scrolled without end: before the edge comes
 * into view, another part is laid out.
 */
export function createTimeline(scope: Scope, view: ViewModel<GanttViewSettings>) {
  const { zoomFactor, unit } = view.settings;
  const inBounds = (zoom: number) => clamp(zoom || 0.5, MIN_ZOOM, MAX_ZOOM);
  const zoom$ = ObservableValue.normalized(inBounds(Number(zoomFactor)), inBounds);
  const unit$ = new ObservableValue<TimelineUnit>(unit && unit in timelineUnits ? unit : 'week');
  const window$ = new ObservableValue<TimelineWindow>({ left: 0, width: 0 });
  const weekStart$ = scope.ComputedObservableValue([AuthenticationService().currentUser$], (): 0 | 1 =>
    formatSettings().startOfTheWeek === startOfTheWeekValues.SUNDAY ? 0 : 1,
  );
  const scaleNow = () => ({ unit: unit$.getValue(), zoom: zoom$.getValue(), weekStart: weekStart$.getValue() });
  const timeline$ = new ObservableValue(new Timeline(scaleNow(), today()));
  /** The day in the middle of the chart, with the time of day as a fraction. */
  let middle = today() + 0.5;
  const scrollLeft = () => timeline$.getValue().xOf(middle) - window$.getValue().width / 2;

  function layOutAround(day: number) {
    middle = day;
    timeline$.setValue(new Timeline(scaleNow(), day));
    window$.setValue({ left: scrollLeft(), width: window$.getValue().width });
  }

  function middleDay() {
    const { left, width } = window$.getValue();
    return timeline$.getValue().dayAt(left + width / 2);
  }

  // Saved only when the slider has come to rest, since each change of the settings computes rows and columns anew.
  const saveSoon = debounce(() => {
    view.extendSettings({ zoomFactor: zoom$.getValue(), unit: unit$.getValue() });
    saveIfAllowed(view).catch(reportDialogFailure);
  }, SAVE_DELAY);
  scope.add(saveSoon.flush);
  scope.add(
    ObservableValue.onChange([zoom$, unit$], () => {
      layOutAround(middleDay());
      saveSoon();
    }),
  );

  scope.add(weekStart$.onChange(() => layOutAround(middleDay())));

  return {
    timeline$: timeline$.readOnly(),
    zoom$,
    unit$,
    /** Set by the component while it scrolls. */
    window$,
    /** To be called when the component was drawn or resized. The day in the middle stays there. */
    setWidth(width: number) {
      if (window$.getValue().width) middle = middleDay();
      window$.setValue({ left: timeline$.getValue().xOf(middle) - width / 2, width });
    },

    /** The scroll position to set after a new timeline was drawn, which keeps the same day in the middle. */
    scrollLeft,

    /** Brings a day to the middle. */
    showDay: (day: number) => layOutAround(day + 0.5),

    /**
     * To be called after scrolling. If less than a column is left at one side, another part of time is laid out. What
     * is visible does not move.
     */
    extendAtEdge() {
      const { left, width } = window$.getValue();
      const { columnWidth, width: end } = timeline$.getValue();
      if (left < columnWidth || left + width > end - columnWidth) layOutAround(middleDay());
    },
  };
}
