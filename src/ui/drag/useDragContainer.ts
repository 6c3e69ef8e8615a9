import { computed } from '@preact/signals';
import { useCallback, useMemo, useState } from 'preact/hooks';
import { useLatest } from '@/shell/components/useLatest';
import { classNames } from '../classNames';
import type { DragGroup } from './DragGroup';
import type { ContainerState } from './dragTypes';
import { itemAttribute } from './drawnItems';
import { findNear, toArray, withItem, without } from './rearrange';

/**
 * Makes an element a container of the group:
 * `<div ref={zone.ref}>{zone.map(list => <Row key={list.id} {...zone.item(list)} />)}</div>`.
 * Every item is drawn, also one that cannot move. A `VirtualList` takes `rows={zone.shown} canvasRef={zone.ref}`.
 */
export function useDragContainer<Item, Id>(group: DragGroup<Item, Id>, containerState: ContainerState<Item, Id>) {
  const state = useLatest(containerState);
  const [ref] = useState(() => {
    let leave: (() => void) | undefined;
    return (element: HTMLElement | null) => {
      leave?.();
      leave = element ? group.join({ element, state }) : undefined;
    };
  });

  const { name, keyOf } = group.options;
  const { items } = containerState;
  // Only the containers that the item leaves or enters are rendered again, which matters in a board with many of them.
  const displacement = computed(() => {
    const current = group.displacement$.getValue();
    return [current?.from, current?.to].some(place => place?.container.state === state) ? current : null;
  }).value;
  const movingKey = displacement && keyOf(displacement.item);
  const isMoving = displacement?.isDropped === false;

  // Compares keys, because the item's record may be replaced during a drag and is after a drop.
  const shown = useMemo(() => {
    if (!displacement) return items;
    const { item, from, to } = displacement;
    const index = findNear(items, [from.index, to.index], other => keyOf(other) === movingKey);
    const others = without(items, index);
    return to.container.state === state ? withItem(others, to.index, index < 0 ? item : items.at(index)!) : others;
  }, [items, displacement]);

  return {
    ref,
    /** The items in the order to draw, the placeholder among them. */
    shown,
    map: <Drawn>(draw: (item: Item, index: number) => Drawn) => toArray(shown).map(draw),
    /**
     * Spread on an item's element; pass the item's own classes here. The function changes when an item must be rendered
     * again.
     */
    item: useCallback(
      (item: Item, className?: string) => ({
        [itemAttribute(name)]: String(keyOf(item)),
        class: classNames(
          'voxnik-ui-drag-and-drop__item',
          isMoving && keyOf(item) === movingKey && 'gu-transit',
          className,
        ),
      }),
      [movingKey, isMoving],
    ),
  };
}
