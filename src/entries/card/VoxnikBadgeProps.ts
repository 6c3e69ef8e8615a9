import type { ComponentChildren } from 'preact';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { ParentData } from '../EntryInterfaces';

export type ImagePosition = 'none' | 'top' | 'left' | 'right';

/** The parents are given by a relation control, and go on to the details. */
export interface VoxnikBadgeProps extends ParentData {
  list: List;
  /** The card also follows the store, so an owner need not pass later versions. */
  listEntry: Entry;
  /** The list's fields, where the owner has them: the first card of a list then need not wait for them. */
  listElements?: readonly Element[];
  /** How many fields may show, the title counted. Without it, the title alone. */
  maxListElements?: number | 'MAX';
  /** Uuids of the fields in the order in which they show, where it is not the list's. */
  elementOrder?: readonly string[];
  splitElementsFilter?: (candidate: { listElement: Element; listEntry: Entry }) => unknown;
  imagePosition?: ImagePosition;
  oneLine?: boolean;
  showListName?: boolean;
  checkboxPosition?: 'fixed' | 'hover' | 'none';
  /** Dates show their times alone, and those without one are left out. */
  showOnlyTime?: boolean;
  showCommentCount?: boolean;
  startInEditMode?: boolean;
  /** With "reorder", a ticked task also moves to the top of the done ones. */
  checkboxMode?: 'reorder' | 'hidden';
  /** Opens the details over the screen instead of going to the entry's address. */
  openAsModal?: boolean;
  /** A click calls `onOpen` and opens nothing. */
  noActionOnOpen?: boolean;
  onOpen?(args: { listEntry: Entry; isModal: boolean }): void;
  /** For a view that lays cards out by their size: when the card is first drawn, and whenever that changes. */
  onRendered?(card: { listId: number; listEntryUuid: string; element: HTMLElement }): void;
  /** -1 in a list that moves the focus by its own keys. */
  tabIndex?: number;
  /** Drawn before the card's content. */
  prepend?: ComponentChildren;
  /** After the buttons that show under the mouse. */
  hoverButtonsRight?: ComponentChildren;
  /** Further rows for the lifted card's menu. `close` saves the title first, and is false when that failed. */
  actionRows?(close: () => Promise<boolean>): ComponentChildren;
}

declare module '@/shared/eventBus' {
  interface RootEvents {
    /** While a card's title is edited, its row must not be dragged. */
    'voxnik-badge-edit-status-changed': [status: { isEdit: boolean; listEntry: Entry; list: List }];
  }
}
