import { changeLinks } from '@/controls/references/changeLinks';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { Gantt } from './createGantt';
import { pressInChart } from './runChartDrag';

/** A dependency that is being drawn out of a bar. */
export interface NewLink {
  /** The entry from which the arrow is drawn. It will depend on the target. */
  source: Entry;
  target: Entry | undefined;
  /** The day under the pointer, with the time as a fraction. */
  day: number;
}

/** Draws a dependency from an entry to the one that must come first. An undated target gets the day under the pointer. */
export function createLinkDrag(scope: Scope, gantt: Gantt) {
  const link$ = new ObservableValue<NewLink | null>(null);

  async function add({ source, target, day }: NewLink) {
    if (!target) return;
    if (!gantt.spanOf(target)) await gantt.setDay(target, Math.floor(day));
    await changeLinks(source, gantt.dependenciesElement$.getValue()).append(target);
  }

  return {
    link$: link$.readOnly(),

    press(event: PointerEvent, source: Entry) {
      if (link$.getValue()) return;
      pressInChart(scope, gantt, event, {
        isHandle: true,
        start: () => ({
          classes: ['voxnik-gantt-view--dependency-drag-and-drop-in-progress'],
          onMove(at) {
            const under = gantt.rows$.getValue()[at.row];
            // Over the fixed columns, the pointer's day is hidden behind them. The first visible day counts instead.
            const firstDay = gantt.timeline$.getValue().dayAt(gantt.window$.getValue().left);
            const target = under?.uuid === source.uuid ? undefined : under;
            link$.setValue({ source, target, day: Math.max(at.day, firstDay) });
            return !!gantt.outline.tree$.getValue().get(source.uuid);
          },
          onDrop() {
            const link = link$.getValue()!;
            void add(link)
              .catch(reportDialogFailure)
              .then(() => link$.setValue(null));
          },
          onCancel: () => link$.setValue(null),
        }),
      });
    },
  };
}
