import { eventBus } from '@/shared/eventBus';
import { listenForKeys } from '@/shell/input/listenForKeys';
import { nextFrame } from '@/shell/timing/nextFrame';
import type { Scope } from '@/shell/Scope';
import { createEdgeScrolling, scrollAreaAround } from './createEdgeScrolling';
import { createMirror } from './createMirror';
import { clampInto, placeAt, type Point } from './dragGeometry';
import type { DragGroup } from './DragGroup';
import type { Grabbed, Place } from './dragTypes';
import { drawnItems } from './drawnItems';
import type { PressedDrag } from './followPress';
import { isSamePlace } from './rearrange';

/**
 * One drag, from the first move until the item is dropped or returned. Other people may change or remove it meanwhile.
 */
export function runDrag<Item, Id>(
  scope: Scope,
  group: DragGroup<Item, Id>,
  grabbed: Grabbed<Item, Id>,
  press: PointerEvent,
): PressedDrag {
  const { name, keyOf, axis, direction = 'vertical', inProgressClass, isFixed } = group.options;
  const origin = { x: press.clientX, y: press.clientY };
  const mirror = createMirror(scope, grabbed.element, grabbed.from.container.element);
  const scrollEdges = createEdgeScrolling(scope, { only: axis });
  let { item, from } = grabbed;
  let to = from;
  let pointer: Point = origin;
  let hasEnded = false;
  let isOutside = false;
  let isRefused = false;
  let outsideTarget: Element | undefined;

  function setOutside(isNowOutside: boolean, target?: Element) {
    const { hoverClass, onToggle } = group.options.outside ?? {};
    if (hoverClass && target !== outsideTarget) {
      outsideTarget?.classList.remove(hoverClass);
      target?.classList.add(hoverClass);
    }
    outsideTarget = target;
    if (isNowOutside === isOutside) return;
    isOutside = isNowOutside;
    onToggle?.(isOutside);
  }

  /** False when the item has left its container. */
  function followItem() {
    const index = group.indexOf(item, from.container, [from.index]);
    if (index < 0) return false;
    item = from.container.state.current.items.at(index)!;
    const isHome = isSamePlace(from, to) || !group.containers.has(to.container);
    if (index !== from.index) from = { ...from, index };
    if (isHome) showAt(from);
    return true;
  }

  function showAt(place: Place<Item, Id>) {
    if (isSamePlace(place, to)) return;
    to = place;
    group.show({ item, from, to, isDropped: false });
  }

  /**
   * While the pointer is outside all containers, the item stays in its last one, at the visible place nearest to the
   * pointer. Over a container that refuses it, the item returns to its own place, and stays there until another takes it.
   */
  function followPointer(point: Point) {
    const hit = document.elementFromPoint(point.x, point.y);
    const hovered = [...group.containers].find(({ element }) => element.contains(hit));
    if (!hovered && isRefused) return;
    const container = hovered ?? to.container;
    const area = scrollAreaAround(container.element);
    const visiblePoint = area ? clampInto(point, area.getBoundingClientRect()) : point;
    const placeholder = container === to.container ? to.index : undefined;
    const place = {
      container,
      index: placeAt(visiblePoint, drawnItems(container.element, name), direction, placeholder),
    };
    const isTaken = isSamePlace(place, to) || group.accepts(item, from, place);
    isRefused = !isTaken && container !== to.container;
    if (isTaken) showAt(place);
    else if (isRefused) showAt(from);
  }

  function update() {
    if (!followItem()) return end('canceled');
    const { outside, onMove } = group.options;
    const hit = outside && document.elementFromPoint(pointer.x, pointer.y);
    const target = (outside && hit?.closest(outside.selector)) ?? undefined;
    setOutside(!!target || !!outside?.contains?.(pointer), target);

    const point = { x: axis === 'y' ? origin.x : pointer.x, y: axis === 'x' ? origin.y : pointer.y };
    mirror.show({ x: point.x - origin.x, y: point.y - origin.y }, pointer, isOutside);
    if (isOutside) showAt(from);
    else followPointer(point);
    if (!isFixed) scrollEdges(isOutside ? hit : to.container.element, pointer);
    onMove?.(group.describe(item, from, to), { x: pointer.x - origin.x, y: pointer.y - origin.y });
  }

  function end(outcome: 'dropped' | 'outside' | 'canceled') {
    if (hasEnded) return;
    hasEnded = true;
    const target = outsideTarget;
    const starts = { [keyOf(item)]: mirror.getBox() };
    const move = group.describe(item, from, outcome === 'dropped' ? to : from);
    scope.destroy();
    if (outcome === 'dropped') void group.drop(item, from, to, starts);
    else group.show(null, target ? undefined : starts);
    if (outcome === 'outside' && target) group.options.outside?.onDrop(item, target);
    group.options.onEnd?.(move, outcome);
  }

  const cancel = () => end('canceled');
  const classes = ['voxnik-ui-dragging', ...(inProgressClass?.split(' ') ?? [])];
  document.body.classList.add(...classes);
  document.documentElement.classList.add('voxnik-ui-dragging');
  getSelection()?.removeAllRanges();
  listenForKeys(scope, { identifier: 'voxnikUiDragAndDrop', onKey: event => event.key === 'Escape' && cancel() });
  scope.add(eventBus.on('voxnik-route-changed', cancel));

  // In every frame, not only when the pointer moves: scrolling and other people's changes move the items under it.
  let stopFrames = nextFrame(function onFrame() {
    stopFrames = nextFrame(onFrame);
    update();
  });
  scope.add(() => {
    stopFrames();
    setOutside(false);
    document.body.classList.remove(...classes);
    document.documentElement.classList.remove('voxnik-ui-dragging');
    group.dragged$.setValue(null);
    eventBus.emit('voxnik-ui-drag-and-drop.dragend', name);
  });

  group.dragged$.setValue(item);
  group.show({ item, from, to, isDropped: false });
  eventBus.emit('voxnik-ui-drag-and-drop.drag', name);

  return {
    move: point => void (pointer = point),
    cancel,
    drop() {
      if (hasEnded) return;
      update();
      if (isOutside) end(outsideTarget ? 'outside' : 'canceled');
      else end(group.accepts(item, from, to) ? 'dropped' : 'canceled');
    },
  };
}
