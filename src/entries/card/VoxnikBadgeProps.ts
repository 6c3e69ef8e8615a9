import type { ComponentChildren } from 'preact';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';

export type ImagePosition = 'none' | 'top' | 'left' | 'right';

export interface VoxnikBadgeProps {
  list: List;
  /** The card also follows the store, so an owner need not pass later versions. */
  listEntry: Entry;
  /** The list's fields, where the owner has them: the first card of a list then need not wait for them. */
  listElements?: readonly Element[];
  /** How many fields may show, the title counted. Without it, the title alone. */
  maxListElements?: number | 'MAX';
  splitElementsFilter?: (candidate: { listElement: Element; listEntry: Entry }) => unknown;
  imagePosition?: ImagePosition;
  oneLine?: boolean;
  showListName?: boolean;
  checkboxPosition?: 'fixed' | 'none';
  /** With "reorder", a ticked task also moves to the top of the done ones. */
  checkboxMode?: 'reorder' | 'hidden';
  /** Opens the details over the screen instead of going to the entry's address. */
  openAsModal?: boolean;
  /** A click calls `onOpen` and opens nothing. */
  noActionOnOpen?: boolean;
  onOpen?(args: { listEntry: Entry }): void;
  /** -1 in a list that moves the focus by its own keys. */
  tabIndex?: number;
  /** Drawn before the card's content. */
  prepend?: ComponentChildren;
}

declare module '@/shared/eventBus' {
  interface RootEvents {
    /** While a card's title is edited, its row must not be dragged. */
    'voxnik-badge-edit-status-changed': [status: { isEdit: boolean; listEntry: Entry; list: List }];
  }
}
