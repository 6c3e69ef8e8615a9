import { clamp, range } from 'es-toolkit';
import { useId, useLayoutEffect, useRef } from 'preact/hooks';
import { formatSettings } from '@/localization/formatSettings';
import { t } from '@/localization/t';
import { timeFormats } from '@/shared/constants/formats';
import { dayjs } from '@/shared/dates/dayjs';
import { fromWallClock, HOUR, MINUTE, toWallClock } from '@/shared/dates/zonedTime';
import { first } from './calendarPages';

const block = 'voxnik-ui-clock';

interface ColumnProps {
  label: string;
  /** One for each choice: the time that results from picking it, as wall-clock time. */
  times: number[];
  pattern: string;
  chosen: number | null;
  isTooEarly(time: number): boolean;
  onPick(time: number): void;
}

function Column({ label, times, pattern, chosen, isTooEarly, onPick }: ColumnProps) {
  const id = useId();
  const list = useRef<HTMLDivElement>(null);
  const index = chosen === null ? -1 : times.indexOf(chosen);

  const wasShown = useRef(false);
  useLayoutEffect(() => {
    const column = list.current!;
    const option = column.children[index] as HTMLElement | undefined;
    const top = option && option.offsetTop - (column.clientHeight - option.offsetHeight) / 2;
    column.scrollTo({ top, behavior: wasShown.current ? 'auto' : 'instant' });
    wasShown.current = true;
  }, [index]);

  function onKeyDown(event: KeyboardEvent) {
    const steps = { ArrowUp: -1, ArrowDown: 1, PageUp: -5, PageDown: 5, Home: -Infinity, End: Infinity }[event.key];
    if (!steps) return;
    event.preventDefault();
    event.stopPropagation();
    onPick(times[clamp(index + steps, 0, times.length - 1)]!);
  }

  return (
    <div
      ref={list}
      class={`${block}__column`}
      role="listbox"
      tabIndex={0}
      aria-label={label}
      aria-activedescendant={index === -1 ? undefined : `${id}-${index}`}
      onKeyDown={onKeyDown}
    >
      {times.map((time, place) => (
        <div
          key={place}
          id={`${id}-${place}`}
          role="option"
          aria-selected={place === index}
          aria-disabled={isTooEarly(time)}
          onClick={() => isTooEarly(time) || onPick(time)}
        >
          {dayjs.utc(time).format(pattern)}
        </div>
      ))}
    </div>
  );
}

/** Hours, minutes and, on a clock of twelve hours, the half of the day. A pick keeps the value's day. */
export function Clock({
  value,
  minDate,
  onPick,
}: {
  value: number | null;
  minDate: number;
  onPick(time: number): void;
}) {
  const shown = first(toWallClock(value ?? Date.now()), 'minute');
  const earliest = Number.isFinite(minDate) ? first(toWallClock(minDate), 'minute') : -Infinity;
  const hasHalves = formatSettings().timeFormat === timeFormats.CLOCK_12;
  const intoStep = (time: number, step: number) => (time - first(shown, 'day')) % step;

  const column = (label: string, count: number, step: number, pattern: string) => (
    <Column
      {...{ label, pattern }}
      times={range(count).map(place => shown - intoStep(shown, count * step) + intoStep(shown, step) + place * step)}
      chosen={value === null ? null : shown}
      // An hour can be chosen as long as its last minute can.
      isTooEarly={time => time - intoStep(time, step) + step <= earliest}
      onPick={time => onPick(fromWallClock(Math.max(time, earliest)))}
    />
  );

  return (
    <div class={block}>
      {column(t('DATE_PICKER.HOUR'), hasHalves ? 12 : 24, HOUR, hasHalves ? 'h' : 'HH')}
      {column(t('DATE_PICKER.MINUTE'), 60, MINUTE, 'mm')}
      {hasHalves && column(t('DATE_PICKER.HALF_OF_DAY'), 2, 12 * HOUR, 'A')}
    </div>
  );
}
