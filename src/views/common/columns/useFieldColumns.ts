import { useLayoutEffect } from 'preact/hooks';
import { saveIfAllowed } from '@/collection/viewModel/saveIfAllowed';
import type { ViewModel } from '@/collection/viewModel/ViewModel';
import type { Element } from '@/shared/records/element';
import { useLatest } from '@/shell/components/useLatest';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { Scope } from '@/shell/Scope';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { toArray } from '@/ui/drag/rearrange';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { useDragGroup } from '@/ui/drag/useDragGroup';
import { listenForResize } from './listenForResize';

interface Options {
  /** The fields whose columns are shown, in their order. */
  fields: readonly Element[];
  /** The grid's element. Called in a layout effect, when the element exists. */
  pane(): HTMLElement;
  mayMove?(): boolean;
  /** The columns stay in view while the rest of the grid scrolls. */
  areFixed?: boolean;
  /** The order to save after the given one was dropped. For a grid that does not show all of its columns. */
  orderToSave?(shown: Element[]): Element[];
  /** In px. */
  widthOf(field: Element): number;
  leastWidthOf(field: Element): number;
}

/**
 * Lets the person drag columns by their names and resize them at their borders, and saves both in the view. While a
 * column is dragged, its cells move with it.
 */
export function useFieldColumns(view: ViewModel, options: Options) {
  const latest = useLatest(options);
  const save = () => saveIfAllowed(view).catch(reportDialogFailure);
  const group = useDragGroup<Element>({
    name: 'voxnik-table-columns',
    keyOf: field => field.uuid,
    direction: 'horizontal',
    axis: 'x',
    hasHandles: true,
    isFixed: options.areFixed,
    moves: () => !voxnikIsOnMobile && (options.mayMove?.() ?? true),
    onDrop(move) {
      const order = move.getOrder();
      view.setElementOrder(options.orderToSave?.(order) ?? order);
      return save();
    },
  });
  const zone = useDragContainer(group, { id: undefined, items: options.fields });

  function setWidth(field: Element, width: number) {
    const least = latest.current.leastWidthOf(field);
    view.setWidthOfElement(field, `${Math.max(Math.round(width), least)}px`);
  }

  useLayoutEffect(() => {
    const scope = new Scope();
    const findField = (uuid: string) => latest.current.fields.find(field => field.uuid === uuid);
    listenForResize(scope, latest.current.pane(), {
      widthOf(uuid) {
        const field = findField(uuid);
        return field && latest.current.widthOf(field);
      },
      setWidth(uuid, width) {
        const field = findField(uuid);
        if (field) setWidth(field, width);
      },
      onEnd: () => void save(),
    });
    return () => scope.destroy();
  }, []);

  return {
    /**
     * The columns in the order in which to draw them, also during a drag. The array stays the same until something
     * changes.
     */
    shown: zone.shown,
    toArray: () => toArray(zone.shown),
    /** For the grid. */
    headerRef: zone.ref,
    /** For a `ColumnHeader`. */
    headerProps: (field: Element) => ({
      item: zone.item(field),
      handle: group.handle,
      width: {
        now: options.widthOf(field),
        least: options.leastWidthOf(field),
        onChange: (width: number) => setWidth(field, width),
        onEnd: () => void save(),
      },
    }),
  };
}
