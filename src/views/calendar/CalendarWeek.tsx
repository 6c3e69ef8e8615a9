import type { ComponentChildren } from 'preact';
import { useMemo, useRef } from 'preact/hooks';
import { isEqualWith } from 'es-toolkit';
import { t } from '@/localization/t';
import { isVirtualOccurrence } from '@/shared/entries/isVirtualOccurrence';
import { today$ } from '@/shell/timing/clock';
import { classNames } from '@/ui/classNames';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { dayKeyOf, daysOfWeek, firstDayOf, type Day } from './calendarDays';
import { calendarModes } from './calendarModes';
import type { Calendar } from './createCalendar';
import { DayHeader, type DayCount } from './DayHeader';
import { layOutWeek, type Piece } from './layOutWeek';
import { TimeSpanPiece } from './TimeSpanPiece';

interface DayContent {
  day: Day;
  count: DayCount | undefined;
  pieces: Piece[];
}

const limitOf = (calendar: Calendar) => calendarModes[calendar.mode$.getValue()].limitPerDay;

function contentOf(calendar: Calendar, week: number): DayContent[] {
  const content = calendar.content$.getValue();
  const days = daysOfWeek(week, calendar.weekStart);
  const pieces = layOutWeek(content?.spans.values() ?? [], days[0]!, limitOf(calendar));
  return days.map((day, at) => ({ day, count: content?.counts.get(dayKeyOf(day)), pieces: pieces[at]! }));
}

/** A span is another object once its entry has changed, and need not be looked into. */
const isSame = (before: DayContent[] | undefined, after: DayContent[]) =>
  isEqualWith(before, after, (a, b, key) => (key === 'span' ? a === b : undefined));

function DayCell({ calendar, day, children }: { calendar: Calendar; day: Day; children: ComponentChildren }) {
  const key = dayKeyOf(day);
  const { mayAdd, AddEntryForDateDialog } = calendar.day;
  const isOutside =
    calendar.mode$.getValue() === 'month' &&
    firstDayOf('month', calendar.date$.getValue()) !== firstDayOf('month', day);
  return (
    <div
      class={classNames(
        'voxnik-calendar-view-day',
        isOutside && 'voxnik-calendar-view-day-different-month',
        key === today$.getValue() && 'voxnik-calendar-view-day-today',
      )}
      {...{ 'voxnik-calendar-view-date': key }}
      onDblClick={event => {
        if (event.target === event.currentTarget && mayAdd())
          AddEntryForDateDialog(day).open().catch(reportDialogFailure);
      }}
    >
      {children}
    </div>
  );
}

/** Counts may lag behind a change, so nothing is missed on a day that is shown whole. */
function countMissing(calendar: Calendar, { count, pieces }: DayContent): number {
  const filtered = count?.filtered ?? 0;
  if (filtered <= limitOf(calendar)) return 0;
  return filtered - pieces.filter(({ isFirst, span }) => isFirst && !isVirtualOccurrence(span.entry)).length;
}

function Week({ calendar, content }: { calendar: Calendar; content: DayContent[] }) {
  const lanes = Math.max(...content.flatMap(({ pieces }) => pieces.map(({ lane }) => lane + 1)), 0);
  return (
    <div class="voxnik-calendar-view-week" style={{ '--lanes': lanes + 1 }}>
      {content.map(each => {
        const missing = countMissing(calendar, each);
        return (
          <DayCell key={each.day} calendar={calendar} day={each.day}>
            <DayHeader calendar={calendar} day={each.day} count={each.count} />
            {each.pieces.map(piece => (
              <TimeSpanPiece key={piece.span.key} calendar={calendar} piece={piece} />
            ))}
            {missing > 0 && (
              <span
                class="voxnik-calendar-time-spans-show-more-button"
                style={{ gridRow: (each.pieces.at(-1)?.lane ?? 0) + 3 }}
              >
                {t('CALENDAR_VIEW.MORE', { count: missing })}
              </span>
            )}
          </DayCell>
        );
      })}
    </div>
  );
}

/** Seven days. It is drawn again only when something has changed in this very week. */
export function CalendarWeek({ calendar, week }: { calendar: Calendar; week: number }) {
  const last = useRef<DayContent[]>(undefined);
  const newest = contentOf(calendar, week);
  if (!isSame(last.current, newest)) last.current = newest;
  const content = last.current!;
  return useMemo(() => <Week calendar={calendar} content={content} />, [calendar, content]);
}
