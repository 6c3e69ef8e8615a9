import type { ComponentChildren } from 'preact';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { ParentData } from '../EntryInterfaces';

export type ImagePosition = 'none' | 'top' | 'left' | 'right';

/** A relation control also passes the parent entry, which the details show. */
export interface VoxnikBadgeProps extends ParentData {
  list: List;
  /** The card also follows the store, so an owner need not pass later versions. */
  listEntry: Entry;
  /** The list's fields, if the owner has them. Otherwise the first card of a list has to load them. */
  listElements?: readonly Element[];
  /** How many fields the card shows, including the title. By default only the title. */
  maxListElements?: number | 'MAX';
  /** The uuids of the fields in the order to show them. By default the order of the list. */
  elementOrder?: readonly string[];
  splitElementsFilter?: (candidate: { listElement: Element; listEntry: Entry }) => unknown;
  imagePosition?: ImagePosition;
  oneLine?: boolean;
  showListName?: boolean;
  checkboxPosition?: 'fixed' | 'hover' | 'none';
  /** Dates are shown as their time. Those without a time are left out. May depend on the entry. */
  showOnlyTime?: boolean | ((listEntry: Entry) => boolean);
  showCommentCount?: boolean;
  startInEditMode?: boolean;
  /** With "reorder", a ticked task also moves to the top of the done ones. */
  checkboxMode?: 'reorder' | 'hidden';
  /** Opens the details over the screen instead of going to the entry's address. */
  openAsModal?: boolean;
  /** A click calls `onOpen` and opens nothing. */
  noActionOnOpen?: boolean;
  onOpen?(args: { listEntry: Entry; isModal: boolean }): void;
  /** For a view that places cards by their size. Called when the card is first drawn, and whenever its size changes. */
  onRendered?(card: { listId: number; listEntryUuid: string; element: HTMLElement }): void;
  /** -1 in a list that moves the focus by its own keys, so that Tab does not stop at every card. */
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
    /** Reported because the row of a card must not be dragged while its title is edited. */
    'voxnik-badge-edit-status-changed': [status: { isEdit: boolean; listEntry: Entry; list: List }];
  }
}
