/* Days and months are wall clocks here (see `zonedTime`), so no clock change can shift a cell. */
import { addTime, DAY, startOf, type TimeUnit } from '@/shared/dates/zonedTime';

export const later = (wall: number, amount: number, unit: TimeUnit) => addTime(wall, amount, unit, 'UTC');
export const first = (wall: number, unit: TimeUnit, weekStart?: number) => startOf(wall, unit, 'UTC', weekStart);

/** A page of days always has six weeks, so that nothing below it moves when it is turned. */
export const calendarPages = {
  days: { cell: 'day', page: 'month', rows: 6, columns: 7, title: 'MMMM YYYY', text: 'D', label: 'dddd, LL' },
  months: { cell: 'month', page: 'year', rows: 4, columns: 3, title: 'YYYY', text: 'MMM', label: 'MMMM YYYY' },
} as const;

export type ViewMode = keyof typeof calendarPages;

/** The rows of the page on which the cursor stands. */
export function rowsAround(cursor: number, viewMode: ViewMode, weekStart: number): number[][] {
  const { rows, columns, page } = calendarPages[viewMode];
  const start = viewMode === 'days' ? first(first(cursor, page), 'week', weekStart) : first(cursor, page);
  const cellAt = (index: number) => (viewMode === 'days' ? start + index * DAY : later(start, index, 'month'));
  return Array.from({ length: rows }, (_, row) =>
    Array.from({ length: columns }, (_, column) => cellAt(row * columns + column)),
  );
}

type Key = Pick<KeyboardEvent, 'key' | 'shiftKey'>;

/** Where a key takes the cursor, if anywhere. */
export function cursorAfter({ key, shiftKey }: Key, cursor: number, viewMode: ViewMode, weekStart: number) {
  const { cell, page, columns } = calendarPages[viewMode];
  const cells = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -columns, ArrowDown: columns }[key];
  if (cells) return later(cursor, cells, cell);
  const pages = { PageUp: -1, PageDown: 1 }[key];
  if (pages) return later(cursor, pages, shiftKey ? 'year' : page);
  const row = rowsAround(cursor, viewMode, weekStart).find(row => row.includes(first(cursor, cell)))!;
  return { Home: row[0], End: row.at(-1) }[key];
}
