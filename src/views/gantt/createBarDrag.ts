import { t } from '@/localization/t';
import { moveDate } from '@/shared/dates/moveDate';
import { valueOf, type Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikConfirmService } from '@/shell/services';
import { daysPulled, type GrabbedEnd } from './barGeometry';
import type { Gantt } from './createGantt';
import { chartPointAt, pressInChart } from './runChartDrag';

export interface BarPull {
  /** The newest version of the dragged entry. After the drop it stays the one that was dropped. */
  entry: Entry;
  end: GrabbedEnd;
  /** How far the pointer has moved, in days with a fraction. */
  travel: number;
  /** By how many days the date changes. */
  days: number;
  isDropped: boolean;
}

const BODY_CLASS = 'voxnik-gantt-view--drag-and-drop-in-progress';

/** Moves and stretches bars. Nothing is stored before the drop, so Escape just ends the drag. */
export function createBarDrag(scope: Scope, gantt: Gantt) {
  const pull$ = new ObservableValue<BarPull | null>(null);
  /** Kept apart from `pull$`, so that a drag draws only the row of its bar again. */
  const pulledUuid$ = new ObservableValue<string | null>(null);
  /** Keyboard moves are saved one after another. */
  let lastMove: Promise<void> = Promise.resolve();

  function setPull(pull: BarPull | null) {
    pulledUuid$.setValue(pull?.entry.uuid ?? null);
    pull$.setValue(pull);
  }

  const newestOf = ({ uuid }: Entry) => gantt.outline.tree$.getValue().get(uuid);

  async function save(entry: Entry, end: GrabbedEnd, days: number): Promise<void> {
    if (valueOf(entry, gantt.dependenciesElement$.getValue(), 'milestone'))
      await VoxnikConfirmService().confirm({
        title: t('MILESTONE'),
        text: t('CONFIRM_MOVING_MILESTONE'),
        okButtonText: t('BUTTONS.CONTINUE'),
      });
    const move = end === 'both' ? { days } : end === 'start-date' ? { startDays: days } : { endDays: days };
    const listEntry = newestOf(entry) ?? entry;
    const values = moveDate({ listEntry, listElement: gantt.dateElement$.getValue() }, move);
    if (values) await gantt.save(listEntry, values);
  }

  /** The bar stays where it was dropped until the change is saved, or declined in the confirmation. */
  async function drop(pull: BarPull) {
    const dropped = { ...pull, travel: pull.days, isDropped: true };
    setPull(dropped);
    // Declining the confirmation rejects. The bar then returns to its old place.
    await save(pull.entry, pull.end, pull.days).catch(() => {});
    if (pull$.getValue() === dropped) setPull(null);
  }

  return {
    pull$: pull$.readOnly(),

    /**
     * The drag of this entry's bar, if there is one. A row that calls this in its markup is drawn again only for its
     * own drag.
     */
    pullOf(entry: Entry): BarPull | null {
      const pull = pulledUuid$.getValue() === entry.uuid ? pull$.getValue() : null;
      return pull && (!pull.isDropped || pull.entry === entry) ? pull : null;
    },

    press(event: PointerEvent, entry: Entry, end: GrabbedEnd, isHandle: boolean) {
      if (pull$.getValue()) return;
      pressInChart(scope, gantt, event, {
        isHandle,
        start() {
          const grabbed = chartPointAt(gantt, { x: event.clientX, y: event.clientY }).day;
          return {
            classes: [BODY_CLASS, `${BODY_CLASS}--${end}`],
            onMove({ day }) {
              const newest = newestOf(entry);
              const span = newest && gantt.spanOf(newest);
              if (!span) return false;
              const travel = day - grabbed;
              const last = pull$.getValue();
              if (last?.travel !== travel || last.entry !== newest)
                setPull({ entry: newest, end, travel, days: daysPulled(end, travel, span), isDropped: false });
              return true;
            },
            onDrop: () => void drop(pull$.getValue()!),
            onCancel: () => setPull(null),
          };
        },
      });
    },

    /** By key: the whole bar, or its end. */
    moveByKey(entry: Entry, end: GrabbedEnd, days: number): Promise<void> {
      if (!gantt.mayUpdate()) return Promise.resolve();
      lastMove = lastMove.then(() => save(newestOf(entry) ?? entry, end, days)).catch(() => {});
      return lastMove;
    },
  };
}
