import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { formatSettings } from '@/localization/formatSettings';
import { t } from '@/localization/t';
import { startOfTheWeekValues } from '@/shared/constants/formats';
import { dayjs } from '@/shared/dates/dayjs';
import { fromWallClock, toWallClock } from '@/shared/dates/zonedTime';
import { today$ } from '@/shell/timing/clock';
import { Button } from '../buttons/Button';
import { classNames } from '../classNames';
import { calendarPages, cursorAfter, first, later, rowsAround, type ViewMode } from './calendarPages';

interface Props {
  /** What is picked. A calendar of days also shows months, as a quick way through the years. */
  picks: ViewMode;
  value: number | null;
  minDate: number;
  /** Gets the instant at which the day or month begins. */
  onPick(start: number): void;
}

const block = 'voxnik-ui-calendar';
const format = (wall: number, pattern: string) => dayjs.utc(wall).format(pattern);

/** One stop for Tab, inside which arrows, Home, End and the page keys move a cursor. */
export function Calendar({ picks, value, minDate, onPick }: Props) {
  const weekStart = formatSettings().startOfTheWeek === startOfTheWeekValues.SUNDAY ? 0 : 1;
  const today = Date.parse(today$.getValue());
  const chosen = value === null ? null : first(toWallClock(value), 'day');
  const earliest = Number.isFinite(minDate) ? first(toWallClock(minDate), 'day') : -Infinity;

  const [viewMode, setViewMode] = useState(picks);
  const [wanted, setCursor] = useState(chosen ?? today);
  useLayoutEffect(() => void (chosen !== null && setCursor(chosen)), [chosen]);
  const cursor = Math.max(wanted, earliest);
  const { cell, page, title, text, label } = calendarPages[viewMode];
  const rows = rowsAround(cursor, viewMode, weekStart);

  const cursorButton = useRef<HTMLButtonElement>(null);
  const keepsFocus = useRef(false);
  useLayoutEffect(() => {
    if (keepsFocus.current) cursorButton.current?.focus({ preventScroll: true });
    keepsFocus.current = false;
  });

  function moveTo(wall: number) {
    keepsFocus.current = wall !== wanted || viewMode !== picks;
    setCursor(wall);
  }

  function onKeyDown(event: KeyboardEvent) {
    const next =
      event.ctrlKey || event.metaKey || event.altKey ? undefined : cursorAfter(event, cursor, viewMode, weekStart);
    if (next === undefined) return;
    event.preventDefault();
    event.stopPropagation();
    moveTo(Math.max(next, earliest));
  }

  function pick(wall: number) {
    moveTo(wall);
    if (viewMode === picks) onPick(fromWallClock(wall));
    else setViewMode(picks);
  }

  function drawCell(wall: number, column: number) {
    const holds = (day: number | null) => day !== null && first(day, cell) === wall;
    const isAtCursor = holds(cursor);
    return (
      <td key={column} role="gridcell" aria-selected={holds(chosen)}>
        <button
          ref={isAtCursor ? cursorButton : undefined}
          type="button"
          class={classNames(`${block}__cell`, first(wall, page) !== first(cursor, page) && `${block}__cell--outside`)}
          tabIndex={isAtCursor ? 0 : -1}
          disabled={later(wall, 1, cell) <= earliest}
          aria-label={format(wall, label)}
          aria-current={holds(today) ? 'date' : undefined}
          onClick={() => pick(wall)}
        >
          {format(wall, text)}
        </button>
      </td>
    );
  }

  const heading = format(cursor, title);
  const unit = page === 'month' ? 'MONTH' : 'YEAR';
  return (
    <div class={`${block} ${block}--${viewMode}`}>
      <div class={`${block}__header`}>
        <span class={`${block}__title`} aria-live="polite">
          {picks === 'days' ? (
            <Button
              aria-expanded={viewMode === 'months'}
              onClick={() => setViewMode(viewMode === 'days' ? 'months' : 'days')}
            >
              {heading}
            </Button>
          ) : (
            heading
          )}
        </span>
        <Button
          icon="vx vx-scroll-left"
          label={t(`DATE_PICKER.PREVIOUS_${unit}`)}
          aria-disabled={first(cursor, page) <= earliest}
          onClick={() => setCursor(later(cursor, -1, page))}
        />
        <Button
          icon="vx vx-scroll-right"
          label={t(`DATE_PICKER.NEXT_${unit}`)}
          onClick={() => setCursor(later(cursor, 1, page))}
        />
      </div>
      <table role="grid" aria-label={heading} onKeyDown={onKeyDown}>
        {viewMode === 'days' && (
          <thead>
            <tr>
              {rows[0]!.map((day, column) => (
                <th key={column} abbr={format(day, 'dddd')}>
                  {format(day, 'dd')}
                </th>
              ))}
            </tr>
          </thead>
        )}
        <tbody>
          {rows.map((row, index) => (
            <tr key={index}>{row.map(drawCell)}</tr>
          ))}
        </tbody>
      </table>
    </div>
  );
}
