import { listen } from '@/shell/dom/listen';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { itemAt } from '../scroll/Sequence';
import type { Box } from './dragGeometry';
import type { Container, Displacement, DragOptions, Move, Place } from './dragTypes';
import { drawnItems, handleAttribute, itemAttribute, slideItems } from './drawnItems';
import { followPress, isPointerHeld, keepHeldTouch } from './followPress';
import { moveByKey } from './moveByKey';
import { findNear, isSamePlace, toArray, withItem, without } from './rearrange';
import { runDrag } from './runDrag';

/** Events that an item has used, which the items around it then ignore. */
const taken = new WeakSet<Event>();

/**
 * Containers among which items can be moved. The group only says where the moving item would stand; containers draw
 * that, and the owner gets the new order. No element and no array is changed here.
 */
export class DragGroup<Item, Id = undefined> {
  readonly displacement$ = new ObservableValue<Displacement<Item, Id> | null>(null);
  /** The item under the pointer, while a drag runs. */
  readonly dragged$ = new ObservableValue<Item | null>(null);
  readonly containers = new Set<Container<Item, Id>>();
  readonly #scope: Scope;
  readonly #options: { readonly current: DragOptions<Item, Id> };

  constructor(scope: Scope, options: { readonly current: DragOptions<Item, Id> }) {
    this.#scope = scope;
    this.#options = options;
  }

  get options() {
    return this.#options.current;
  }

  /** Spread on the part of an item by which it is dragged. */
  get handle() {
    return { [handleAttribute(this.options.name)]: '' };
  }

  /** The result takes the container out again. */
  join(container: Container<Item, Id>): () => void {
    const membership = this.#scope.child();
    const { element } = container;
    this.containers.add(container);
    element.classList.add('voxnik-ui-drag-and-drop');
    membership.add(() => this.containers.delete(container));
    membership.add(listen(element, 'touchmove', keepHeldTouch, { passive: false }));
    membership.add(listen(element, 'pointerdown', event => this.#onPress(membership, container, event)));
    membership.add(listen(element, 'keydown', event => this.#onKey(container, event)));
    return () => membership.destroy();
  }

  /** Where the item stands among the container's items now, or -1. */
  indexOf(item: Item, container: Container<Item, Id>, likely: number[]): number {
    const { keyOf } = this.options;
    const key = keyOf(item);
    return findNear(container.state.current.items, likely, other => keyOf(other) === key);
  }

  describe(item: Item, from: Place<Item, Id>, to: Place<Item, Id>): Move<Item, Id> {
    const target = to.container.state.current;
    const others = without(target.items, to.container === from.container ? from.index : -1);
    const targetIndex = Math.min(to.index, others.length);
    return {
      item,
      source: from.container.state.current.id,
      sourceIndex: from.index,
      target: target.id,
      targetIndex,
      previous: itemAt(others, targetIndex - 1),
      next: itemAt(others, targetIndex),
      getOrder: () => toArray(withItem(others, targetIndex, item)),
    };
  }

  accepts(item: Item, from: Place<Item, Id>, to: Place<Item, Id>): boolean {
    return isSamePlace(from, to) || this.options.accepts?.(this.describe(item, from, to)) !== false;
  }

  show(displacement: Displacement<Item, Id> | null, starts?: Record<string, Box>): void {
    const { name: groupName, animationDuration: duration = 200 } = this.options;
    const containers = [...this.containers].map(({ element }) => element);
    slideItems({ containers, groupName, duration, starts }, () => this.displacement$.setValue(displacement));
  }

  /** Hands the new order over, and shows it until the owner's state has it. */
  async drop(item: Item, from: Place<Item, Id>, to: Place<Item, Id>, starts?: Record<string, Box>): Promise<void> {
    if (isSamePlace(from, to)) return this.show(null, starts);
    this.show({ item, from, to, isDropped: true }, starts);
    try {
      await this.options.onDrop(this.describe(item, from, to));
    } catch (error) {
      console.error(error);
    }
    this.displacement$.setValue(null);
  }

  /** The movable item in which the event happened. */
  #findItem(container: Container<Item, Id>, event: Event) {
    const target = event.target as Element;
    const { name, keyOf, moves } = this.options;
    const { id, items, disabled } = container.state.current;
    if (taken.has(event) || disabled || target.closest('textarea, select, :read-write')) return undefined;
    if (this.displacement$.getValue()) return undefined;

    const drawn = drawnItems(container.element, name).find(({ element }) => element.contains(target));
    if (!drawn) return undefined;
    const key = drawn.element.getAttribute(itemAttribute(name));
    const index = findNear(items, [drawn.index], item => String(keyOf(item)) === key);
    const item = itemAt(items, index);
    if (item === undefined || moves?.(item, id) === false) return undefined;
    return { item, element: drawn.element, from: { container, index } };
  }

  #onPress(membership: Scope, container: Container<Item, Id>, press: PointerEvent) {
    if (press.button !== 0 || !press.isPrimary || isPointerHeld()) return;
    const handle = handleAttribute(this.options.name);
    if (this.options.hasHandles && !(press.target as Element).closest(`[${handle}]:not([${handle}=false])`)) return;
    const found = this.#findItem(container, press);
    if (!found) return;
    taken.add(press);

    const hasOpenSwipeMenu = () => !!container.element.querySelector('.voxnik-ui-swipe-menu-container');
    const gesture = membership.child();
    followPress(gesture, press, found.element, {
      mayHold: () => !hasOpenSwipeMenu(),
      start: () => (found.element.isConnected ? runDrag(gesture.child(), this, found, press) : undefined),
    });
  }

  #onKey(container: Container<Item, Id>, event: KeyboardEvent) {
    if (this.options.keyboard === false || !event.altKey || event.defaultPrevented) return;
    const found = this.#findItem(container, event);
    if (found) moveByKey(this, found, event);
    // A key meant for an item that cannot move just now must not move the item around it.
    if ((event.target as Element).closest(`[${itemAttribute(this.options.name)}]`)) taken.add(event);
  }
}
