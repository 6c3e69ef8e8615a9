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
import { layOutWeek, type DayLayout, type Piece } from './layOutWeek';
import type { TimeSpan } from './TimeSpan';
import { TimeSpanPiece } from './TimeSpanPiece';

interface DayContent {
  day: Day;
  count: DayCount | undefined;
  pieces: Piece[];
  /** How many entries begin on the day without being shown. */
  missing: number;
}

/**
 * How many entries of a day are not shown. The server sends only `limit` entries of a day, but counts all of them,
 * except the occurrences that are not stored. Its count may be older than the latest changes, so it is ignored on days
 * whose entries were all sent.
 */
function countMissing({ pieces, omitted }: DayLayout, filtered: number, limit: number): number {
  const isStored = (span: TimeSpan) => !isVirtualOccurrence(span.entry);
  const held = pieces.filter(({ isFirst, span }) => isFirst && isStored(span)).length + omitted.filter(isStored).length;
  return omitted.length + (filtered > limit ? Math.max(0, filtered - held) : 0);
}

function contentOf(calendar: Calendar, week: number): DayContent[] {
  const content = calendar.content$.getValue();
  const days = daysOfWeek(week, calendar.weekStart);
  const limit = calendarModes[calendar.mode$.getValue()].limitPerDay;
  const layouts = layOutWeek(content?.spans.values() ?? [], days[0]!, limit);
  return days.map((day, at) => {
    const [layout, count] = [layouts[at]!, content?.counts.get(dayKeyOf(day))];
    return { day, count, pieces: layout.pieces, missing: countMissing(layout, count?.filtered ?? 0, limit) };
  });
}

/** Spans are compared by identity, which is quicker: a changed entry always gets a new one. */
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

function Week({ calendar, content }: { calendar: Calendar; content: DayContent[] }) {
  const lanes = Math.max(...content.flatMap(({ pieces }) => pieces.map(({ lane }) => lane + 1)), 0);
  return (
    <div class="voxnik-calendar-view-week" style={{ '--lanes': lanes + 1 }}>
      {content.map(each => (
        <DayCell key={each.day} calendar={calendar} day={each.day}>
          <DayHeader calendar={calendar} day={each.day} count={each.count} />
          {each.pieces.map(piece => (
            <TimeSpanPiece key={piece.span.key} calendar={calendar} piece={piece} />
          ))}
          {each.missing > 0 && (
            <span
              class="voxnik-calendar-time-spans-show-more-button"
              style={{ gridRow: (each.pieces.at(-1)?.lane ?? 0) + 3 }}
            >
              {t('CALENDAR_VIEW.MORE', { count: each.missing })}
            </span>
          )}
        </DayCell>
      ))}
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
