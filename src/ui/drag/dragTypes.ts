import type { Sequence } from '../scroll/Sequence';
import type { Direction, Point } from './dragGeometry';

declare module '@/shared/eventBus' {
  interface RootEvents {
    'voxnik-ui-drag-and-drop.drag': [groupName: string];
    'voxnik-ui-drag-and-drop.dragend': [groupName: string];
  }
}

export type ItemKey = string | number;

/** An item's way from where it was to where it would be. `Id` names a container. */
export interface Move<Item, Id> {
  item: Item;
  source: Id;
  sourceIndex: number;
  target: Id;
  /** Its index in the new order. */
  targetIndex: number;
  /** Its new neighbours. */
  previous: Item | undefined;
  next: Item | undefined;
  /** The target's items in their new order; a new array, made when it is asked for. */
  getOrder(): Item[];
}

/** Things outside the group's containers that take an item, such as the lists in the navigation. */
export interface OutsideTargets<Item> {
  selector: string;
  hoverClass?: string;
  /** Where the drag counts as outside even between the targets. */
  contains?(pointer: Point): boolean;
  /** The drag goes outside, or comes back or ends. */
  onToggle?(isOutside: boolean): void;
  onDrop(item: Item, target: Element): void;
}

export interface DragOptions<Item, Id> {
  /** Names the attributes of items and handles; groups inside each other need different ones. */
  name: string;
  /** Unique among all containers of the group. */
  keyOf(item: Item): ItemKey;
  /** Vertical by default. */
  direction?: Direction;
  /** The floating copy moves along this axis only, and so does what scrolls under it. */
  axis?: 'x' | 'y';
  /** The containers stand still while the area around them scrolls, so a drag does not scroll it. */
  isFixed?: boolean;
  /** Drags start only on elements that carry the group's `handle`. */
  hasHandles?: boolean;
  /** False leaves Alt with the arrows, Home and End to the owner. */
  keyboard?: boolean;
  /** Stands on the page's body during a drag. */
  inProgressClass?: string;
  /** In ms, of the items that make room. */
  animationDuration?: number;
  moves?(item: Item, source: Id): boolean;
  /** A refused place leaves the placeholder where it was. */
  accepts?(move: Move<Item, Id>): boolean;
  /** Only when the place has changed. The new order is shown until the result settles; failures are the owner's to report. */
  onDrop(move: Move<Item, Id>): unknown;
  /** In every frame of a drag, with the pointer's way since the press. */
  onMove?(move: Move<Item, Id>, travel: Point): void;
  /** After every drag with a pointer, also when the place is the same. */
  onEnd?(move: Move<Item, Id>, outcome: 'dropped' | 'outside' | 'canceled'): void;
  outside?: OutsideTargets<Item>;
}

export interface ContainerState<Item, Id> {
  id: Id;
  items: Sequence<Item>;
  /** Its items cannot be dragged. Whether it takes items is decided by `accepts`. */
  disabled?: boolean;
}

export interface Container<Item, Id> {
  element: HTMLElement;
  state: { readonly current: ContainerState<Item, Id> };
}

export interface Place<Item, Id> {
  container: Container<Item, Id>;
  index: number;
}

/** While an item is dragged, containers show it at `to` instead of `from`. */
export interface Displacement<Item, Id> {
  item: Item;
  from: Place<Item, Id>;
  to: Place<Item, Id>;
  /** The owner is saving the new order; the item looks normal again. */
  isDropped: boolean;
}

export interface Grabbed<Item, Id> {
  item: Item;
  element: HTMLElement;
  from: Place<Item, Id>;
}
