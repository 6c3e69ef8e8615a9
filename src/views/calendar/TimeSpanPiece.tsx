/*
 * Draws the part of an entry that stands on one day. The first piece of a span is a badge with the
 * entry's content, and later pieces are a link with just the title, so that an entry over several
 * days can be opened from each of them. Layout data such as lane and length comes from the `Piece`
 * and goes to the style sheet as classes and custom properties. Opening an occurrence that is not
 * stored first confirms it, and then opens the entry that results.
 */
import { untracked } from '@preact/signals';
import { openEntry } from '@/entries/openEntry';
import { tintingLabelOf } from '@/entries/card/tintingLabelOf';
import { VoxnikBadge } from '@/entries/card/VoxnikBadge';
import { getDurationDisplayString } from '@/localization/durationWords';
import { getDisplayStringContainer } from '@/localization/getDisplayStringContainer';
import { getEntryHref } from '@/platform/url/routeTargets';
import { isTaskDone } from '@/shared/entries/isTaskDone';
import { isVirtualOccurrence } from '@/shared/entries/isVirtualOccurrence';
import { valueOf } from '@/shared/records/entry';
import { didCursorMoveDuringLastClick } from '@/shell/input/inputState';
import { didUserIntentToOpenContentInANewTab } from '@/shell/input/pointerEvents';
import { loader } from '@/shell/loader';
import { CollectionServiceSelectedEntries } from '@/shell/services';
import { taskDataOf } from '@/shell/taskDataOf';
import { classNames } from '@/ui/classNames';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { CalendarSource } from './CalendarSource';
import type { Calendar } from './createCalendar';
import type { Piece } from './layOutWeek';

/**
 * Needed only when an occurrence that is not stored is opened, so it is imported on demand.
 */
const loadOccurrences = loader(() => import('@/entries/recurrence/confirmOccurrence'));

interface Props {
  calendar: Calendar;
  piece: Piece;
}

/** A span on its second day or later. */
function TimeSpanTail({ piece, source: { list } }: Props & { source: CalendarSource }) {
  const { entry } = piece.span;
  const title = getDisplayStringContainer(entry.displayString, entry.id, { list }).displayString;
  // Used only if the entry has a short id. Without one the anchor gets no `href`, and therefore
  // needs the explicit link role.
  const address = { listShortId: list.shortId, entryShortId: entry.shortId, entryName: entry.displayString };

  function open(event: MouseEvent) {
    // The browser opens the new tab itself by following the `href`. An entry without a short id
    // has none, so it is opened here in any case.
    if (entry.shortId && didUserIntentToOpenContentInANewTab(event)) return;
    event.preventDefault();
    // A click that ends a drag must not open the entry. A click made with the keyboard has a
    // `detail` of 0 and skips this test, since the cursor says nothing about it.
    if (event.detail > 0 && didCursorMoveDuringLastClick()) return;
    if (!isVirtualOccurrence(entry)) return openEntry({ list, listEntry: entry });
    // The entry from `confirmOccurrence` is opened, not the one that was clicked. If loading or
    // confirming fails, nothing is opened and the failure is reported.
    loadOccurrences()
      .then(({ confirmOccurrence }) => confirmOccurrence(entry))
      .then(listEntry => openEntry({ list, listEntry }), reportDialogFailure);
  }

  return (
    <a
      class="voxnik-calendar-time-span-tail voxnik-one-line-ellipsis"
      href={entry.shortId ? untracked(() => getEntryHref({ ...address, relativeToCurrentState: true })) : undefined}
      role={entry.shortId ? undefined : 'link'}
      // Tab reaches a span once in each week: at its first day there.
      tabIndex={piece.isCovered ? -1 : 0}
      draggable={false}
      onClick={open}
    >
      {title}
    </a>
  );
}

/** What one day shows of an entry. The first piece in a week is as long as all of them, and has room for the title. */
export function TimeSpanPiece({ calendar, piece }: Props) {
  const { entry, dateElement, key } = piece.span;
  const source = calendar.sourceOf(entry);
  // An entry whose list is not found on the calendar is not drawn.
  if (!source) return null;
  // A colour set for the list wins; otherwise the entry's own tinting label decides, if there is
  // one.
  const { list, listElements, color = tintingLabelOf({ list, listEntry: entry }, listElements)?.colorHex } = source;
  const { imagePosition, maxListElements } = calendar.card$.getValue();
  // `last` is included in the span, so equal days mean a length of one day.
  const isSingleDay = piece.span.first === piece.span.last;
  const duration = !isSingleDay && valueOf(entry, dateElement, 'duration');
  // One line shows only the date field. Longer spans use it at any setting, and single days only
  // when `maxListElements` is 2; with 4, a single day shows up to 4 fields and no filter applies.
  const oneLine = !isSingleDay || maxListElements === 2;
  const selectionKey = { listId: list.id, listEntryUuid: entry.uuid, isDeprecated: false };
  // Grid rows count from 1, so lane 0 goes to row 2 and lane 3 to row 5, which leaves the first
  // row free.
  return (
    <div
      class={classNames(
        'voxnik-calendar-time-span',
        piece.isFirst && 'voxnik-calendar-time-span--first',
        piece.isEnding && 'voxnik-calendar-time-span--last',
        piece.isCovered && 'voxnik-calendar-time-span--covered',
        !isSingleDay && 'voxnik-calendar-time-span--long',
        isTaskDone(entry, taskDataOf(source)) && 'voxnik-calendar-time-span--done',
        isVirtualOccurrence(entry) && 'voxnik-calendar-time-span--virtual',
        CollectionServiceSelectedEntries().isListEntrySelected(selectionKey) && 'voxnik-calendar-time-span--selected',
      )}
      style={{ gridRow: piece.lane + 2, '--days': piece.days, ...(color && { '--hue': color }) }}
      {...{ 'time-span': key }}
    >
      {piece.isFirst ? (
        <VoxnikBadge
          {...{ list, listEntry: entry, listElements, oneLine }}
          imagePosition={isSingleDay ? imagePosition : 'none'}
          // The only wanted field is the date. It may be the list's last one, which a limit would cut off.
          maxListElements={oneLine ? 'MAX' : maxListElements}
          splitElementsFilter={oneLine ? ({ listElement }) => listElement.id === dateElement.id : undefined}
          showOnlyTime
          prepend={duration && getDurationDisplayString(duration)}
        />
      ) : (
        <TimeSpanTail {...{ calendar, piece, source }} />
      )}
    </div>
  );
}
