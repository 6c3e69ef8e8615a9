import { isEqual } from 'es-toolkit';
import type { Entry } from '@/shared/records/entry';
import { listen } from '@/shell/dom/listen';
import type { Scope } from '@/shell/Scope';
import { CollectionServiceSelectedEntries } from '@/shell/services';

interface Column {
  /** -1 for an entry that is not there. */
  positionOf(uuid: string): number;
}

export interface GonePlaceInput {
  /** The uuid of the entry from which the arrow keys go on, whether it is still shown or not. */
  current(): string | null | undefined;
  /** False as soon as an entry has left, even while its row is held in place. */
  isShown(uuid: string): boolean;
  /** What decides which entries are shown. */
  filter(): unknown;
}

/**
 * Remembers among which entries the selected one stood when it left, so that the arrow keys go on from there. The
 * person gives the place up by Esc, a press of the pointer, another selection or another filter.
 */
export function createGonePlace<In extends Column>(scope: Scope, { current, isShown, filter }: GonePlaceInput) {
  let gone: { uuid: string; column?: In; above: readonly Entry[]; below: readonly Entry[] } | undefined;
  let lastFilter = filter();

  /** To be called after each change of a column, with the entries that stood there before. */
  function follow(column?: In, former: readonly Entry[] = []): void {
    const hasOtherFilter = !isEqual(lastFilter, (lastFilter = filter()));
    if (hasOtherFilter) gone = undefined;
    const uuid = current();
    if (!uuid || hasOtherFilter) return;
    const hasLeft = !isShown(uuid);
    if (hasLeft && uuid === gone?.uuid) return;
    const index = hasLeft ? former.findIndex(entry => entry.uuid === uuid) : -1;
    gone = index < 0 ? undefined : { uuid, column, above: former.slice(0, index), below: former.slice(index) };
  }
  scope.add(CollectionServiceSelectedEntries().onChange(() => follow()));

  /** The uuid stays, so that a row that is held in place does not bring the place back. */
  function forget() {
    if (gone) gone = { uuid: gone.uuid, above: [], below: [] };
  }
  if (typeof window !== 'undefined') {
    scope.add(listen(window, 'pointerdown', forget, { capture: true }));
    scope.add(listen(window, 'keydown', ({ key }) => key === 'Escape' && forget(), { capture: true }));
  }

  return {
    follow,

    /** The position from which a key goes on in the column. Undefined while nothing has left. */
    from(direction: number): { column: In; position: number } | undefined {
      if (!gone?.column || !isEqual(lastFilter, filter())) return undefined;
      const { column, above, below } = gone;
      const isLeft = ({ uuid }: Entry) => column.positionOf(uuid) >= 0;
      const [upper, lower] = [above.findLast(isLeft), below.find(isLeft)];
      const next = direction > 0 ? lower : upper;
      if (next) return { column, position: column.positionOf(next.uuid) - Math.sign(direction) };
      const other = upper ?? lower;
      return { column, position: other ? column.positionOf(other.uuid) : direction > 0 ? -1 : 0 };
    },
  };
}
